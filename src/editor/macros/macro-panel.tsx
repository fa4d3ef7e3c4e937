/*
 * Shows the macros in a system and a user tab and the resource aliases in a third, with one search
 * for all of them. The aliases are collected from the typographies and image settings and then
 * help to build the macro rows. Both lists pass through the search before they are split among the
 * tabs. Edits in the macro tables go to the stores, and the rows are built anew from what comes
 * back.
 */
import { Plus } from 'lucide-react';
import { useMemo, useState } from 'react';
import { buildMacroRows, findAliases, findMacroRows } from '../../model/macros/macro-rows.ts';
import { collectAliases } from '../../model/macros/resource-aliases.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { SideTabs } from '../controls/side-tabs.tsx';
import { useColumnWidths } from '../controls/use-column-widths.ts';
import { useNewRowFocus } from '../controls/use-new-row-focus.ts';
import { useTexts } from '../i18n/texts.ts';
import { useImageSettings } from '../preview/images/use-preview-images.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { MacroAliasTables } from './macro-alias-tables.tsx';
import { MacroTable } from './macro-table.tsx';
import './macros.css';

const macroColumnMinWidth = 60;

/**
 * Its keys are also the names of the tabs, so a new tab starts with an entry here.
 */
const hints = {
  system: 'macroPanel.descSystem',
  user: 'macroPanel.descUser',
  alias: 'macroPanel.aliasHint',
} as const;

type MacroTab = keyof typeof hints;

/** The C macros of the project, and the names by which custom code can rely on its resources. */
export function MacroPanel() {
  const t = useTexts();
  const hasProject = useDesign((state) => state.kzProject !== null);
  return hasProject ? <Macros /> : <EmptyState text={t('macroPanel.noProject')} />;
}

function Macros() {
  const t = useTexts();
  const macros = useDesign(({ kzProject }) => kzProject?.macros);
  const typographies = useDesign(({ kzProject }) => kzProject?.typographies);
  // They name their macros in a file of their own, which may not have been read yet.
  const images = useDesign(({ kzProject }) => kzProject?.assets.images);
  useImageSettings(images ?? []);
  const imageSettings = useDesign((state) => state.imageSettingsMap);
  const [tab, setTab] = useState<MacroTab>('system');
  const [search, setSearch] = useState('');
  const [newName, setNewName] = useState<string>();
  const newRowFocus = useNewRowFocus();
  // Shared by the system and user tables. The key on MacroTable mounts it anew when the tab
  // changes, so widths held inside would be lost.
  const macroWidths = useColumnWidths(macroColumnMinWidth);
  const aliasWidths = useColumnWidths(macroColumnMinWidth);

  // The full lists are built without the search, so typing in the search field filters them but
  // does not rebuild them.
  const allAliases = useMemo(
    () => collectAliases(typographies, imageSettings),
    [typographies, imageSettings],
  );
  const allRows = useMemo(() => {
    const texts = {
      comma: t('common.comma'),
      font: t('macroPanel.resource.font'),
      image: t('macroPanel.resource.image'),
    };
    return buildMacroRows(macros ?? [], imageSettings, allAliases, texts);
  }, [macros, imageSettings, allAliases, t]);
  const rows = findMacroRows(allRows, search);
  const aliases = findAliases(allAliases, search);
  // Split after the search, so the tab labels count the matches, also on the tabs that are not
  // open.
  const found = {
    system: rows.filter(({ kind }) => kind === 'system'),
    user: rows.filter(({ kind }) => kind === 'user'),
    alias: aliases,
  };
  const add = () => {
    // A search left in place could hide the new row, whose name the user has not chosen yet.
    setSearch('');
    // The table passes this request on to the name field of the row called newName, which is set
    // from the answer of addUserMacro.
    newRowFocus.request();
    setNewName(design.addUserMacro());
  };
  return (
    <div className="macros">
      <SideTabs
        items={(['system', 'user', 'alias'] as const).map((key) => ({
          key,
          label: t(`macroPanel.tab.${key}`, { count: found[key].length }),
        }))}
        active={tab}
        onChange={setTab}
      />
      <div className="macro-page">
        <div className="macro-header">
          <p className="hint">{t(hints[tab])}</p>
          {tab === 'user' && (
            <button type="button" className="btn" onClick={add}>
              <Plus size={14} />
              {t('macroPanel.addMacro')}
            </button>
          )}
          <SearchField
            label={t('macroPanel.searchPlaceholder')}
            value={search}
            onChange={setSearch}
          />
        </div>
        {tab === 'alias' ? (
          <MacroAliasTables aliases={aliases} widths={aliasWidths} search={search} />
        ) : (
          <MacroTable
            key={tab}
            kind={tab}
            rows={found[tab]}
            widths={macroWidths}
            search={search}
            newName={newName}
            newRowFocus={newRowFocus}
          />
        )}
      </div>
    </div>
  );
}
