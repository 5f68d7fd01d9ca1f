/*
 * Lists the keys of a record for three kinds of save and turns each list into an object with
 * undefined values. The object keeps the order of the words in the text, and a key that gets its
 * value later stays in its place. So the order in these texts matters, and a key that is set
 * without being listed here would land at the end.
 */
import type { EditorMode } from './checks';

/** The keys of a record for each kind of save, in the order in which the server expects them. */
const ADD = `
companyID branchID username emailId userEntry groupColor fleetUser replace multiselect plateNo oldCheckRoad
oldcheckFreeForm oldcheckGeoZone oldchecklandMark oldcheckshift type icon height model group dateofpurchase
insuranceExpiry expectedvehiclemilage contactNo fuelTanklit additionalWarranty dateofreg regexpiry mileageInit odometer
PreventiveMaintenanceType reverseSetting digitalInput1 digitalInput2 digitalInput3 digitalInput4 fuelTankCapacity
DigitalOutput analoginput1 analoginput2 analoginput3 analoginput4 onewiredinput actual1 mv1 actual2 mv2 actual3 mv3
actual4 mv4 imeiNo roadGeo isRoadArray freeForm isFreeformArray prefRest isCirlrectArray landMark isLandArray shift
showHierarchy vin debuggingMode preventiveselect preventivelimitselect scheduleselect schedulelimitselect genCapacity
regNo branch workingStatus vName remarks loadSensorImplements year operatorID`;

/**
 * Unlike a new vehicle, an edit has keys for the former state, such as `oldimeiNo`,
 * `oldoperatorID` and `oldValue`, and `check…` keys such as `checkDevice`. `height` stands near
 * the end here, but after `icon` in the other two lists. `groupColor` and `group_Color` are two
 * separate keys.
 */
const EDIT = `
companyID branchID username emailId userEntry groupColor fleetUser replace multiselect plateNo oldCheckRoad
oldcheckFreeForm oldcheckGeoZone oldchecklandMark oldcheckshift type icon model group dateofpurchase insuranceExpiry
expectedvehiclemilage contactNo fuelTanklit additionalWarranty dateofreg regexpiry mileageInit odometer
PreventiveMaintenanceType reverseSetting imeiNo digitalInput1 digitalInput2 digitalInput3 digitalInput4 DigitalOutput
analoginput1 analoginput2 analoginput3 analoginput4 onewiredinput actual1 mv1 actual2 mv2 actual3 mv3 actual4 mv4
checkDevice checkOperator effFrom group_Color checkshift checkRoadGeo checkFreeForm checkGeoZone checklandMark
fuelTankCapacity oldfreeForm oldroadGeo oldprefRest oldlandMark freeForm prefRest landMark roadGeo isLandArray
isCirlrectArray isFreeformArray isRoadArray isOldPrefRestArray isOldLandMarkArray isOldFreeFormArray isOldRoadGeoArray
showHierarchy vin debuggingMode preventiveselect preventivelimitselect scheduleselect schedulelimitselect genCapacity
regNo branch workingStatus vName remarks loadSensorImplements year oldimeiNo operatorID oldoperatorID height oldValue`;

/**
 * This list begins with `vin`, not with `companyID`. It has `assetCode`, but neither `genCapacity`
 * nor `oldimeiNo`, so don't copy a change from one list to another without comparing them.
 */
const MULTI_EDIT = `
vin replace multiselect companyID branchID username emailId userEntry groupColor fleetUser plateNo oldCheckRoad
oldcheckFreeForm oldcheckGeoZone oldchecklandMark oldcheckshift assetCode type icon height model group dateofpurchase
insuranceExpiry expectedvehiclemilage contactNo fuelTanklit additionalWarranty dateofreg regexpiry mileageInit odometer
preventiveselect preventivelimitselect scheduleselect schedulelimitselect PreventiveMaintenanceType reverseSetting
digitalInput1 digitalInput2 digitalInput3 digitalInput4 DigitalOutput analoginput1 analoginput2 analoginput3
analoginput4 onewiredinput actual1 mv1 actual2 mv2 actual3 mv3 actual4 mv4 operatorID imeiNo checkDevice checkOperator
checkshift checkGeoZone checklandMark checkRoadGeo checkFreeForm fuelTankCapacity isLandArray isRoadArray
isFreeformArray isCirlrectArray landMark roadGeo prefRest freeForm oldprefRest oldfreeForm oldlandMark oldroadGeo
oldshift isOldFreeFormArray isOldPrefRestArray isOldLandMarkArray isOldRoadGeoArray debuggingMode showHierarchy regNo
branch workingStatus vName remarks loadSensorImplements year oldValue`;

/**
 * Without `trim` the line break at the start would give a key with an empty name. A key that is
 * listed twice counts once, at its first place. JSON leaves out undefined values, which is why an
 * unset key is not sent.
 */
const blank = (keys: string) =>
  Object.fromEntries(
    keys
      .trim()
      .split(/\s+/)
      .map(key => [key, undefined]),
  );
/** An empty record for each kind of save. Keys that stay undefined are not sent. */
export const BLANKS: Readonly<Record<EditorMode, Readonly<Record<string, unknown>>>> = {
  add: blank(ADD),
  edit: blank(EDIT),
  multiEdit: blank(MULTI_EDIT),
};
