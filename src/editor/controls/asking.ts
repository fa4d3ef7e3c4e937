import { askingActions } from '../state/asking.ts';
import { designStore } from '../state/design-store.ts';
import { isWarningSuppressed } from '../state/warnings.ts';
import {
  ComponentConversionDialog,
  CustomCodeReferenceDialog,
  FormerNameDialog,
} from './custom-code-reference-dialog.tsx';
import { askUser } from './open-dialog.tsx';

/** Edits that ask where hand-written code would no longer compile. */
export const asking = askingActions(
  designStore,
  async (references) =>
    isWarningSuppressed('danglingCustomCodeReference') ||
    askUser(CustomCodeReferenceDialog, { references }),
  (references) => askUser(ComponentConversionDialog, { references }),
  (references) => askUser(FormerNameDialog, { references }),
);
