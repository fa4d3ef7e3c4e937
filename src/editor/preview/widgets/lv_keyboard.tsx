/*
 * Draws a keyboard as a button matrix. The key rows depend on the mode and on whether the shown
 * project has Arabic keys, and each key then takes one of two styles, depending on whether it is a
 * control key.
 */
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { hasArabicKeys } from '../../../model/texts/joined-letters.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { useDesign } from '../../state/use-design.ts';
import { PreviewBox } from '../preview-box.tsx';
import { shownProject } from '../shown-project.ts';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { themedText } from './derived-looks.ts';
import { keyboardKeys } from './keyboard-keys.ts';

export function KeyboardPreview({ widget, look }: PreviewProps) {
  const state = look.stateOf('items');
  const cssIn = (state: string) => look.partCss('items', { state, base: themedText });
  // In the default state plain keys look default and control keys checked; in any other state,
  // such as pressed, both kinds share that state's look.
  const keyCss = cssIn(state);
  // LVGL marks these keys by their being checked.
  const controlCss = cssIn(state === 'default' ? 'checked' : state);
  const props = propsOf(widget, 'lv_keyboard');
  const { pinyinNineKeys } = profileCapabilities(look.context.versionId);
  // K9 replaces the keyboard's own mode only if the LVGL version knows it, pinyin input is on and
  // its mode is K9.
  const hasNineKeys = pinyinNineKeys && props.ime_pinyin && props.ime_pinyin_mode === 'K9';
  const offersArabic = useDesign((design) => {
    const project = shownProject(design);
    return project !== null && hasArabicKeys(project);
  });
  const rows = keyboardKeys(hasNineKeys ? 'K9' : props.mode, offersArabic).map((row) =>
    row.map(({ text, units, isControl }) => ({
      text,
      units,
      css: isControl ? controlCss : keyCss,
    })),
  );
  return (
    <PreviewBox look={look}>
      <ButtonMatrix look={look} rows={rows} />
    </PreviewBox>
  );
}
