/*
 * Lets the user choose, for one language, which project images are shown in place of others. A
 * button with the number of replacements opens a popover, whose table has a row for each image and
 * a select for its replacement. The rows join the images found in the project folder with those
 * that the language already replaces. A choice rebuilds the language's whole map of replacements
 * and sends it to the design store, from where it comes back through the language prop.
 */
import { Image } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { DataTable } from '../controls/data-table.tsx';
import { listAllImages } from '../controls/images/list-all-images.ts';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { Select } from '../controls/select.tsx';
import { useColumnWidths } from '../controls/use-column-widths.ts';
import { useTexts } from '../i18n/texts.ts';
import { useProjectDir } from '../preview/use-project-dir.ts';
import { design } from '../state/design-store.ts';

export interface LocalizedImagesEditorProps {
  readonly language: I18nLanguage;
}

/** The images that stand for others while the product shows a language: texts drawn as pictures. */
export function LocalizedImagesEditor({ language }: LocalizedImagesEditorProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  const label = t('i18nPanel.localizedImages');
  // An entry with an empty replacement doesn't count: { 'a.png': 'b.png', 'c.png': '' } gives 1.
  // At 0 the button shows its icon alone.
  const count = Object.values(language.imageOverrides ?? {}).filter(Boolean).length;
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle>
        <button
          type="button"
          className="btn ghost small"
          title={label}
          aria-label={count > 0 ? `${label}: ${count}` : label}
        >
          <Image size={14} />
          {count > 0 && count}
        </button>
      </PopoverToggle>
      <PopoverPanel label={label} align="end" className="localized-images">
        <strong>{label}</strong>
        <ImageList language={language} />
      </PopoverPanel>
    </Popover>
  );
}

function ImageList({ language: { code, imageOverrides = {} } }: LocalizedImagesEditorProps) {
  const t = useTexts();
  // Both columns share the room as 1fr and neither is marked as resizable, so the smallest width
  // is 0.
  const widths = useColumnWidths(0);
  // One that is gone can still be taken off the list.
  const images = [...new Set([...useProjectImages(), ...Object.keys(imageOverrides)])];
  // Drops the image's old pair and adds the new one, if there is one. With { a: 'b', c: 'd' },
  // choosing 'e' for a gives { c: 'd', a: 'e' }; choosing the original, whose value is '', gives {
  // c: 'd' }, so no empty pair is stored here.
  const replace = (image: string, replacement: string) => {
    const others = Object.entries(imageOverrides).filter(([path]) => path !== image);
    const own = replacement ? [[image, replacement]] : [];
    design.updateLanguage(code, { imageOverrides: Object.fromEntries([...others, ...own]) });
  };
  return (
    <DataTable
      label={t('i18nPanel.localizedImages')}
      columns={[
        { key: 'image', width: '1fr', header: t('i18nPanel.originalImage') },
        { key: 'replacement', width: '1fr', header: t('i18nPanel.replacementImage') },
      ]}
      widths={widths}
      search=""
      rowCount={images.length}
      rowAt={(index) => {
        const image = images[index] ?? '';
        // An image can't be chosen to replace itself; going back to the original is the option
        // with the empty value.
        const others = images.filter((path) => path !== image);
        return {
          key: image,
          cells: [
            <span className="cut" title={image}>
              {image}
            </span>,
            <Select
              aria-label={image}
              value={imageOverrides[image] ?? ''}
              options={[
                { value: '', label: t('i18nPanel.originalImage') },
                ...others.map((path) => ({ value: path, label: path })),
              ]}
              onChange={(replacement) => replace(image, replacement)}
            />,
          ],
        };
      }}
      emptyText={t('i18nPanel.emptyEntries')}
    />
  );
}

/** Read anew each time that somebody looks. */
function useProjectImages(): readonly string[] {
  const projectDir = useProjectDir();
  const [images, setImages] = useState<readonly string[]>([]);
  useEffect(() => {
    // Belongs to this run of the effect alone. Listing the files takes time, and the folder may
    // change or the list may close before it is done.
    let isCurrent = true;
    if (!projectDir) return;
    void listAllImages(projectDir).then((files) => {
      // The relative paths are what the replacements are stored under, so they have to be kept in
      // this form for the rows and the stored map to match.
      if (isCurrent) setImages(files.map(({ relativePath }) => relativePath));
    });
    // Without this, a slow listing of the former folder could arrive last and overwrite the images
    // of the present one.
    return () => {
      isCurrent = false;
    };
  }, [projectDir]);
  return images;
}
