import type { ReactNode } from 'react';

export interface ToolButtonProps {
  readonly label: string;
  readonly icon: ReactNode;
  readonly disabled?: boolean;
  readonly onClick: () => void;
}

/**
 * Where the panel is narrow, its icon is all that shows. It keeps the focus when its work leaves it
 * nothing more to do.
 */
export function ToolButton({ label, icon, disabled = false, onClick }: ToolButtonProps) {
  return (
    <button
      type="button"
      className="btn ghost tool-button"
      title={label}
      aria-label={label}
      aria-disabled={disabled}
      onClick={() => !disabled && onClick()}
    >
      {icon}
      <span>{label}</span>
    </button>
  );
}
