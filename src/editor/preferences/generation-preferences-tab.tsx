/*
 * Lets the user choose between two strategies for generating code. With a project open, the
 * project decides which one is shown; without one, it is the preference in the store. The setter
 * is the same in both cases.
 */
import type { GenerationStrategy } from '../../model/project/project-document.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { Select } from '../controls/select.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

/**
 * `satisfies` checks the entries against the type but keeps them as literals, from which the text
 * keys are built.
 */
const strategies = ['resource', 'performance'] as const satisfies readonly GenerationStrategy[];

/** How code is generated for the open project, or for the next new one. */
export function GenerationPreferencesTab() {
  const t = useTexts();
  // An open project without a strategy shows `resource`, even when the preference in the store is
  // `performance`.
  const strategy = useDesign(({ kzProject, generationStrategy }) =>
    kzProject ? (kzProject.settings?.generationStrategy ?? 'resource') : generationStrategy,
  );
  return (
    <>
      <p className="muted">{t('preferences.generation.description')}</p>
      <PropertyRow label={t('preferences.generation.strategyLabel')}>
        <Select
          value={strategy}
          onChange={design.setGenerationStrategy}
          options={strategies.map((value) => ({
            value,
            label: t(`preferences.generation.${value}`),
          }))}
        />
      </PropertyRow>
      <p className="hint">{t('preferences.generation.hintResource')}</p>
      <p className="hint">{t('preferences.generation.hintPerformance')}</p>
    </>
  );
}
