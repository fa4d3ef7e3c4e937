import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { isValidVarName } from '../../../model/widgets/widget-names.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';
import { findVarNameCrossDocHosts, isVarNameTaken } from '../../state/var-names.ts';
import { NameInput, type NameProblem } from '../../controls/name-input.tsx';

export interface WidgetNameInputProps {
  readonly widget: WidgetNode;
  readonly onClose: () => void;
}

/** A name that can't be used is dropped when the field is left. */
export function WidgetNameInput({ widget: { id, varName }, onClose }: WidgetNameInputProps) {
  const t = useTexts();
  const findProblem = (name: string): NameProblem | undefined => {
    const state = designStore.getState();
    if (name !== '' && name !== varName) {
      if (!isValidVarName(name)) return { text: t('properties.varNameInvalid') };
      if (isVarNameTaken(state, name, id)) return { text: t('properties.varNameDuplicate') };
    }
    const { kind, names } = findVarNameCrossDocHosts(state, name);
    if (names.length === 0) return undefined;
    const key = kind === 'component' ? 'varNameInComponent' : 'varNameInScreen';
    return { text: t(`properties.${key}`, { docs: names.join(', ') }), isWarning: true };
  };
  const rename = (name: string) => {
    const problem = findProblem(name);
    if (!problem || problem.isWarning) design.renameWidget(id, name);
  };
  return <NameInput name={varName} findProblem={findProblem} onRename={rename} onClose={onClose} />;
}
