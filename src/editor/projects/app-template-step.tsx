import { FileText } from 'lucide-react';
import { useEffect, useState } from 'react';
import { isFound } from '../../base/search.ts';
import { isSameLvglProfile } from '../../model/lvgl/versions.ts';
import { SearchField } from '../controls/search-field.tsx';
import { TabStrip } from '../controls/tab-strip.tsx';
import { useTexts, useUiLanguage } from '../i18n/texts.ts';
import { ExamplePicture } from './example-picture.tsx';
import { ExampleTexts } from './example-texts.tsx';
import {
  emptyTemplate,
  fromLocalTemplateValue,
  toLocalTemplateValue,
  type WizardPreset,
} from './new-project-form.ts';
import { loadRecentProjects, useRecentProjects } from './recent-projects.ts';
import { TemplateOption } from './template-option.tsx';
import { TemplatePicture } from './template-picture.tsx';
import { useExamples } from './use-examples.ts';

export interface AppTemplateStepProps {
  readonly value: string;
  readonly lvglVersion: string;
  readonly onChange: (template: string, name?: string) => void;
  readonly onExample: (preset: WizardPreset) => void;
}

const categories = {
  empty: EmptyTemplates,
  examples: ExampleTemplates,
  local: LocalTemplates,
} as const;

type Category = keyof typeof categories;

/** An empty screen, an example, or one of the user's own projects. */
export function AppTemplateStep(props: AppTemplateStepProps) {
  const t = useTexts();
  const [category, setCategory] = useState<Category>(
    props.value === emptyTemplate ? 'empty' : 'local',
  );
  const Templates = categories[category];
  return (
    <>
      <h3>{t('wizard.appTemplate.description')}</h3>
      <TabStrip
        items={(Object.keys(categories) as Category[]).map((key) => ({
          key,
          label: t(`wizard.appTemplate.categories.${key}`),
        }))}
        active={category}
        onChange={setCategory}
      />
      <Templates {...props} />
    </>
  );
}

function EmptyTemplates({ value, onChange }: AppTemplateStepProps) {
  const t = useTexts();
  return (
    <div className="template-cards">
      <TemplateOption isChosen={value === emptyTemplate} onChoose={() => onChange(emptyTemplate)}>
        <TemplatePicture />
        <strong>{t('wizard.appTemplate.emptyUiName')}</strong>
        <span className="muted">{t('wizard.appTemplate.emptyUiDesc')}</span>
      </TemplateOption>
    </div>
  );
}

function ExampleTemplates({ lvglVersion, onExample }: AppTemplateStepProps) {
  const t = useTexts();
  const { examples = [], notice, startError, startingId, start } = useExamples(onExample);
  const fitting = examples.filter((each) => isSameLvglProfile(each.lvglVersion, lvglVersion));
  if (notice ?? fitting.length === 0) {
    return <p className="muted">{notice ?? t('wizard.appTemplate.noTemplates')}</p>;
  }
  return (
    <>
      {startError && (
        <p role="alert" className="error">
          {startError}
        </p>
      )}
      <div className="template-cards">
        {fitting.map((example) => (
          <button
            key={example.id}
            type="button"
            disabled={example.id === startingId}
            onClick={() => void start(example)}
          >
            <ExamplePicture example={example} />
            <ExampleTexts example={example} />
            {example.id === startingId && <span>{t('welcome.exampleExtracting')}</span>}
          </button>
        ))}
      </div>
    </>
  );
}

function LocalTemplates({ value, lvglVersion, onChange }: AppTemplateStepProps) {
  const t = useTexts();
  const language = useUiLanguage();
  const [search, setSearch] = useState('');
  const projects = useRecentProjects();
  useEffect(() => void loadRecentProjects(), []);
  const fitting = projects?.filter(
    (project) =>
      isSameLvglProfile(project.lvglVersion, lvglVersion) && isFound(search, [project.name]),
  );
  return (
    <>
      <SearchField label={t('welcome.searchProjects')} value={search} onChange={setSearch} />
      {fitting?.length === 0 && <p className="muted">{t('wizard.appTemplate.noTemplates')}</p>}
      <div className="local-templates">
        {fitting?.map(({ name, filePath, openedAt }) => (
          <TemplateOption
            key={filePath}
            isChosen={fromLocalTemplateValue(value) === filePath}
            onChoose={() => onChange(toLocalTemplateValue(filePath), name)}
          >
            <FileText size={20} aria-hidden />
            <strong className="cut">{name}</strong>
            <time className="muted">{new Date(openedAt).toLocaleString(language)}</time>
            <span className="cut muted" title={filePath}>
              {filePath}
            </span>
          </TemplateOption>
        ))}
      </div>
    </>
  );
}
