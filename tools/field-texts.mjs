// Finds the texts in the fields of a form: hints, units, choices and error messages. They may be in constants and
// functions of other files, so the code is read with TypeScript.
import { dirname, resolve } from 'node:path';
import ts from 'typescript';

const WORDS = ['hint', 'unit', 'note', 'title', 'required', 'enter', 'check', 'choices', 'missing'];

/**
 * The text keys in the forms and fields of a file. `read` returns the text of a file, or undefined if there is none.
 */
export function fieldTexts(file, read) {
  const found = new Set();
  const seen = new Set();

  /** Collects the texts that an expression in this file can result in. */
  function collect(node, path) {
    if (!node || seen.has(node)) return;
    seen.add(node);
    const go = (...nodes) => nodes.forEach(each => collect(each, path));
    if (ts.isStringLiteralLike(node)) found.add(node.text);
    else if (ts.isConditionalExpression(node)) go(node.whenTrue, node.whenFalse);
    else if (ts.isBinaryExpression(node)) {
      const { kind } = node.operatorToken;
      if (kind === ts.SyntaxKind.AmpersandAmpersandToken) go(node.right);
      if (kind === ts.SyntaxKind.BarBarToken || kind === ts.SyntaxKind.QuestionQuestionToken) go(node.left, node.right);
    } else if (ts.isArrayLiteralExpression(node)) go(...node.elements);
    else if (ts.isObjectLiteralExpression(node)) {
      // of a choice, only the label is shown; of a form's check, only the messages
      const label = valueOf(node, 'label');
      go(...(label ? [label] : node.properties.map(each => each.initializer)));
    } else if (ts.isFunctionLike(node)) {
      if (node.body && ts.isBlock(node.body)) returned(node.body).forEach(each => collect(each, path));
      else go(node.body);
    } else if (ts.isIdentifier(node)) named(node.text, path);
    else if (ts.isPropertyAccessExpression(node)) {
      const { expression, name } = node;
      if (expression.kind === ts.SyntaxKind.ThisKeyword) named(name.text, path);
      else if (ts.isIdentifier(expression)) named(expression.text, path, name.text);
    } else if (ts.isCallExpression(node)) {
      if (ts.isIdentifier(node.expression)) go(node.expression);
    } else if (node.expression) go(node.expression); // an expression in brackets, with `as const`, or after `...`
  }

  /** The value of a name, or of one entry of a table with this name, in this file or in the one it is imported from. */
  function named(name, path, entry) {
    const { names, imports } = parse(path, read);
    if (imports.has(name)) return named(name, imports.get(name), entry);
    for (const value of names.get(name) ?? []) {
      if (!entry) collect(value, path);
      else if (ts.isObjectLiteralExpression(value)) collect(valueOf(value, entry), path);
    }
  }

  for (const field of parse(file, read).fields) for (const word of WORDS) collect(valueOf(field, word), file);
  return [...found].filter(text => /\p{L}/u.test(text));
}

/** The value of an object's entry. */
function valueOf({ properties }, entry) {
  const property = properties.find(({ name }) => name?.getText() === entry);
  if (property && ts.isShorthandPropertyAssignment(property)) return property.name;
  return property?.initializer ?? property;
}

function returned(body) {
  const values = [];
  const visit = node => {
    if (ts.isReturnStatement(node)) values.push(node.expression);
    else if (!ts.isFunctionLike(node)) ts.forEachChild(node, visit);
  };
  visit(body);
  return values;
}

const parsed = new Map();
/** The forms and fields of a file, and the values of all its names. */
function parse(path, read) {
  if (parsed.has(path)) return parsed.get(path);
  const code = { fields: [], names: new Map(), imports: new Map() };
  parsed.set(path, code);
  const visit = node => {
    if (ts.isObjectLiteralExpression(node) && isField(node)) code.fields.push(node);
    const value = ts.isFunctionDeclaration(node) || ts.isMethodDeclaration(node) ? node : node.initializer;
    if (value && node.name && ts.isIdentifier(node.name) && !ts.isPropertyAssignment(node))
      code.names.set(node.name.text, [...(code.names.get(node.name.text) ?? []), value]);
    const from = ts.isImportDeclaration(node) && node.moduleSpecifier.text;
    if (from && from.startsWith('.'))
      for (const { name } of node.importClause?.namedBindings?.elements ?? [])
        code.imports.set(name.text, `${resolve('/', dirname(path), from).slice(1)}.ts`);
    ts.forEachChild(node, visit);
  };
  visit(ts.createSourceFile(path, read(path) ?? '', ts.ScriptTarget.Latest, true));
  return code;
}

/** A field has a label. A form has a record and a way to save it. */
function isField({ properties }) {
  const names = properties.map(({ name }) => name?.getText());
  return names.includes('label') || (names.includes('record') && names.includes('save'));
}
