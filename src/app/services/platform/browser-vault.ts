export interface Vault {
  get(name: string): Promise<string | null>;
  set(name: string, text: string): Promise<void>;
  remove(name: string): Promise<void>;
}

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const KEY = 'key';
const ENTRY = 'entry ';
const LONGEST_WRITE_MS = 3000;

/** Keeps texts encrypted in IndexedDB. The page can use the key, but nobody can export it. Rejects if there is none. */
export const browserVault: Vault = {
  async get(name) {
    const sealed = await run<Sealed | undefined>('readonly', store => store.get(ENTRY + name));
    if (!sealed) return null;
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await key(), sealed.data);
    return new TextDecoder().decode(plain);
  },
  set: (name, text) => inTime(write(name, text)),
  remove: name => inTime(run('readwrite', store => store.delete(ENTRY + name))),
};

/** Waits for the database, but not long: a write still happens once it answers. Reading has a limit of its own. */
const inTime = (work: Promise<unknown>) =>
  new Promise<void>((done, fail) => {
    setTimeout(fail, LONGEST_WRITE_MS, new Error('the secure store is silent'));
    work.then(() => done(), fail);
  });

async function write(name: string, text: string) {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await key(), new TextEncoder().encode(text));
  await run('readwrite', store => store.put({ iv, data } satisfies Sealed, ENTRY + name));
}

async function key(): Promise<CryptoKey> {
  const read = () => run<CryptoKey | undefined>('readonly', store => store.get(KEY));
  const held = await read();
  if (held) return held;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // another tab may have stored a key first: `add` does not overwrite it
  await run('readwrite', store => store.add(fresh, KEY)).catch(() => undefined);
  return (await read())!;
}

async function run<T>(mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest): Promise<T> {
  if (!globalThis.isSecureContext || !globalThis.indexedDB) throw new Error('no secure store here');
  const opening = indexedDB.open('secure-store');
  opening.onupgradeneeded = () => opening.result.createObjectStore('entries');
  const database = await done<IDBDatabase>(opening);
  try {
    return await done<T>(ask(database.transaction('entries', mode).objectStore('entries')));
  } finally {
    database.close();
  }
}

const done = <T>(request: IDBRequest) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
