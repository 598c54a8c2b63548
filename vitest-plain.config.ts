import { defineConfig, mergeConfig } from 'vitest/config';
import angularTests from './vitest-base.config';

// For `npm test -- FILE`, where the file needs no test bed: it runs without a build. Classes with decorators, which the
// build would compile, are compiled as they load.
export default mergeConfig(
  angularTests,
  defineConfig({ test: { globals: true, setupFiles: ['@angular/compiler'] } }),
);
