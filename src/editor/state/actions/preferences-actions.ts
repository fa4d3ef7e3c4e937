import { patchFields } from '../../../base/change-fields.ts';
import { clampValue } from '../../../base/clamp-value.ts';
import type { GenerationStrategy } from '../../../model/project/project-document.ts';
import {
  codePreviewFontSizes,
  defaultCodePreviewFont,
  defaultCodePreviewFontSize,
} from '../code-preview-fonts.ts';
import type { DesignState } from '../design-state.ts';
import { withOutgoing } from '../outbox.ts';
import { withPreference } from '../preference-edits.ts';
import { maxCustomColors, preferenceKeys } from '../preferences.ts';
import { editProject } from '../project-edits.ts';

export function setTheme(state: DesignState, theme: string): DesignState {
  return withOutgoing(withPreference(state, 'theme', theme), {
    to: 'app-log',
    level: 'info',
    message: `theme changed to ${theme}`,
  });
}

export function setAutoShowCodeCard(state: DesignState, isShown: boolean): DesignState {
  return withPreference(state, 'autoShowCodeCard', isShown);
}

/** Holds for new projects and for the one that is open. */
export function setGenerationStrategy(
  state: DesignState,
  generationStrategy: GenerationStrategy,
): DesignState {
  const { generationStrategy: present = 'resource' } = state.kzProject?.settings ?? {};
  const edited =
    generationStrategy === present
      ? state
      : editProject(state, (project) => ({
          ...project,
          settings: { ...project.settings, generationStrategy },
        }));
  return withPreference(edited, 'generationStrategy', generationStrategy);
}

export function setAutoSaveIntervalMinutes(state: DesignState, minutes: number): DesignState {
  return withPreference(state, 'autoSaveIntervalMinutes', Math.max(1, Math.round(minutes)));
}

export function setCodePreviewFontFamily(state: DesignState, family: string): DesignState {
  return withPreference(state, 'codePreviewFontFamily', family);
}

export function setCodePreviewFontSize(state: DesignState, size: number): DesignState {
  const fontSize = Number.isFinite(size)
    ? clampValue(Math.round(size), codePreviewFontSizes.min, codePreviewFontSizes.max)
    : defaultCodePreviewFontSize;
  return withPreference(state, 'codePreviewFontSize', fontSize);
}

export function resetCodePreviewFont(state: DesignState): DesignState {
  const reset = patchFields(state, {
    codePreviewFontFamily: defaultCodePreviewFont,
    codePreviewFontSize: defaultCodePreviewFontSize,
  });
  return withOutgoing(
    reset,
    { to: 'storage', key: preferenceKeys.codePreviewFontFamily, value: null },
    { to: 'storage', key: preferenceKeys.codePreviewFontSize, value: null },
  );
}

/** The colour used last stands last. */
export function addCustomColor(state: DesignState, color: string): DesignState {
  const others = state.customColors.filter((other) => other !== color);
  return withPreference(state, 'customColors', [...others, color].slice(-maxCustomColors));
}

export function removeCustomColor(state: DesignState, color: string): DesignState {
  const remaining = state.customColors.filter((other) => other !== color);
  return withPreference(state, 'customColors', remaining);
}
