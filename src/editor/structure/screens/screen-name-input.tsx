import type { Screen } from '../../../model/project/screen.ts';
import { NameInput } from '../../controls/name-input.tsx';
import { screenNameHint } from '../../controls/screen-name-hint.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export interface ScreenNameInputProps {
  readonly screen: Pick<Screen, 'id' | 'name'>;
  readonly onClose: () => void;
}

export function ScreenNameInput({ screen, onClose }: ScreenNameInputProps) {
  const t = useTexts();
  return (
    <NameInput
      name={screen.name}
      findProblem={(name) => {
        const text = screenNameHint(name, t);
        return text ? { text } : undefined;
      }}
      isStrict
      onRename={(name) => design.renameScreen(screen.id, name)}
      onClose={onClose}
    />
  );
}
