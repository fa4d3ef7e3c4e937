import { type KeyboardEvent, useReducer } from 'react';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { asking } from '../../controls/asking.ts';
import { isEnter, isEscape } from '../../controls/pressed-key.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { UiIdInfo, useUiId } from '../../controls/ui-id-info.tsx';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';
import { useTexts } from '../../i18n/texts.ts';
import { designStore } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { varNameProblem, varNameWarning } from './var-name-notes.ts';

/** A widget's name, and the names that follow from it in the generated code. */
export function WidgetIdentity({ widget }: { readonly widget: WidgetNode }) {
  const info = useUiId('widgetId', widget.id);
  return (
    <>
      <VarNameEditor key={widget.id} widget={widget} hasUiId={info.identity !== undefined} />
      <UiIdInfo {...info} />
    </>
  );
}

interface VarNameEditorProps {
  readonly widget: WidgetNode;
  /** Hand-written code may use an ID that is made of the name. */
  readonly hasUiId: boolean;
}

/** A name that was refused stays in the field, together with the reason. */
function VarNameEditor(props: VarNameEditorProps) {
  const [edition, startAnew] = useReducer((count: number) => count + 1, 0);
  return <NameField key={edition} {...props} onUnchanged={startAnew} />;
}

function NameField({
  widget,
  hasUiId,
  onUnchanged,
}: VarNameEditorProps & { readonly onUnchanged: () => void }) {
  const t = useTexts();
  const editing = useCommitOnBlur(widget.varName, (text) => {
    const name = text.trim();
    if (!name || name === widget.varName) onUnchanged();
    else if (!varNameProblem(designStore.getState(), widget, name, t)) {
      void asking.renameWidget(widget.id, name);
    }
  });
  const problem = useDesign((state) => varNameProblem(state, widget, editing.value, t));
  const warning = useDesign((state) => varNameWarning(state, editing.value, t));
  const leaveWithKey = (event: KeyboardEvent<HTMLInputElement>) => {
    editing.onKeyDown(event);
    if (!isEnter(event) && !isEscape(event)) return;
    // The same press would answer the question that a new name can bring up.
    event.preventDefault();
    event.currentTarget.blur();
  };
  return (
    <div className="var-name">
      <PropertyRow label={t('properties.varName')}>
        <Input
          {...editing}
          onKeyDown={leaveWithKey}
          aria-invalid={problem !== undefined}
          title={problem}
        />
      </PropertyRow>
      {problem && <p className="row-note error">{problem}</p>}
      {!problem && warning && <p className="row-note warn">{warning}</p>}
      {!problem && !warning && (
        <div className="popup var-name-hint">
          {t('properties.varNameHint')}
          {hasUiId && <p>{t('uiId.renameHint')}</p>}
        </div>
      )}
    </div>
  );
}
