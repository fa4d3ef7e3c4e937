import { type ComponentProps, useRef } from 'react';
import { useOneTabStop } from './use-one-tab-stop.ts';

/** Buttons beside or below each other, with one of them for Tab and the others for the arrow keys. */
export function Toolbar(props: Omit<ComponentProps<'div'>, 'ref' | 'role'>) {
  const box = useRef<HTMLDivElement>(null);
  return <div {...props} ref={box} role="toolbar" {...useOneTabStop(box)} />;
}
