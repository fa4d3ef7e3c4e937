import { useEffect, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import { useTexts } from '../i18n/texts.ts';
import { loadExamples, unpackExample } from './examples.ts';
import type { WizardPreset } from './new-project-form.ts';

/** The examples, and what has become of the one that was chosen. */
export function useExamples(onReady: (preset: WizardPreset) => void) {
  const t = useTexts();
  const [examples, setExamples] = useState<readonly ExampleManifestEntry[]>();
  const [loadError, setLoadError] = useState<string>();
  const [startError, setStartError] = useState<string>();
  const [startingId, setStartingId] = useState<string>();
  useEffect(() => {
    let isShown = true;
    loadExamples().then(
      (list) => isShown && setExamples(list),
      (error: unknown) => isShown && setLoadError(errorText(error)),
    );
    return () => {
      isShown = false;
    };
  }, []);
  const failed = t('welcome.exampleLoadFailed');
  return {
    examples,
    /** Takes the place of the list. */
    notice:
      loadError !== undefined
        ? `${failed}: ${loadError || failed}`
        : examples
          ? undefined
          : t('welcome.exampleLoading'),
    startError,
    startingId,
    /** Answers why the example can't be used. */
    async start(example: ExampleManifestEntry): Promise<string | undefined> {
      setStartError(undefined);
      setStartingId(example.id);
      const answer = await unpackExample(example);
      setStartingId(undefined);
      if (answer.success) {
        onReady(answer.preset);
        return undefined;
      }
      const message = `${t('welcome.exampleExtractFailed')}: ${answer.error}`;
      setStartError(message);
      return message;
    },
  };
}
