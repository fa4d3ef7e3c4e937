import './tree-branches.css';

export interface TreeBranchesProps {
  /** For each level above a row: whether that branch goes on below. */
  readonly branches: readonly boolean[];
}

/** The lines that lead to a row of a tree. */
export function TreeBranches({ branches }: TreeBranchesProps) {
  return branches.map((goesOn, level) => (
    <span
      key={level}
      className={`tree-branch ${level === branches.length - 1 ? 'last' : ''}`}
      data-goes-on={goesOn || undefined}
    />
  ));
}
