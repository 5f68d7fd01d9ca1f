import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: 'node_modules/.vite/server',
  // long time limits, because the machine may be busy
  test: { environment: 'node', include: ['{server,tools}/**/*.spec.ts'], testTimeout: 60_000, hookTimeout: 60_000 },
});
