/*
 * Produces the C statements that show a single text property of a widget anew. A table gives the
 * kind of setter for the widget's type and property, and the text arrives there already as a C
 * expression, either a translation call or a literal. Setters that reach for a child label wrap
 * the call in a C condition, because the label may be missing at run time. The helpers for labels
 * and conditions also serve other emitters.
 */
import { type TextSetterKind, textSetterTable } from '../../../model/texts/text-setters.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { block, indent } from '../c/c-lines.ts';
import { buttonLabelIndex } from '../events/content-changes.ts';
import { renderLines } from '../templates/template-renderer.ts';
import { endsWithDots } from '../widgets/lv_btn.ts';
import { emitTextAreaText } from '../widgets/lv_textarea.ts';
import { setLabelText } from '../widgets/set-label-text.ts';
import menuTitleC from './menu-title.c.hbs?raw';
import { textExpr } from './text-expressions.ts';

/** The text properties that can be translated. */
export function translatableTexts({ type }: WidgetNode): readonly string[] {
  return Object.keys(textSetterTable[type] ?? {});
}

/**
 * The two widgets are compared by identity, so where no instance changes anything, the very same
 * object has to be passed for both.
 */
interface MadeWidget {
  readonly object: string;
  readonly widget: WidgetNode;
  /** The widget as its component makes it, if an instance changes it. Otherwise the same. */
  readonly made: WidgetNode;
}

/** Shows a text property anew. Nothing when the widget has no place for it. */
export function emitTranslatedTextSetter(
  place: MadeWidget,
  property: string,
  build: BuildContext,
): string[] {
  // A type or property that the table doesn't know gives no statements rather than an error.
  const kind = textSetterTable[place.widget.type]?.[property];
  const text = textExpr(place.widget, property, build);
  return kind ? textSetters[kind]({ ...place, text, build }) : [];
}

export interface TextToSet extends MadeWidget {
  /** As C. */
  readonly text: string;
  readonly build: BuildContext;
}

type TextSetter = (text: TextToSet) => string[];

const textSetters: Readonly<Record<TextSetterKind, TextSetter>> = {
  label: callSetter('lv_label_set_text'),
  checkbox: callSetter('lv_checkbox_set_text'),
  textarea: ({ object, widget, text }) => emitTextAreaText(widget, object, text),
  textarea_placeholder: callSetter('lv_textarea_set_placeholder_text'),
  // The label's index comes from the widget as made, since that decides which children the button
  // has. The dots come from the widget as changed.
  btn_label: ({ object, widget, made, text, build }) =>
    // An instance gives a button its label when it gives it a text.
    widget !== made || made.properties.text
      ? setLabelIn(object, text, build, {
          index: buttonLabelIndex(made),
          endsWithDots: endsWithDots(widget),
        })
      : [],
  win_title: ({ object, text, build }) =>
    setLabelIn(`lv_win_get_header(${object})`, text, build, { endsWithDots: true }),
  // Blank content gives no statements, even if a translation exists for it.
  win_content: ({ object, widget, text, build }) =>
    propsOf(widget, 'lv_win').content.trim()
      ? setLabelIn(`lv_win_get_content(${object})`, text, build)
      : [],
  msgbox_title: ({ object, text }) => setLabel(`lv_msgbox_get_title(${object})`, text),
  // Left to the target, as the way to replace this text differs between LVGL majors.
  msgbox_text: (text) => text.build.target.messageBox.setText(text),
  menu_title: setMenuTitle,
};

/**
 * Has to stay a hoisted function declaration: the table above calls it while the module loads.
 */
function callSetter(lvFunction: string): TextSetter {
  return ({ object, text }) => [`${lvFunction}(${object}, ${text});`];
}

/** Sets the text of a label that may not be there. */
export function setLabel(label: string, text: string): string[] {
  // The expression is both the test and the argument, so the C code evaluates it twice.
  return ifThen(label, `lv_label_set_text(${label}, ${text});`);
}

export function setLabelIn(
  parent: string,
  text: string,
  build: BuildContext,
  { index = 0, endsWithDots = false } = {},
): string[] {
  // The count must exceed the index: for a label at index 1 the parent needs at least two
  // children.
  return ifThen(
    `${build.target.lv('lv_obj_get_child_cnt')}(${parent}) > ${index}`,
    ...setLabelText(`lv_obj_get_child(${parent}, ${index})`, text, build, endsWithDots),
  );
}

export function ifThen(condition: string, ...statements: [string, ...string[]]): string[] {
  const head = `if (${condition})`;
  // A lone statement gets no braces, so one string must hold a single C statement. A second one in
  // the same string would run whatever the condition says.
  return statements.length > 1 ? block(head, statements) : [head, ...indent(statements)];
}

function setMenuTitle({ object, widget, text, build }: TextToSet): string[] {
  const { lv, traits } = build.target;
  // A menu with a blank title in the design gets no statements, whatever its key translates to.
  if (propsOf(widget, 'lv_menu').title.trim() === '') return [];
  return renderLines(menuTitleC, {
    object,
    text,
    childCount: lv('lv_obj_get_child_cnt'),
    traits,
  });
}
