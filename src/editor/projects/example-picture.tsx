/*
 * Asks for the picture of an example once the component is mounted and hands it to
 * TemplatePicture, which gets no url until the picture comes, nor when there is none or loading
 * fails.
 */
import { ImageIcon } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import { loadExamplePicture } from './examples.ts';
import { TemplatePicture } from './template-picture.tsx';

/** The first screen of an example. */
export function ExamplePicture({ example }: { readonly example: ExampleManifestEntry }) {
  const [url, setUrl] = useState<string>();
  useEffect(() => {
    // Read twice: when the queued request gets its turn, so that a card already gone costs no call
    // to the host, and again before the state is set.
    let isShown = true;
    loadExamplePicture(example, () => isShown).then(
      (picture) => isShown && setUrl(picture),
      () => {},
    );
    return () => {
      isShown = false;
    };
  }, [example]);
  return <TemplatePicture url={url} icon={<ImageIcon size={28} strokeWidth={1.5} />} />;
}
