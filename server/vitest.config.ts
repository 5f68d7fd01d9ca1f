import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: 'node_modules/.vite/server',
  test: { environment: 'node', include: ['server/**/*.spec.ts'] },
});
