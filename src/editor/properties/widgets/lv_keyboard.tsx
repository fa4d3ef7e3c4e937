import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { useDesign } from '../../state/use-design.ts';
import { PropRow, type PropRowProps } from '../rows/prop-row.tsx';

/** How many keys Pinyin is typed with, where LVGL leaves a choice. */
export function PinyinModeRow(props: PropRowProps) {
  const versionId = useDesign((state) => state.kzProject?.lvglVersion);
  return profileCapabilities(versionId).pinyinNineKeys && <PropRow {...props} />;
}
