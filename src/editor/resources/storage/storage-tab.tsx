/*
 * Edits the project's list of storage media in a table, one row for each medium. The list is read
 * from the design state, and every change, be it an edit, an addition or a removal, builds a whole
 * new list and hands it to design.updateStorageMedia. Issues are worked out anew from the list at
 * each render and shown at the fields they concern; they don't keep a value from being stored.
 */
import { Plus, Trash2 } from 'lucide-react';
import {
  newStorageMedium,
  storageFullPath,
  storageMediaIssues,
} from '../../../model/resources/storage-media.ts';
import type { StorageMedium } from '../../../model/resources/storage-medium.ts';
import { DataTable } from '../../controls/data-table.tsx';
import { EmptyState } from '../../controls/empty-state.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useColumnWidths } from '../../controls/use-column-widths.ts';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { useStorageMedia } from './storage-selects.tsx';
import '../resources.css';

/** The drives of the product on which images and fonts can lie. */
export function StorageTab() {
  const t = useTexts();
  // Asked separately, because useStorageMedia returns an empty list both without a project and for
  // a project without media, and the two need different messages.
  const hasProject = useDesign((state) => state.kzProject !== null);
  return hasProject ? <StorageMediaTable /> : <EmptyState text={t('systemSettings.noProject')} />;
}

const leastColumnWidth = 60;

/**
 * Rendered only with an open project, so an empty list here means that no medium has been added
 * yet.
 */
function StorageMediaTable() {
  const t = useTexts();
  const media = useStorageMedia();
  const widths = useColumnWidths(leastColumnWidth);
  const issues = storageMediaIssues(media);
  // Finds the medium by object identity, so it must be the very object from the current list; a
  // copy would match nothing and the edit would be lost. The other media keep their objects and
  // their order.
  const change = (medium: StorageMedium, patch: Partial<StorageMedium>) =>
    design.updateStorageMedia(
      media.map((other) => (other === medium ? { ...medium, ...patch } : other)),
    );
  // Returns the cells in the order of the columns below: name, letter, root directory, remove
  // button. Moving one means moving the other.
  const cellsOf = (medium: StorageMedium) => {
    const { id } = medium;
    // One medium can have several issues. 'name-empty' marks the name field and any other code
    // marks the letter field, while the messages for all of them stand below the name. With
    // 'name-empty' alone, the letter field stays unmarked.
    const codes = issues.filter((issue) => issue.id === id).map(({ code }) => code);
    return [
      <div className="medium-name">
        <MediumField
          label={t('systemSettings.storage.name')}
          value={medium.name}
          isInvalid={codes.includes('name-empty')}
          onCommit={(name) => change(medium, { name })}
        />
        {codes.map((code) => (
          <small key={code} className="error">
            {t(`systemSettings.storage.issue.${code}`)}
          </small>
        ))}
      </div>,
      <MediumField
        label={t('systemSettings.storage.letter')}
        value={medium.letter}
        maxLength={1}
        className="drive-letter"
        isInvalid={codes.some((code) => code !== 'name-empty')}
        onCommit={(letter) => change(medium, { letter })}
      />,
      <MediumField
        label={t('systemSettings.storage.rootDir')}
        value={medium.rootDir}
        className="mono"
        placeholder={t('systemSettings.storage.rootDirPlaceholder')}
        title={storageFullPath(medium, 'example.bin')}
        onCommit={(rootDir) => change(medium, { rootDir })}
      />,
      <IconButton
        label={t('systemSettings.storage.remove')}
        className="small danger"
        onClick={() => design.updateStorageMedia(media.filter((other) => other !== medium))}
      >
        <Trash2 size={14} />
      </IconButton>,
    ];
  };
  return (
    <section className="storage-media">
      <div className="storage-media-header">
        <h3>{t('systemSettings.storage.title', { count: media.length })}</h3>
        <button
          type="button"
          className="btn small"
          onClick={() => design.updateStorageMedia([...media, newStorageMedium(media)])}
        >
          <Plus size={14} />
          {t('systemSettings.storage.add')}
        </button>
      </div>
      <p className="hint">{t('systemSettings.storage.desc')}</p>
      <p className="hint">{t('systemSettings.storage.firmwareNote')}</p>
      <DataTable
        label={t('properties.tabStorage')}
        columns={[
          {
            key: 'name',
            width: '32fr',
            isResizable: true,
            header: t('systemSettings.storage.name'),
          },
          {
            key: 'letter',
            width: 70,
            isResizable: true,
            header: t('systemSettings.storage.letter'),
          },
          {
            key: 'rootDir',
            width: '60fr',
            isResizable: true,
            isFilling: true,
            header: t('systemSettings.storage.rootDir'),
          },
          { key: 'remove', width: 32 },
        ]}
        widths={widths}
        search=""
        rowCount={media.length}
        hasTallRows
        rowAt={(index) => {
          // An index outside the list gives undefined instead of a row. The id serves as key, so a
          // row stays the same one while its name or letter is edited.
          const medium = media[index];
          return medium && { key: medium.id, cells: cellsOf(medium) };
        }}
        emptyText={t('systemSettings.storage.empty')}
      />
    </section>
  );
}

interface MediumFieldProps {
  readonly label: string;
  readonly value: string;
  /**
   * Receives the text even when isInvalid is set, since that flag only marks the field.
   */
  readonly onCommit: (text: string) => void;
  readonly isInvalid?: boolean;
  readonly className?: string;
  readonly placeholder?: string;
  readonly title?: string;
  readonly maxLength?: number;
}

/** Whatever is typed is stored; what is wrong with it stands below. */
function MediumField({ label, value, onCommit, isInvalid, ...input }: MediumFieldProps) {
  // Supplies the input's editing props from the stored value and the commit callback. They are
  // spread after the other props and so win over any of the same name.
  const editing = useCommitOnBlur(value, onCommit);
  return <Input {...input} {...editing} aria-label={label} aria-invalid={isInvalid} />;
}
