import type { UnknownRecord } from '../../base/is-record.ts';
import type { ProjectDocument } from './project-document.ts';
import { isFilledText, keepRecords, withFields } from './repair-fields.ts';
import { type RepairKind, RepairLog } from './repair-log.ts';

export interface RepairOptions {
  /** An ISO time for missing times; otherwise the current time. */
  readonly now?: string;
  /** The name of a project that has none. */
  readonly fallbackName?: string;
}

/** What the repairs of one document share: their log and the ids and names they make up. */
export class RepairRun {
  readonly log = new RepairLog();
  readonly options: RepairOptions;
  readonly #document: UnknownRecord;
  #taken?: TakenNames;
  #lastNumber = 0;

  constructor(document: UnknownRecord, options: RepairOptions) {
    this.#document = document;
    this.options = options;
  }

  /** Puts a repaired value into its field and counts the repair if there was one. */
  setField(
    project: UnknownRecord,
    field: keyof ProjectDocument,
    value: unknown,
    kind: RepairKind,
  ): UnknownRecord {
    if (value === project[field]) return project;
    this.log.add(kind);
    return withFields(project, { [field]: value });
  }

  /** All made-up ids and names count on together. */
  nextNumber(): number {
    this.#lastNumber += 1;
    return this.#lastNumber;
  }

  makeFixId(taken: Set<string>, base: string): string {
    let id: string;
    do id = `${base}_fix${this.nextNumber()}`;
    while (taken.has(id));
    taken.add(id);
    return id;
  }

  /** The widgets' ids and names, collected when first asked for: a sound document never asks. */
  get taken(): TakenNames {
    this.#taken ??= collectTakenNames(this.#document);
    return this.#taken;
  }
}

interface TakenNames {
  readonly ids: Set<string>;
  readonly varNames: Set<string>;
}

function collectTakenNames({ screens, components }: UnknownRecord): TakenNames {
  const taken: TakenNames = { ids: new Set(), varNames: new Set() };
  const collect = (widgets: unknown) => {
    for (const { id, varName, children } of keepRecords(widgets)) {
      if (isFilledText(id)) taken.ids.add(id);
      if (isFilledText(varName)) taken.varNames.add(varName);
      collect(children);
    }
  };
  for (const { widgets } of [...keepRecords(screens), ...keepRecords(components)]) collect(widgets);
  return taken;
}

export function toNameCharacters(text: string): string {
  return text.replace(/[^A-Za-z0-9_]/g, '_');
}
