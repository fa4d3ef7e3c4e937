import { Monitor } from 'lucide-react';
import { useEffect, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import { toggled } from '../../base/lists.ts';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { FoldAllButtons } from '../controls/fold-all-buttons.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { TabStrip } from '../controls/tab-strip.tsx';
import { useTexts } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';
import { findBoards } from './device-template.ts';
import { DeviceTemplateTable } from './device-template-table.tsx';
import { simulatorDevice } from './new-project-form.ts';
import { TemplateOption } from './template-option.tsx';
import { TemplatePicture } from './template-picture.tsx';
import './device-template-step.css';

export interface DeviceTemplateStepProps {
  readonly value: string;
  readonly lvglVersion: string;
  /** Without an entry it is the simulator. */
  readonly onChange: (id: string, entry?: BoardTemplateEntry) => void;
}

const categories = { simulator: SimulatorDevices, kz54Boards: Boards } as const;

type Category = keyof typeof categories;

/** The simulator alone, or one of the boards that firmware can be made for. */
export function DeviceTemplateStep(props: DeviceTemplateStepProps) {
  const t = useTexts();
  const [category, setCategory] = useState<Category>(
    props.value === simulatorDevice ? 'simulator' : 'kz54Boards',
  );
  const Devices = categories[category];
  return (
    <>
      <h3>{t('wizard.deviceTemplate.description')}</h3>
      <TabStrip
        items={(Object.keys(categories) as Category[]).map((key) => ({
          key,
          label: t(`wizard.deviceTemplate.${key}`),
        }))}
        active={category}
        onChange={setCategory}
      />
      <Devices {...props} />
    </>
  );
}

/** Some of the displays that it can have. The last step asks for the size. */
const simulatorResolutions = [
  [480, 272],
  [480, 320],
  [296, 128],
  [392, 392],
  [320, 240],
  [800, 480],
  [720, 1280],
  [1280, 720],
  [1280, 800],
] as const;

function SimulatorDevices({ value, onChange }: DeviceTemplateStepProps) {
  const t = useTexts();
  const sizes = simulatorResolutions.map(([width, height]) => `(${width}, ${height})`).join(' , ');
  return (
    <div className="template-cards">
      <TemplateOption
        isChosen={value === simulatorDevice}
        onChoose={() => onChange(simulatorDevice)}
      >
        <TemplatePicture icon={<Monitor size={28} strokeWidth={1.5} />} />
        <strong>{t('wizard.deviceTemplate.simulator')}</strong>
        <span className="muted">{`${t('wizard.deviceTemplate.resolution')}: ${sizes}`}</span>
      </TemplateOption>
    </div>
  );
}

function Boards({ value, lvglVersion, onChange }: DeviceTemplateStepProps) {
  const t = useTexts();
  const { boards, notice } = useBoards(lvglVersion);
  const [search, setSearch] = useState('');
  const [collapsed, setCollapsed] = useState<ReadonlySet<string>>(new Set());
  const groups = findBoards(boards, search);
  const toggle = (series: string) => setCollapsed(toggled(collapsed, series));
  return (
    <>
      <div className="board-search">
        <SearchField
          label={t('wizard.deviceTemplate.searchPlaceholder')}
          value={search}
          onChange={setSearch}
        />
        <FoldAllButtons
          expandLabel={t('wizard.deviceTemplate.expandAll')}
          collapseLabel={t('wizard.deviceTemplate.collapseAll')}
          onExpand={() => setCollapsed(new Set())}
          onCollapse={() => setCollapsed(new Set(groups.map(({ name }) => name)))}
          isLarge
        />
      </div>
      {(notice ?? groups.length === 0) ? (
        <p className="muted">{notice ?? t('wizard.deviceTemplate.noDevices')}</p>
      ) : (
        <>
          <DeviceTemplateTable
            groups={groups}
            value={value}
            // What a search finds is there to be seen.
            collapsedSeries={search.trim() ? new Set() : collapsed}
            onToggleSeries={toggle}
            onSelect={(board) => onChange(board.id, board)}
          />
          <p className="muted">{t('wizard.deviceTemplate.moreSeriesTesting')}</p>
        </>
      )}
    </>
  );
}

/** The boards for exactly this LVGL version, or what stands in their place. */
function useBoards(lvglVersion: string) {
  const t = useTexts();
  const [boards, setBoards] = useState<readonly BoardTemplateEntry[]>();
  const [error, setError] = useState<string>();
  useEffect(() => {
    let isShown = true;
    loadBoards(lvglVersion).then(
      (list) => isShown && setBoards(list),
      (reason: unknown) => isShown && setError(errorText(reason)),
    );
    return () => {
      isShown = false;
    };
  }, [lvglVersion]);
  const failure = error === undefined ? undefined : error || t('wizard.deviceTemplate.loadFailed');
  return {
    boards: boards ?? [],
    notice: failure ?? (boards ? undefined : t('wizard.deviceTemplate.loading')),
  };
}

async function loadBoards(lvglVersion: string): Promise<readonly BoardTemplateEntry[]> {
  const answer = await host().deviceTemplateList({ lvglVersion });
  if (!answer.success) throw new Error(answer.error);
  return answer.templates;
}
