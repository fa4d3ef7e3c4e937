/*
 * Edits the frame list of an animated image, which can be filled by hand, from a picker or from a
 * GIF. Whatever the way, the new list goes through one write function into the design. The picker
 * adds to the frames that are there, while a GIF import replaces them. The import runs through the
 * host: choose a file, take it apart, register the images, then hand over their paths.
 */
import { Film, Plus } from 'lucide-react';
import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import { canceled } from '../../../bridge/host-result.ts';
import { framesOf } from '../../../model/widgets/lv_animimg.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { ImageSeriesPicker } from '../../controls/images/image-series-picker.tsx';
import { LastingWindow } from '../../controls/lasting-windows.tsx';
import { ListEditor } from '../../controls/list-editor.tsx';
import { askToOverwrite } from '../../controls/overwrite-dialog.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { design } from '../../state/design-store.ts';
import { hostApi } from '../../state/host-api.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The images of an animation, in their order. */
export function AnimImgFramesEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const [isPicking, setIsPicking] = useState(false);
  const frames = framesOf(widget);
  // One without an image is there to be filled.
  const write = (paths: readonly string[]) =>
    design.setWidgetLists(widget.id, { animImgSrc: paths.length > 0 ? paths : [''] });
  // The import gets write itself, so its paths become the whole list. The picker's handler keeps
  // the old frames but drops blank ones: '' and a.png plus a picked b.png give a.png, b.png.
  const { isImporting, error, importGif } = useGifImport(write);
  return (
    <>
      <ListEditor
        title={t('properties.animimg.title')}
        items={frames}
        onChange={write}
        actions={
          <>
            <IconButton
              label={t('properties.animimg.importGif')}
              aria-disabled={isImporting}
              onClick={importGif}
            >
              <Film size={16} />
            </IconButton>
            <IconButton label={t('properties.animimg.add')} onClick={() => setIsPicking(true)}>
              <Plus size={16} />
            </IconButton>
          </>
        }
        removeLabel={t('properties.animimg.remove')}
      >
        {({ item, replace }) => <ImageField value={item} onChange={replace} />}
      </ListEditor>
      {error && <p className="row-note error">{error}</p>}
      <LastingWindow>
        {isPicking && (
          <ImageSeriesPicker
            onConfirm={(paths) => write([...frames.filter((path) => path.trim()), ...paths])}
            onClose={() => setIsPicking(false)}
          />
        )}
      </LastingWindow>
    </>
  );
}

/** Takes a GIF apart into images of the project, one a frame. */
function useGifImport(onImported: (paths: readonly string[]) => void) {
  const t = useTexts();
  const projectDir = useProjectDir();
  const [isImporting, setIsImporting] = useState(false);
  const [error, setError] = useState('');

  const importFrames = async (sourcePath: string) => {
    const api = hostApi();
    if (!api || !projectDir) return;
    const request = { projectDir, sourcePath, targetFolder: '' };
    const answer = await askToOverwrite((overwrite) =>
      api.imageImportGifFrames({ ...request, overwrite }),
    );
    // Backing out of the overwrite question is no failure: frames stay and no error appears. This
    // has to come before the answer's fields are read.
    if (answer === canceled) return;
    // Success without a single image counts as a failure too, or the import would replace the list
    // with nothing. The host's own error text is preferred, with a general one where it is missing
    // or empty.
    if (!answer.success || answer.relativePaths.length === 0) {
      return setError((!answer.success && answer.error) || t('properties.animimg.importGifFailed'));
    }
    // The images are registered before the frames refer to them.
    for (const path of answer.relativePaths) design.addImageAsset(path);
    onImported(answer.relativePaths);
  };
  const importGif = async () => {
    // The button is only marked with aria-disabled, which by itself doesn't stop a click, so a
    // second import is turned away here.
    if (isImporting) return;
    // Without a project folder the file dialog doesn't even open, as there would be nowhere to put
    // the images.
    const choice = projectDir && (await hostApi()?.imageSelectSource());
    if (!choice || choice.canceled) return;
    // The ending of the name decides, in either case: clip.GIF passes, clip.gif.png doesn't.
    if (!/\.gif$/i.test(choice.filePath)) return setError(t('properties.animimg.importGifNotGif'));
    // An earlier error is cleared only now, so closing the file dialog leaves it in view.
    setError('');
    setIsImporting(true);
    // Since finally follows catch, the button is freed after success, cancelling and failure
    // alike.
    await importFrames(choice.filePath)
      .catch((failure) => setError(errorText(failure)))
      .finally(() => setIsImporting(false));
  };
  return { isImporting, error, importGif: () => void importGif() };
}
