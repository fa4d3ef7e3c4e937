import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { type Lookup, useTexts } from '../../../i18n/texts.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import { useDesign } from '../../../state/use-design.ts';
import { type Fact, FactList } from '../fact-list.tsx';

export interface ProjectPropertiesDialogProps {
  readonly open: boolean;
  readonly onClose: () => void;
}

export function ProjectPropertiesDialog({ open, onClose }: ProjectPropertiesDialogProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open={open}
      onClose={onClose}
      title={t('projectProperties.title')}
      initialWidth={680}
      initialHeight={480}
      minWidth={500}
      minHeight={350}
    >
      <ProjectProperties />
    </DialogWindow>
  );
}

function ProjectProperties() {
  const t = useTexts();
  const project = useDesign((state) => state.kzProject);
  const filePath = useDesign((state) => state.projectFilePath);
  return project && <FactList facts={projectFacts(project, filePath, t)} />;
}

function projectFacts(
  { projectInfo, display, lvglVersion, screens, settings }: ProjectDocument,
  filePath: string | null,
  t: Lookup,
): readonly Fact[] {
  const { width, height, colorDepth } = display;
  const isMultilingual = settings?.useMultiLanguage === true;
  return [
    { label: t('projectProperties.name'), value: projectInfo.name },
    { label: t('projectProperties.projectDirectory'), value: folderOf(filePath ?? '') },
    {
      label: t('projectProperties.resolution'),
      value: t('projectProperties.resolutionValue', { width, height }),
    },
    { label: t('projectProperties.operatingSystem'), value: t('projectProperties.osValue') },
    { label: t('projectProperties.lvglVersion'), value: lvglVersion ?? '' },
    {
      label: t('projectProperties.colorDepth'),
      value: t('projectProperties.colorDepthValue', { depth: colorDepth }),
    },
    { label: t('projectProperties.screenCount'), value: String(screens.length) },
    { label: t('projectProperties.theme'), value: settings?.theme ?? '' },
    {
      label: t('projectProperties.createdWithVersion'),
      value: projectInfo.createdWithVersion || t('projectProperties.unknownVersion'),
    },
    {
      label: t('projectProperties.multiLanguage'),
      value: t(isMultilingual ? 'projectProperties.enabled' : 'projectProperties.disabled'),
    },
  ];
}

/** As the system writes it, unlike the folder that the host is told. */
const folderOf = (filePath: string): string => filePath.replace(/[/\\][^/\\]*$/, '');
