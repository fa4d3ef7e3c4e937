import { Monitor } from 'lucide-react';
import type { ReactNode } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { fromLocalTemplateValue, type NewProjectForm } from './new-project-form.ts';
import { TemplatePicture } from './template-picture.tsx';
import { useBoardPicture } from './use-board-picture.ts';
import './selected-templates.css';

/** What the new project is made for, and what it starts from. */
export function SelectedTemplates({ data }: { readonly data: NewProjectForm }) {
  const t = useTexts();
  const boardPicture = useBoardPicture(data.board?.id);
  const path = fromLocalTemplateValue(data.appTemplate);
  return (
    <section className="selected-templates">
      <h3>{t('wizard.projectConfig.selectedTemplates')}</h3>
      <SelectedTemplate
        label={t('wizard.projectConfig.deviceTemplateLabel')}
        picture={boardPicture}
        icon={!data.board && <Monitor size={28} strokeWidth={1.5} />}
        name={data.board?.deviceName ?? t('wizard.deviceTemplate.simulator')}
        description={data.board?.deviceId ?? t('wizard.deviceTemplate.simulator')}
      />
      <SelectedTemplate
        label={t('wizard.projectConfig.appTemplateLabel')}
        picture={data.localTemplateScreenshot}
        name={
          path === undefined
            ? t('wizard.appTemplate.emptyUiName')
            : (data.localTemplateName ?? path)
        }
        description={
          path === undefined
            ? t('wizard.appTemplate.emptyUiDesc')
            : (data.localTemplateDescription ?? path)
        }
      />
    </section>
  );
}

interface SelectedTemplateProps {
  readonly label: string;
  readonly picture?: string;
  readonly icon?: ReactNode;
  readonly name: string;
  readonly description: string;
}

function SelectedTemplate({ label, picture, icon, name, description }: SelectedTemplateProps) {
  return (
    <div className="selected-template">
      <TemplatePicture url={picture} icon={icon} />
      <span className="muted">{label}</span>
      <strong className="cut">{name}</strong>
      <span className="muted cut" title={description}>
        {description}
      </span>
    </div>
  );
}
