/** "1:1", drawn like the icons beside it. */
export function ActualSizeIcon({ size }: { readonly size: number }) {
  return (
    <svg
      aria-hidden
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      <path d="M3 8l3-2v12M17 8l3-2v12M12 9.5v.01M12 15.5v.01" />
    </svg>
  );
}
