import eslint from '@eslint/js';
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';

export default tseslint.config(
  {
    ignores: ['dist', '.angular', 'node_modules', '**/*.gen.ts', 'android', 'ios', 'test-results', 'playwright-report'],
  },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, ...tseslint.configs.recommended, ...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
      '@angular-eslint/component-class-suffix': 'off',
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          name: '@ionic/angular',
          allowTypeImports: true,
          message:
            'Import each part from its own entry, such as @ionic/angular/ion-content: else the login page loads them all.',
        },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: "CallExpression[callee.name='effect'] > :function[params.length>0]",
          message:
            'Take lastingEffect: the effects of a page that was left but kept rest, and their clean-ups with them.',
        },
        {
          selector: 'ObjectExpression > SpreadElement > ObjectExpression',
          message: 'Write the keys into the outer object, one a line: then the compiler finds a misspelt one.',
        },
        {
          selector: 'ArrayExpression > SpreadElement > ArrayExpression',
          message: 'Write the items into the outer list.',
        },
        {
          selector:
            ':matches(CallExpression, ConditionalExpression, LogicalExpression, Property, AwaitExpression, VariableDeclarator) > AssignmentExpression[operator!="??="]',
          message: 'Give the assignment a line of its own: nobody looks for one in here.',
        },
        {
          selector: "VariableDeclarator[id.type='ArrayPattern'][init.type='ArrayExpression']",
          message: 'Give each constant a line of its own.',
        },
        {
          selector:
            "CallExpression:matches([callee.name=/^(effect|lastingEffect|tap|addEventListener)$/], [callee.property.name=/^(forEach|subscribe|addEventListener)$/]) > ArrowFunctionExpression[body.type='LogicalExpression']",
          message: 'Write a plain if: nobody uses what this function returns.',
        },
      ],
      'no-sequences': ['error', { allowInParentheses: false }],
      'no-restricted-properties': ['error', { property: 'innerHTML', message: 'Texts are text, never markup.' }],
    },
  },
  { files: ['**/*.{ts,js,mjs}'], rules: { 'no-nested-ternary': 'error' } },
  {
    files: ['**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.spec.ts', '**/testing/**', 'src/test-setup.ts'],
    languageOptions: { parserOptions: { project: 'tsconfig.app.json' } },
    rules: { '@typescript-eslint/no-floating-promises': 'error' },
  },
  { files: ['**/*.spec.ts', 'e2e/**', 'src/test-setup.ts'], rules: { '@typescript-eslint/no-explicit-any': 'off' } },
);
