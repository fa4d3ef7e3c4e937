import { Image, Type } from 'lucide-react';
import { useState } from 'react';
import { withDefaultTypography } from '../../model/typographies/default-typography.ts';
import { countVectorVariants } from '../../model/typographies/vector-settings.ts';
import { SideTabs } from '../controls/side-tabs.tsx';
import { TabStrip } from '../controls/tab-strip.tsx';
import { useTexts } from '../i18n/texts.ts';
import { useProjectDir } from '../preview/use-project-dir.ts';
import { useDesign } from '../state/use-design.ts';
import { FontFiles } from './fonts/font-files.tsx';
import { FontStorageOverview } from './fonts/font-storage-overview.tsx';
import { FontSubsetPanel } from './fonts/font-subset-panel.tsx';
import { ImageFiles } from './images/image-files.tsx';
import { ImageStorageOverview } from './images/image-storage-overview.tsx';
import type { FilesSearch } from './resource-files.tsx';
import type { ResourceKind } from './resource-kinds.ts';
import { TypographyPanel } from './typographies/typography-panel.tsx';
import { useResourceCount } from './use-resource-listing.ts';
import './resources.css';

/** The images and fonts of the project: what there is, how it is converted, and who uses it. */
export function ResourceManagerPanel() {
  const t = useTexts();
  const request = useDesign((state) => state.focusTypographyRequest);
  const typographies = useDesign(({ kzProject }) => kzProject?.typographies);
  const projectDir = useProjectDir();
  const imageCount = useResourceCount('image');
  const [kind, setKind] = useState<ResourceKind>(request ? 'font' : 'image');
  const [imageTab, setImageTab] = useState<ImageTab>('import');
  const [fontTab, setFontTab] = useState<FontTab>('style');
  const [filter, setFilter] = useState('');
  const search = { filter, onFilter: setFilter };
  const [answeredToken, setAnsweredToken] = useState(request?.token);
  if (request?.token !== answeredToken) {
    setAnsweredToken(request?.token);
    setKind('font');
    setFontTab('style');
  }
  const kinds = [
    { key: 'image', Icon: Image, label: 'resource.tabs.images', count: imageCount },
    {
      key: 'font',
      Icon: Type,
      label: 'resource.tabs.fonts',
      count: withDefaultTypography(typographies).length,
    },
  ] as const;
  return (
    <div className="resources">
      <SideTabs
        items={kinds.map(({ key, Icon, label, count }) => ({
          key,
          label: (
            <>
              <Icon size={14} />
              {t(label)} ({count})
            </>
          ),
        }))}
        active={kind}
        onChange={setKind}
      />
      {/* What is selected in one project is nothing in another. */}
      {kind === 'image' ? (
        <ImagePages
          key={projectDir}
          count={imageCount}
          tab={imageTab}
          onTab={setImageTab}
          search={search}
        />
      ) : (
        <FontPages key={projectDir} tab={fontTab} onTab={setFontTab} search={search} />
      )}
    </div>
  );
}

interface PagesProps<Tab> {
  readonly tab: Tab;
  readonly onTab: (tab: Tab) => void;
  readonly search: FilesSearch;
}

type ImageTab = 'import' | 'storage';

function ImagePages({
  count,
  tab,
  onTab,
  search,
}: PagesProps<ImageTab> & { readonly count: number }) {
  const t = useTexts();
  const [folder, setFolder] = useState('');
  return (
    <section className="resource-page">
      <TabStrip
        items={[
          { key: 'import', label: t('resource.image.importTabLabel', { count }) },
          { key: 'storage', label: t('resource.image.storageTabLabel') },
        ]}
        active={tab}
        onChange={onTab}
      />
      {tab === 'import' ? (
        <ImageFiles view={{ ...search, folder, onOpenFolder: setFolder }} />
      ) : (
        <ImageStorageOverview />
      )}
    </section>
  );
}

type FontTab = 'style' | 'imported' | 'storage' | 'subset';

function FontPages({ tab, onTab, search }: PagesProps<FontTab>) {
  const t = useTexts();
  const typographies = withDefaultTypography(useDesign(({ kzProject }) => kzProject?.typographies));
  const request = useDesign((state) => state.focusTypographyRequest);
  const fontCount = useResourceCount('font');
  const counts = {
    style: typographies.length,
    imported: fontCount,
    storage: countVectorVariants(typographies),
    subset: 0,
  };
  return (
    <section className="resource-page">
      <TabStrip
        items={(['style', 'imported', 'storage', 'subset'] as const).map((key) => ({
          key,
          label: t(`properties.typography.${key}TabLabel`, { count: counts[key] }),
        }))}
        active={tab}
        onChange={onTab}
      />
      {tab === 'style' && <TypographyPanel focusRequest={request} />}
      {tab === 'imported' && <FontFiles view={{ ...search, folder: '' }} />}
      {tab === 'storage' && <FontStorageOverview />}
      {tab === 'subset' && <FontSubsetPanel />}
    </section>
  );
}
