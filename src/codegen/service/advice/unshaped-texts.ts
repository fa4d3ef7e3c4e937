/*
 * Finds texts that LVGL would show with wrong or unjoined letters, and puts all their widgets into
 * one message. A quick look through the design comes first, so the languages and the widget trees
 * are read just for designs with such letters. Each widget is then judged by its texts in all
 * languages.
 */
import { firstNames } from '../../../base/first-names.ts';
import type { LogMessage } from '../../../bridge/log-operations.ts';
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { resolveWidgetTexts } from '../../../model/texts/bound-texts.ts';
import { designHas } from '../../../model/texts/design-has.ts';
import {
  hasJoinedLetters,
  needsShaping,
  usesJoinedLetters,
} from '../../../model/texts/joined-letters.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { isRightToLeft } from '../../../model/texts/right-to-left.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { drawnTexts, languageCodes } from '../../core/fonts/design-texts.ts';
import { shownTrees } from '../../core/fonts/shown-trees.ts';

/** Few designs have any, and each generation asks. */
const hasSuchLetters = designHas((text) => needsShaping(text) || isRightToLeft(text));

/** Names the widgets whose letters LVGL doesn't put together as other programs do. */
export function unshapedTextWarnings(project: ProjectDocument): readonly LogMessage[] {
  // An empty list means nothing to tell, here as well as at the end.
  if (!hasSuchLetters(project)) return [];
  const i18n = readI18n(project);
  const languages = languageCodes(project);
  // Which widgets keep the order of the letters differs between LVGL 8 and 9.
  const unordered = unorderedTypes[profileIdOf(project.lvglVersion)];
  // Asked once for the whole project, as the answer is the same for each widget.
  const isJoined = usesJoinedLetters(project);
  // One reason is enough: letters that need shaping, text from right to left in a type that
  // doesn't order it, or a placeholder with letters to be joined. The placeholder is resolved for
  // each language, as one translation may have such letters while another has none.
  const isUnshaped = (widget: WidgetNode) => {
    const texts = drawnTexts(widget, i18n, languages);
    return (
      texts.some(needsShaping) ||
      (unordered.includes(widget.type) && texts.some(isRightToLeft)) ||
      // LVGL only joins the text itself.
      (isJoined &&
        languages.some((code) =>
          hasJoinedLetters(
            String(resolveWidgetTexts(widget, i18n, code).properties.placeholder ?? ''),
          ),
        ))
    );
  };
  // Trees without a screen name are passed over, as the user couldn't find the widget by its name.
  const names = shownTrees(project).flatMap(({ screenName, widgets }) =>
    screenName === undefined
      ? []
      : [...walkWidgets(widgets)]
          .filter(isUnshaped)
          .map(({ varName }) => `${screenName}/${varName}`),
  );
  if (names.length === 0) return [];
  // The count covers all the widgets, however many of the names are shown.
  const messageParams = { count: names.length, widgets: firstNames(names) };
  return [{ messageKey: 'logs.codegen.textsUnshaped', messageParams }];
}

/** Here LVGL leaves Hebrew and Arabic letters in their order, or doesn't join them. */
const unorderedTypes: Readonly<Record<LvglProfileId, readonly string[]>> = {
  v8: ['lv_span', 'lv_canvas'],
  v9: ['lv_arclabel', 'lv_canvas'],
};
