import type { GifMemoryWarning, HeapWarning } from '../../../../bridge/codegen-operations.ts';
import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { type TextKey, useTexts } from '../../../i18n/texts.ts';

interface MemoryWarnings {
  readonly gif: GifMemoryWarning | null;
  readonly heap: HeapWarning | null;
}

/** Asks before code is generated that may need more memory than the product has. */
export function GifMemoryDialog({
  gif,
  heap,
  onClose,
}: MemoryWarnings & OpenedDialogProps<boolean>) {
  const t = useTexts();
  const needs = [gif && gifNeed(gif), heap && heapNeed(heap)].filter((need) => need !== null);
  return (
    <ConfirmDialog
      tone="warning"
      heading={t(headingOf({ gif, heap }))}
      subtext={[
        ...needs.map(({ text, required, budget }) => t(text, { required, budget })),
        t('gifMemoryDialog.confirm'),
      ].join(' ')}
      warning="gifMemory"
      onAnswer={onClose}
    >
      {needs.map(({ caption, estimates }) => (
        <section key={caption}>
          <h3 className="muted">{t(caption)}</h3>
          <ul>
            {estimates.map((estimate) => (
              <li key={estimate}>{estimate}</li>
            ))}
          </ul>
        </section>
      ))}
    </ConfirmDialog>
  );
}

function headingOf({ gif, heap }: MemoryWarnings): TextKey {
  if (!heap) return 'gifMemoryDialog.title';
  return gif ? 'gifMemoryDialog.titleBoth' : 'gifMemoryDialog.titleHeap';
}

interface MemoryNeed {
  readonly text: TextKey;
  readonly required: number;
  readonly budget: number;
  readonly caption: TextKey;
  readonly estimates: readonly string[];
}

function gifNeed({ requiredKb, budgetKb, widgets }: GifMemoryWarning): MemoryNeed {
  return {
    text: 'gifMemoryDialog.description',
    required: requiredKb,
    budget: budgetKb,
    caption: 'gifMemoryDialog.gifWidgetsTitle',
    estimates: widgets.map(
      ({ screenName, widgetVarName, estimatedKb }) =>
        `${screenName}/${widgetVarName} — ${estimatedKb}KB`,
    ),
  };
}

function heapNeed({ strategy, requiredKb, budgetKb, screens }: HeapWarning): MemoryNeed {
  const which = strategy === 'resource' ? 'Resource' : '';
  return {
    text: `gifMemoryDialog.heapDescription${which}`,
    required: requiredKb,
    budget: budgetKb,
    caption: `gifMemoryDialog.heapScreensTitle${which}`,
    estimates: screens.map(({ screenName, estimatedKb }) => `${screenName} — ${estimatedKb}KB`),
  };
}
