import { compileTemplate, type Template, type TemplateContext } from './compile-template.ts';

/** The C of one LVGL version, with places for what a project brings. */
export interface TemplateRegistry {
  /** Files that every project has, or every screen or component. */
  readonly core: Readonly<Record<CoreTemplateName, string>>;
  /** By widget type. */
  readonly widgets: Readonly<Record<string, string>>;
  /** For widgets of all other types. */
  readonly fallback: string;
}

export type CoreTemplateName =
  | 'uiObjectsH'
  | 'uiIdsH'
  | 'uiInitH'
  | 'uiInitC'
  | 'topEventH'
  | 'topEventC'
  | 'screenH'
  | 'screenC'
  | 'screenEventH'
  | 'screenEventC'
  | 'componentH'
  | 'componentC'
  | 'fallbackFontC';

export class TemplateRenderer {
  private readonly core: ReadonlyMap<string, Template>;
  private readonly widgets: ReadonlyMap<string, Template>;
  private readonly fallback: Template;

  constructor({ core, widgets, fallback }: TemplateRegistry) {
    this.core = compileAll(core);
    this.widgets = compileAll(widgets);
    this.fallback = compileTemplate(fallback);
  }

  /** A whole file. */
  renderCore(name: CoreTemplateName, context: TemplateContext): string {
    const template = this.core.get(name);
    if (!template) throw new Error(`no core template ${name}`);
    return `${template(context).trimEnd()}\n`;
  }

  /** The lines that make a widget, without a line end after the last one. */
  renderWidget(type: string, context: TemplateContext): string {
    return (this.widgets.get(type) ?? this.fallback)(context).trimEnd();
  }

  getRegisteredWidgetTypes(): string[] {
    return [...this.widgets.keys()];
  }

  hasWidgetTemplate(type: string): boolean {
    return this.widgets.has(type);
  }
}

/** Renders a text that belongs to no set. */
export function renderTemplate(text: string, context: TemplateContext): string {
  const template = templates.get(text) ?? compileTemplate(text);
  templates.set(text, template);
  return template(context);
}

/** Renders statements that stand in a function, one a line. */
export function renderLines(text: string, context: TemplateContext): string[] {
  return renderTemplate(text, context).trimEnd().split('\n');
}

const templates = new Map<string, Template>();

function compileAll(texts: Readonly<Record<string, string>>): ReadonlyMap<string, Template> {
  return new Map(Object.entries(texts).map(([name, text]) => [name, compileTemplate(text)]));
}

/** Gives a table of texts the line ends of Windows. The repository keeps them with LF. */
export function withCrLf<Texts extends Readonly<Record<string, string>>>(texts: Texts): Texts {
  const entries = Object.entries(texts);
  return Object.fromEntries(
    entries.map(([name, text]) => [name, text.replace(/\r?\n/g, '\r\n')]),
  ) as Texts;
}
