/*
 * Shows the project's translations, either by key or by the widgets that use them, once a project
 * is open and its use of several languages is switched on. The panel holds the view, search,
 * selection and open dialogs; the texts, the open translation editors and requests to show a key
 * live in the design store. Project data is turned into entries, usages and bindings, then
 * searched, then passed to the table in view. Changes go to the store and return as a new project,
 * so a rename must also be carried over to the keys held here.
 */
import { Languages } from 'lucide-react';
import { useDeferredValue, useEffect, useMemo, useState } from 'react';
import type { ResourceUsageEntry } from '../../model/resources/resource-usage-entry.ts';
import { readI18n } from '../../model/texts/languages.ts';
import { collectTextBindings, collectTextKeyUsage } from '../../model/texts/text-bindings.ts';
import { findEntries, findTextBindings } from '../../model/texts/translation-search.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { EmptyState } from '../controls/empty-state.tsx';
import { UsageList } from '../controls/usage-list.tsx';
import { useNewRowFocus } from '../controls/use-new-row-focus.ts';
import { useTexts } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { ManageLanguagesDialog } from './manage-languages-dialog.tsx';
import { TextBindingTable } from './text-binding-table.tsx';
import { TranslationKeyTable } from './translation-key-table.tsx';
import { TranslationToolbar, type TranslationView } from './translation-toolbar.tsx';
import { TranslationValueEditor } from './translation-value-editor.tsx';
import './translations.css';

/** The texts of the product in all its languages, and where the design shows them. */
export function TranslationPanel() {
  const t = useTexts();
  const hasProject = useDesign((state) => state.kzProject !== null);
  // A project without settings counts as switched off, since only true switches it on.
  const isOn = useDesign(({ kzProject }) => kzProject?.settings?.useMultiLanguage === true);
  if (!hasProject) return <EmptyState text={t('i18nPanel.noProject')} />;
  // As a component of its own, it has its state only while it is shown: switching the languages
  // off and on again starts with a fresh search and selection.
  if (isOn) return <Translations />;
  return (
    <EmptyState icon={<Languages size={24} />} text={t('i18nPanel.disabledHint')}>
      <button type="button" className="btn" onClick={() => design.setUseMultiLanguage(true)}>
        {t('i18nPanel.enable')}
      </button>
    </EmptyState>
  );
}

/**
 * How long a requested key stays highlighted, in milliseconds.
 */
const highlightMs = 1800;

function Translations() {
  const t = useTexts();
  const project = useDesign((state) => state.kzProject);
  const [view, setView] = useState<TranslationView>('byKey');
  const [search, setSearch] = useState(everything);
  const [selectedKeys, setSelectedKeys] = useState<ReadonlySet<string>>(new Set());
  // The key whose usages are shown; undefined means that their window is closed.
  const [usedKey, setUsedKey] = useState<string>();
  const drafts = useDesign((state) => state.translationDrafts);
  const [isManaging, setIsManaging] = useState(false);
  const [isRemoving, setIsRemoving] = useState(false);
  const newRowFocus = useNewRowFocus();
  // The callback runs while this component renders, so it may do no more than set state here. It
  // returns to the key view and clears the search, either of which could otherwise hide the
  // requested row.
  const highlightedKey = useHighlightedKey(() => {
    setView('byKey');
    setSearch(everything);
  });

  // Taken from the current project and not the deferred one below, so that edited texts show at
  // once. Usages and bindings may lag behind it for a moment.
  const i18n = useMemo(() => readI18n(project), [project]);
  // Whoever drags a widget need not wait for this panel.
  const shown = useDeferredValue(project);
  // Collected only for the view that shows them; by key the list is empty, and so are the rows
  // made from it.
  const bindings = useMemo(
    () => (view === 'byWidget' ? collectTextBindings(shown) : []),
    [view, shown],
  );
  const usage = useMemo(() => collectTextKeyUsage(shown), [shown]);
  const entries = useMemo(() => findEntries(i18n, search), [i18n, search]);
  const rows = useMemo(() => findTextBindings(bindings, i18n, search), [bindings, i18n, search]);

  const addKey = () => {
    // Asked for before the entry is added, so that the request is already waiting when the new row
    // is drawn.
    newRowFocus.request();
    design.addNextTranslationKey();
  };
  // Renames in the store first, then lets the selection and the usage window follow. Both hold
  // keys as plain text and would otherwise point to a key that is gone.
  const renameKey = (key: string, newKey: string) => {
    design.renameTranslationEntry(key, newKey);
    // Another entry may have the new key.
    if (hasKey(key)) return;
    // With a and b selected, renaming a to c leaves c and b selected.
    const follow = (other: string) => (other === key ? newKey : other);
    setSelectedKeys((keys) => new Set([...keys].map(follow)));
    // Undefined stays undefined, so a rename doesn't open the usage window.
    setUsedKey((used) => used && follow(used));
  };
  // Takes the answer of the dialog. A no closes it and keeps the selection. After a yes the
  // selection is emptied, since its keys would otherwise still count as selected and keep the
  // toolbar's removal on offer.
  const removeSelected = (isConfirmed: boolean) => {
    setIsRemoving(false);
    if (!isConfirmed) return;
    design.removeTranslationEntries(selectedKeys);
    setSelectedKeys(new Set());
  };
  // The question about removing keys gives two numbers: with 3 keys selected, 2 of which have
  // usages, it passes 3 to the heading and 2 to the text below. There is one editor for each draft
  // in the store, so several can be open at once, whichever view is shown.
  return (
    <div className="translations">
      <TranslationToolbar
        i18n={i18n}
        view={view}
        onView={setView}
        search={search}
        onSearch={setSearch}
        onAddKey={addKey}
        hasSelection={selectedKeys.size > 0}
        onRemoveSelected={() => setIsRemoving(true)}
        onManageLanguages={() => setIsManaging(true)}
      />
      {view === 'byKey' ? (
        <TranslationKeyTable
          i18n={i18n}
          entries={entries}
          search={search.text}
          usage={usage}
          selectedKeys={selectedKeys}
          onSelect={setSelectedKeys}
          onAdd={addKey}
          onRename={renameKey}
          onEditText={design.openTranslation}
          onShowUsage={setUsedKey}
          highlightedKey={highlightedKey}
          newRowFocus={newRowFocus}
        />
      ) : (
        <TextBindingTable
          i18n={i18n}
          rows={rows}
          search={search.text}
          onEditText={design.openTranslation}
        />
      )}
      {isRemoving && (
        <ConfirmDialog
          heading={t('i18nPanel.removeKeysTitle', { number: selectedKeys.size })}
          subtext={t('i18nPanel.removeKeysConfirm', {
            used: [...selectedKeys].filter((key) => usage.has(key)).length,
          })}
          confirmLabel={t('common.delete')}
          isDestructive
          onAnswer={removeSelected}
        />
      )}
      <ManageLanguagesDialog open={isManaging} onClose={() => setIsManaging(false)} />
      {usedKey !== undefined && (
        <KeyUsageWindow
          textKey={usedKey}
          entries={usage.get(usedKey) ?? []}
          onClose={() => setUsedKey(undefined)}
        />
      )}
      {drafts.map((draft) => (
        <TranslationValueEditor key={draft.id} draft={draft} languages={i18n.languages} />
      ))}
    </div>
  );
}

