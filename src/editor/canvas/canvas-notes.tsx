import { Plus } from 'lucide-react';
import { BackToScreenButton } from '../controls/back-to-screen-button.tsx';
import { EmptyState } from '../controls/empty-state.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { activeDocumentName } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { useDisplaySize } from './use-display-size.ts';

/** Where the pointer is, and how large the display. */
export function CanvasReadouts() {
  const { x, y } = useLiveCanvas((live) => live.pointer);
  const { w, h } = useDisplaySize();
  return (
    <>
      <span className="canvas-readout top">{`[${x},${y}]`}</span>
      <span className="canvas-readout bottom">{`${w}×${h}px`}</span>
    </>
  );
}

/** Tells that a component is being edited, and leads back. */
export function ComponentBanner() {
  const t = useTexts();
  const name = useDesign(activeDocumentName);
  return (
    <div className="component-banner">
      <strong className="cut">{t('component.canvasBanner', { name })}</strong>
      <span className="component-banner-hint">{t('component.canvasBannerHint')}</span>
      <BackToScreenButton className="small" />
    </div>
  );
}

/** Takes the place of the screen while the user looks for components and there are none. */
export function NoComponents() {
  const t = useTexts();
  return (
    <div className="no-components">
      <EmptyState text={t('component.emptyCanvas')}>
        <button
          type="button"
          className="btn primary"
          onClick={() => design.addComponent({ openForEdit: true })}
        >
          <Plus size={14} />
          {t('component.add')}
        </button>
      </EmptyState>
    </div>
  );
}
