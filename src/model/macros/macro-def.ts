/** A C macro of the project. */
export interface MacroDef {
  readonly name: string;
  readonly value: string;
  /** System macros are kept in step with the resources that lie at an address. */
  readonly kind: 'user' | 'system';
  readonly resource?: MacroResource;
}

export interface MacroResource {
  readonly type: 'image' | 'font';
  readonly ref: string;
  /** Absent: the base macro of the resource. */
  readonly variant?: string;
}
