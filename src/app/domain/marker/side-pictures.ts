import { lookUp } from '../look-up';

/**
 * Side views of vehicles, for cards that have room for a picture. They lie between x = 6 and 1254, y = 307 and 910. The
 * first of the seven paths gets the colour of the status; the others have their own colours.
 */
interface SidePicture {
  layers: readonly string[];
  paints: readonly string[];
}

const disc = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

const PICTURES: Record<string, SidePicture> = {
  CAR: {
    layers: [
      'M8 700C6 600 30 556 96 542L250 516C330 400 420 316 560 312H700C830 316 920 410 992 516L1150 548C1226 566 1250 620 1252 700V800H1110a135 135 0 0 0-270 0H410a135 135 0 0 0-270 0H8z',
      'M410 762H840V800H410zM8 736H134L140 800H30A22 22 0 0 1 8 778zM1112 736H1252V778A22 22 0 0 1 1230 800H1110z',
      disc(275, 790, 118) + disc(975, 790, 118),
      'M306 516C370 420 440 352 566 350H606V516zM640 350H700C800 354 866 424 932 516H640z',
      disc(275, 790, 74) + disc(975, 790, 74),
      'M1168 590C1210 596 1238 620 1246 664L1180 652zM470 566H540V580H470zM700 566H770V580H700z',
      'M12 600H60V648H8zM622 530H630V756H622z' + disc(275, 790, 22) + disc(975, 790, 22),
    ],
    paints: ['#4B4B4D', '#373435', '#1C353D', '#D2D3D5', '#efefef', '#17292F'],
  },
  BIKE: {
    layers: [
      'M470 500C520 430 640 410 730 450L800 520 690 590H500zM900 640C960 560 1080 540 1180 600L1170 622C1090 580 1000 590 930 660z',
      'M480 600H720L740 700 660 770H520L460 700zM740 470L790 440 1070 750 1046 772z',
      disc(196, 760, 148) + disc(1060, 760, 148),
      'M720 372H850V400H790L830 480 800 500 750 400H720zM180 748L470 690 480 716 190 772z',
      'M836 440A54 54 0 1 1 900 520L850 500z',
      disc(196, 760, 104) + disc(1060, 760, 104) + 'M300 810H640V838H300z',
      'M150 470C230 440 300 470 360 480L480 490 500 560H330C260 560 200 520 150 470z' +
        disc(196, 760, 26) +
        disc(1060, 760, 26),
    ],
    paints: ['#5A616D', '#4B4B4D', '#40454C', '#89AAA5', '#606062', '#977962'],
  },
  AUTO: {
    layers: [
      'M120 800V560H560L600 700H800L860 540H1010C1080 560 1120 640 1130 740H1040a120 120 0 0 0-200 60H420a120 120 0 0 0-240 0z',
      'M120 560V400C130 340 190 312 260 312H800C880 316 930 380 1000 540H960C900 420 860 352 790 352H560V560z',
      'M600 600H760V690H620zM740 480H770V600H740z',
      'M160 540V410C166 370 200 352 250 352H300V540zM340 352H520V540H340z',
      disc(300, 800, 108) + disc(950, 800, 108),
      'M120 640H150V700H120zM1090 640H1118L1126 690H1090z',
      disc(300, 800, 60) + disc(950, 800, 60),
    ],
    paints: ['#54545C', '#A9ABAE', '#394754', '#363D42', '#ED3237', '#777F82'],
  },
  TRUCK: {
    layers: [
      'M8 312H830V720H8zM870 420H1060C1090 420 1106 436 1120 460L1220 600C1240 626 1252 650 1252 690V800H1160a120 120 0 0 0-240 0H870z',
      'M8 736H850V800H8z',
      disc(170, 800, 106) + disc(420, 800, 106) + disc(1040, 800, 106),
      'M920 464H1050L1150 606H920z',
      'M1190 690H1252V740H1190zM1190 780H1252V800H1190z',
      disc(170, 800, 60) + disc(420, 800, 60) + disc(1040, 800, 60),
      'M140 340H150V692H140zM280 340H290V692H280zM420 340H430V692H420zM560 340H570V692H560zM700 340H710V692H700zM920 650H980V664H920z',
    ],
    paints: ['#64616A', '#403E45', '#524242', '#707078', '#4C4B52', '#FEFEFE'],
  },
};

/** The side view of an asset type. Types without one are shown as a motorcycle. */
export const sidePicture = (type: string | null | undefined) =>
  lookUp(PICTURES, type?.toUpperCase()) ?? PICTURES['BIKE'];
