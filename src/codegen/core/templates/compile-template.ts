import Handlebars from 'handlebars';

export type TemplateContext = Readonly<Record<string, unknown>>;
export type Template = (context: TemplateContext) => string;

/**
 * Makes a function of a text in the language of Handlebars, which only reads it. What Handlebars
 * would make of it takes more than twice as long, and to generate code is little else than to call it.
 */
export function compileTemplate(text: string): Template {
  let render: Render | undefined;
  return (item) => {
    render ??= compileProgram(Handlebars.parse(text));
    return render({ item });
  };
}

/** What a place in a template sees: the context, or an item of a list. */
interface Scope {
  readonly item: unknown;
  readonly index?: number;
  readonly first?: boolean;
  readonly last?: boolean;
  /** What stands around the list. */
  readonly outer?: Scope;
}

type Render = (scope: Scope) => string;

function compileProgram(program?: hbs.AST.Program): Render {
  const parts = (program?.body ?? []).map(compileStatement);
  return (scope) => {
    let text = '';
    for (const render of parts) text += render(scope);
    return text;
  };
}

function compileStatement(statement: hbs.AST.Statement): Render {
  switch (statement.type) {
    case 'ContentStatement': {
      const { value } = statement as hbs.AST.ContentStatement;
      return () => value;
    }
    case 'MustacheStatement': {
      const valueIn = compilePath((statement as hbs.AST.MustacheStatement).path);
      // Nothing is escaped, since "<" and "&" mean nothing special in C.
      return (scope) => String(valueIn(scope) ?? '');
    }
    case 'BlockStatement':
      return compileBlock(statement as hbs.AST.BlockStatement);
    case 'CommentStatement':
      return () => '';
    default:
      throw new Error(`templates can't have a ${statement.type}`);
  }
}

function compileBlock({ path, params, program, inverse }: hbs.AST.BlockStatement): Render {
  const valueIn = compilePath(params[0]);
  const inside = compileProgram(program);
  const otherwise = compileProgram(inverse);
  switch (path.original) {
    case 'if':
      return (scope) => (isFull(valueIn(scope)) ? inside : otherwise)(scope);
    case 'unless':
      return (scope) => (isFull(valueIn(scope)) ? otherwise : inside)(scope);
    case 'each':
      return (scope) => {
        const list = valueIn(scope);
        return isFull(list)
          ? renderEach(list as readonly unknown[], inside, scope)
          : otherwise(scope);
      };
    default:
      throw new Error(`templates can't have a block ${path.original}`);
  }
}

function isFull(value: unknown): boolean {
  return Array.isArray(value) ? value.length > 0 : Boolean(value);
}

function renderEach(list: readonly unknown[], render: Render, outer: Scope): string {
  let text = '';
  list.forEach((item, index) => {
    text += render({ item, index, first: index === 0, last: index === list.length - 1, outer });
  });
  return text;
}

/**
 * Reads what a name stands for, such as {{name}}, {{../name}}, {{list.length}}, {{this}} and
 * {{@index}}.
 */
function compilePath(path: unknown): (scope: Scope) => unknown {
  const { data, depth, parts, original } = path as hbs.AST.PathExpression;
  return (scope) => {
    let place: Scope | undefined = scope;
    for (let level = 0; level < depth; level++) place = place?.outer;
    let value: unknown = data ? place : place?.item;
    for (const part of parts) {
      if (isTest && !(part in Object(value))) throw new Error(`{{${original}}} has no value`);
      value = (value as TemplateContext | undefined)?.[part];
    }
    return value;
  };
}

/** A misspelled name would leave a gap in the C. Tests fail there; a user still gets the rest. */
const isTest = import.meta.env.MODE === 'test';
