/*
 * Checks which map service `open` gives for a login, and how it falls back to tiles. Google's
 * script tag in the document is the evidence: the tests look for it, and call its handlers
 * themselves to play a load or a failure.
 */
import { TestBed } from '@angular/core/testing';
import { provideHttpClient } from '@angular/common/http';
import { CommonService } from '../common.service';
import { signIn } from '../testing/sign-in';
import { MapEngine } from './map-engine';

describe('the map engine', () => {
  const script = () => document.querySelector<HTMLScriptElement>('script.googleMap');
  // Signs in before the engine is injected, so the engine is created with this login's settings in
  // place.
  const login = (mapview: string, GoogleMapKey?: string) => {
    signIn({ mapview, applicationSettings: JSON.stringify({ GoogleMapKey }) });
    return TestBed.inject(MapEngine);
  };

  const presentToast = vi.fn();

  beforeEach(() => {
    presentToast.mockClear();
    // The script tag stays in the document after a test and would be found by the next one.
    script()?.remove();
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), { provide: CommonService, useValue: { presentToast } }],
    });
  });

  it.each([
    ['the login chose tiles', 'OpenLayer', 'key', false],
    ['the login chose none', '', 'key', false],
    ['the login brought no key', 'GoogleMap', undefined, false],
    ['the screen needs tiles', 'GoogleMap', 'key', true],
  ])('is the tile map, without Google’s script, where %s', async (_, mapview, key, tilesOnly) => {
    const engine = login(mapview, key);
    expect((await engine.open(tilesOnly)).engine).toBe('tiles');
    expect(script()).toBeNull();
    // The second call shows that the message comes once per engine, and only where Google's map
    // was wanted but failed.
    await engine.open(tilesOnly);
    expect(presentToast).toHaveBeenCalledTimes(mapview === 'GoogleMap' && !tilesOnly ? 1 : 0);
  });

  it('is Google’s once its script has come with the login’s key, which is loaded once', async () => {
    const engine = login('GoogleMap', 'a&b');
    // Both calls run up to their first wait before the next line, so the single tag proves that
    // they share one load.
    const both = [engine.open(), engine.open()];
    expect(document.querySelectorAll('script.googleMap')).toHaveLength(1);
    expect(script()).toMatchObject({ id: 'a&b', src: 'https://maps.googleapis.com/maps/api/js?key=a%26b' });
    script()!.onload!(new Event('load'));
    expect((await Promise.all(both)).map(({ engine }) => engine)).toEqual(['google', 'google']);
  });

  it('is the tile map when the script does not come, and tries again with the next map', async () => {
    const engine = login('GoogleMap', 'key');
    const map = engine.open();
    (script()!.onerror as () => void)();
    expect((await map).engine).toBe('tiles');
    // Not awaited, because nothing here lets the second script load or fail.
    void engine.open();
    expect(script()).not.toBeNull();
  });
});
