/*
 * Renders a pair of icon buttons and passes each click on to the caller. Which groups are open is
 * not known here, so both buttons stay usable even when one of them would change nothing.
 */
import { ChevronsDownUp, ChevronsUpDown } from 'lucide-react';
import { IconButton } from './icon-button.tsx';

export interface FoldAllButtonsProps {
  readonly expandLabel: string;
  readonly collapseLabel: string;
  readonly onExpand: () => void;
  readonly onCollapse: () => void;
  /** Beside fields of full height. */
  readonly isLarge?: boolean;
}

/** Open and close all groups of a list at once. */
export function FoldAllButtons({
  expandLabel,
  collapseLabel,
  onExpand,
  onCollapse,
  isLarge = false,
}: FoldAllButtonsProps) {
  // Class and icon size depend on the same flag and belong together: `small` goes with 14, no
  // class with 16.
  const className = isLarge ? '' : 'small';
  const iconSize = isLarge ? 16 : 14;
  return (
    <>
      <IconButton label={expandLabel} className={className} onClick={onExpand}>
        <ChevronsUpDown size={iconSize} />
      </IconButton>
      <IconButton label={collapseLabel} className={className} onClick={onCollapse}>
        <ChevronsDownUp size={iconSize} />
      </IconButton>
    </>
  );
}
