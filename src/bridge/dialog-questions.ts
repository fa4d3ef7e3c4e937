// The host asks these; the page draws them.

export interface FileFilter {
  readonly name: string;
  /** Without the dot; `*` stands for every file. */
  readonly extensions: readonly string[];
}

export interface PickFolderOptions {
  readonly title?: string;
  /** Where the dialog starts: a folder, a file in it, or a bare file name to propose. */
  readonly defaultPath?: string;
}

export interface SaveFileOptions extends PickFolderOptions {
  readonly filters?: readonly FileFilter[];
}

export interface OpenFileOptions extends SaveFileOptions {
  readonly multiple?: boolean;
}

export interface AskOptions {
  readonly title: string;
  readonly message: string;
  /** Smaller text below the message; may have several lines. */
  readonly detail?: string;
  readonly buttons: readonly string[];
  /** Index of the button that Enter presses. */
  readonly defaultButton: number;
  /** Index of the button that stands for closing the box; -1 when that is an answer of its own. */
  readonly cancelButton: number;
}

/** One question on its way to the page, with the id that its answer names. */
export type DialogQuestion = { readonly id: string } & (
  | { readonly kind: 'open-file'; readonly options: OpenFileOptions }
  | { readonly kind: 'save-file'; readonly options: SaveFileOptions }
  | { readonly kind: 'pick-folder'; readonly options: PickFolderOptions }
  | { readonly kind: 'ask'; readonly options: AskOptions }
);

/** Chosen paths or the clicked button; null when the dialog was closed. */
export type DialogAnswer = readonly string[] | number | null;
