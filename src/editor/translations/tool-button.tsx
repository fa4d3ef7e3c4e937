import type { ReactNode } from 'react';

export interface ToolButtonProps {
  readonly label: string;
  readonly icon: ReactNode;
  readonly disabled?: boolean;
  readonly onClick: () => void;
}

/** Where the panel is narrow, its icon is all that shows. */
export function ToolButton({ label, icon, ...button }: ToolButtonProps) {
  return (
    <button
      type="button"
      className="btn ghost tool-button"
      title={label}
      aria-label={label}
      {...button}
    >
      {icon}
      <span>{label}</span>
    </button>
  );
}
