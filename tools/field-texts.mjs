// Finds the words that a form's fields show: hints, units, choices, what its checks say. They stand in constants and
// functions, often of other files, so the code is read as TypeScript reads it.
import { dirname, resolve } from 'node:path';
import ts from 'typescript';

const WORDS = ['hint', 'unit', 'note', 'title', 'required', 'enter', 'check', 'choices', 'missing'];

/** The text keys in a file's forms and fields; `read` gives a file's text, or undefined where there is no such file. */
export function fieldTexts(file, read) {
  const found = new Set();
  const seen = new Set();

  /** The texts that an expression of that file can come to. */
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
      // a choice shows its label; a form's check names what is wrong by field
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
    } else if (node.expression) go(node.expression); // in brackets, `as const`, `...`
  }

  /** What a name, or one entry of the table with that name, stands for: in that file or where it comes from. */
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

/** What stands for an entry of an object. */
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
/** A file's forms and fields, and the values of all names in it. */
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

/** A field has a label, a form a record and a way to save it. */
function isField({ properties }) {
  const names = properties.map(({ name }) => name?.getText());
  return names.includes('label') || (names.includes('record') && names.includes('save'));
}
