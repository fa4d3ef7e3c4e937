import type { ComponentProps } from 'react';

export interface IconButtonProps extends Omit<ComponentProps<'button'>, 'aria-label' | 'title'> {
  /** Tooltip and name. */
  readonly label: string;
}

/** A button that shows nothing but its icon, 16 px large. */
export function IconButton({ label, className = '', ...props }: IconButtonProps) {
  return (
    <button
      type="button"
      title={label}
      aria-label={label}
      {...props}
      className={`btn icon ghost ${className}`}
    />
  );
}
