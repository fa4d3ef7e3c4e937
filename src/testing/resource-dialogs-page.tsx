/*
 * Leads through four dialogs, one open at a time, with a made-up host that writes down what it is
 * asked. Closing a dialog opens the next, and closing the last resolves the promise with the calls
 * in their order. The host must be in place before the render, so that the dialogs find it.
 */
import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import type { ResourceFile } from '../bridge/image-operations.ts';
import { changeUiLanguage } from '../editor/i18n/texts.ts';
import { FontConvertDialog } from '../editor/resources/dialogs/font-convert-dialog.tsx';
import { ImageConvertDialog } from '../editor/resources/dialogs/image-convert-dialog.tsx';
import { NewImageFolderDialog } from '../editor/resources/dialogs/new-image-folder-dialog.tsx';
import { ResourceImportDialog } from '../editor/resources/dialogs/resource-import-dialog.tsx';

/**
 * Runs in the browser: shows one dialog after the other, and gives what they asked of the host. The
 * resource manager has no buttons for them yet.
 */
export function showDialogs(): Promise<readonly unknown[]> {
  const asked: unknown[] = [];
  // Whatever name is looked up, the answer is a function that succeeds. Choosing a folder is
  // answered with "/out" and isn't recorded, and of the other calls only the first argument is
  // kept.
  const get = (_: object, name: string) => async (request: unknown) => {
    if (name !== 'selectFolder') asked.push([name, request]);
    return name === 'selectFolder' ? '/out' : { success: true, relativePath: 'a.png' };
  };
  Object.assign(globalThis, { api: new Proxy({}, { get }) });
  changeUiLanguage('en-US');
  return new Promise((resolve) => {
    createRoot(document.body.appendChild(document.createElement('div'))).render(
      <Dialogs onDone={() => resolve(asked)} />,
    );
  });
}

const place = { projectDir: '/demo', folder: 'icons' };

const aFile = (name: string): ResourceFile => ({
  name,
  relativePath: name,
  absolutePath: `/${name}`,
  sizeBytes: 1,
  mtimeMs: 0,
});

function Dialogs({ onDone }: { readonly onDone: () => void }) {
  const [step, setStep] = useState(0);
  // All four stay mounted, and the step decides which is open: closing number 1 sets the step to
  // 2. Number 3 calls onDone instead and leaves the step alone, so it stays open.
  const dialog = (index: number) => ({
    open: step === index,
    onClose: index === 3 ? onDone : () => setStep(index + 1),
  });
  const { projectDir } = place;
  return (
    <>
      <ResourceImportDialog {...dialog(0)} kind="image" place={place} />
      <NewImageFolderDialog {...dialog(1)} place={place} />
      <ImageConvertDialog
        {...dialog(2)}
        projectDir={projectDir}
        path="a.png"
        others={[aFile('b.png'), aFile('c.png')]}
      />
      <FontConvertDialog {...dialog(3)} projectDir={projectDir} fonts={[aFile('a.ttf')]} />
    </>
  );
}
