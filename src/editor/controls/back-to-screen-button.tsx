import { ArrowLeft } from 'lucide-react';
import { flushSync } from 'react-dom';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';

/** Ends the editing of a component. */
export function BackToScreenButton({ className = '' }: { readonly className?: string }) {
  const t = useTexts();
  const label = t('component.backToScreen');
  return (
    <button type="button" className={`btn ${className}`} title={label} onClick={backToScreen}>
      <ArrowLeft size={14} />
      {label}
    </button>
  );
}

/** The button goes with the component. The keyboard goes on among the widgets of the screen. */
function backToScreen(): void {
  flushSync(design.closeComponent);
  document.querySelector<HTMLElement>('[role=tree]')?.focus();
}
