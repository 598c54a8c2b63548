// @ts-check
import { dirname, relative, resolve, sep } from 'node:path';
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import prettier from 'eslint-config-prettier/flat';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** The layers, lowest first. Folders in one row can't import each other. */
const layers = [
  ['core/constants'],
  ['core/models'],
  ['core/environment'],
  ['core/functions'],
  ['core/platform', 'core/events'],
  ['core/state'],
  ['core/http'],
  ['core/account'],
  ['core/translation'],
  ['core/navigation'],
  ['core/feedback'],
  ['core/contacts', 'core/charts'],
  ['core/organisation', 'core/sharing'],
  ['core/modals'],
  ['core/utility'],
  ['core/files', 'core/announcements', 'core/socket', 'core/analytics', 'core/maps'],
  ['shared/util'],
  ['shared/services', 'shared/directives', 'shared/pipes'],
  ['shared/ui'],
  ['shared/page'],
  ['shared/pickers'],
  ['shared/fields'],
  ['shared/filter'],
  ['domain/pricing', 'domain/documents'],
  ['domain/bookings'],
  ['domain/projects'],
  ['domain/units'],
  ['domain/ballots', 'domain/interests', 'domain/dashboard', 'domain/email', 'domain/reports'],
  ['domain/leads'],
  ['domain/tasks', 'domain/session', 'domain/booking-ui'],
  ['domain/dashboard-ui'],
  [
    // Areas with a folder for each page.
    'pages/auth/*',
    'pages/list/*',
    'pages/esales/*',
    'pages/lead-management/*',
    'pages/dashboard-detail/*',
    // Single pages, or a few that belong together.
    'pages/ballot-form',
    'pages/email',
    'pages/file-viewer',
    'pages/general-files',
    'pages/home',
    'pages/notifications',
    'pages/schedule-report',
    'pages/tower-demo',
    'pages/view-email',
    'shared/showcase',
  ],
  ['app/history', 'app/notices', 'app/session'],
  ['app/offers', 'app/push', 'app/sync'],
  ['app/guards', 'app/menu', 'app/start'],
];
const source = resolve(import.meta.dirname, 'src');

/**
 * The folder of a file and its layer; undefined for a folder that isn't in the table.
 * @param {string} file
 */
function folderOf(file) {
  const [top, folder, page] = relative(source, dirname(file)).split(sep);
  // Files directly in src/ or app/ put the app together, and may import everything.
  if (!top || (top === 'app' && !folder)) return { name: 'app', layer: layers.length };
  const name = `${top}/${folder}`;
  const layer = layers.findIndex((row) => row.includes(name));
  if (layer >= 0) return { name, layer };
  const area = layers.findIndex((row) => row.includes(`${name}/*`));
  return area >= 0 && page ? { name: `${name}/${page}`, layer: area } : undefined;
}

/** @type {import('eslint').Rule.RuleModule} */
const importOrder = {
  create(context) {
    if (!context.filename.startsWith(source + sep)) return {};
    const from = folderOf(context.filename);
    /** @param {any} node */
    const check = (node) => {
      const target = node.source?.value;
      if (typeof target !== 'string' || !/^[.#]/.test(target)) return;
      const to = folderOf(resolve(dirname(context.filename), target.replace(/^#/, `${source}/`)));
      if (!from || !to || to.name === from.name) return;
      if (to.layer >= from.layer)
        context.report({
          node,
          message: `${from.name} can't import ${to.name}. Move the shared piece to a lower folder, or reach the screen by route, event bus or MODAL_PAGES.`,
        });
      else if (target.startsWith('.'))
        context.report({ node, message: `Import from another folder by name: '#${to.name}/…'.` });
    };
    return {
      Program(node) {
        const message = 'This folder has no layer yet: add it to `layers` in eslint.config.mjs.';
        if (!from) context.report({ node, message });
      },
      ImportDeclaration: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      ImportExpression: check,
      TSImportType: check,
    };
  },
};

export default defineConfig([
  globalIgnores([
    'dist/',
    'coverage/',
    '.angular/',
    'android/',
    'ios/',
    'test-results/',
    'playwright-report/',
    '**/generated/',
  ]),
  {
    files: ['**/*.ts'],
    extends: [
      eslint.configs.recommended,
      tseslint.configs.recommendedTypeChecked,
      angular.configs.tsRecommended,
      prettier,
    ],
    processor: angular.processInlineTemplates,
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname },
    },
    plugins: { norvale: { rules: { 'import-order': importOrder } } },
    rules: {
      'norvale/import-order': 'error',
      'no-console': 'error',
      'no-eval': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'AssignmentExpression > MemberExpression.left[property.name=/^(inner|outer)HTML$/]',
          message: 'Bind [innerHTML] in the template: it is sanitised there.',
        },
        {
          selector: 'MemberExpression[property.name=/^(bypassSecurityTrust|insertAdjacentHTML)/]',
          message: 'Only core/platform/frame-address.ts may trust an address.',
        },
      ],
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: 'app', style: 'kebab-case' },
      ],
      '@angular-eslint/component-class-suffix': ['error', { suffixes: ['Component', 'Page'] }],
      '@angular-eslint/no-output-on-prefix': 'off', // the names that callers know: onSelect, onExpandToggle
      '@typescript-eslint/no-misused-promises': [
        'error',
        { checksVoidReturn: { arguments: false, inheritedMethods: false } },
      ],
      '@typescript-eslint/no-deprecated': 'error',
      '@typescript-eslint/unbound-method': 'off', // Validators.required
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: '@ionic/angular',
              message: "Import from '@ionic/angular/<part>'.",
              allowTypeImports: true,
            },
          ],
          patterns: [
            {
              regex: '^@ionic/angular/(alert|action-sheet|toast|popover|modal)-controller$',
              message:
                'Get it from Overlays in core/platform: importing it makes the first load a fifth larger.',
              allowTypeImports: true,
            },
          ],
        },
      ],
    },
  },
  {
    files: ['**/*.mjs'],
    extends: [eslint.configs.recommended, prettier],
    plugins: { '@typescript-eslint': tseslint.plugin },
    languageOptions: {
      parser: tseslint.parser,
      parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname },
    },
    rules: {
      'no-undef': 'off', // the type check knows better
      '@typescript-eslint/no-floating-promises': 'error',
    },
  },
  { files: ['src/core/platform/frame-address.ts'], rules: { 'no-restricted-syntax': 'off' } },
  { files: ['demo/**', 'tools/**', 'src/test-setup.ts'], rules: { 'no-console': 'off' } },
  {
    files: ['e2e/**'],
    rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] },
  },
  {
    files: ['**/*.spec.ts'],
    rules: {
      '@typescript-eslint/no-deprecated': 'off', // the agreed interface is tested, too
      '@typescript-eslint/no-restricted-imports': 'off', // tests load Ionic's controllers at once
      '@typescript-eslint/no-unsafe-argument': 'off',
      '@typescript-eslint/no-unsafe-assignment': 'off',
      '@typescript-eslint/no-unsafe-call': 'off',
      '@typescript-eslint/no-unsafe-member-access': 'off',
    },
  },
  {
    files: ['**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
]);
