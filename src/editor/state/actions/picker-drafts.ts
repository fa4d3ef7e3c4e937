import type { DesignState } from '../design-state.ts';

export function addPickerDraft(state: DesignState, confirm: () => void): DesignState {
  return { ...state, pickerDrafts: [...state.pickerDrafts, confirm] };
}

export function removePickerDraft(state: DesignState, confirm: () => void): DesignState {
  return { ...state, pickerDrafts: state.pickerDrafts.filter((other) => other !== confirm) };
}