/**
 * The search that the panel starts with and that a requested key brings back. It may stand below
 * its users because they read it only when they render, after the module has loaded.
 */
const everything = { text: '', isUntranslatedOnly: false };

/** The key that another panel has asked for, for a moment. */
function useHighlightedKey(onRequest: () => void): string | undefined {
  const request = useDesign((state) => state.focusTranslationKeyRequest);
  // Starts as null, so a request made before the panel was shown is handled on the first render.
  const [seen, setSeen] = useState<typeof request>(null);
  const [endedToken, setEndedToken] = useState<number>();
  // Compares the request objects, so asking again for the same key counts as new. Setting state
  // during the render makes React render again before anything is painted; seen has to be set
  // here, or the condition would hold each time and the renders would never end.
  if (request !== seen) {
    setSeen(request);
    onRequest();
  }
  const token = request?.token;
  // Depends on the token and not the key, so each new request gets its full time. The cleanup
  // stops the timer of the request before it, and that of the last one when the panel goes.
  useEffect(() => {
    if (token === undefined) return;
    const timer = setTimeout(() => setEndedToken(token), highlightMs);
    return () => clearTimeout(timer);
  }, [token]);
  // For a request with token 4, the key is returned until the timer stores 4 as ended; a later one
  // with token 5 differs from it and shows again. Without a request both sides are undefined, and
  // so is the result.
  return token === endedToken ? undefined : request?.key;
}

/**
 * Reads the store directly, because the project held by the running render is still the one from
 * before the rename. Without a project no key is found.
 */
function hasKey(key: string): boolean {
  const { entries = [] } = designStore.getState().kzProject?.i18n ?? {};
  return entries.some((entry) => entry.key === key);
}

interface KeyUsageWindowProps {
  readonly textKey: string;
  readonly entries: readonly ResourceUsageEntry[];
  readonly onClose: () => void;
}

/** The texts that show a key. */
function KeyUsageWindow({ textKey, entries, onClose }: KeyUsageWindowProps) {
  // The panel mounts this only while a key is chosen, so open is fixed and closing means
  // forgetting the key. A key without usages comes with an empty list, and the title then counts
  // 0.
  const t = useTexts();
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('i18nPanel.usageDialogTitle', { key: textKey, count: entries.length })}
      initialWidth={420}
      initialHeight={400}
      minWidth={340}
      minHeight={240}
    >
      <UsageList entries={entries} />
    </DialogWindow>
  );
}
