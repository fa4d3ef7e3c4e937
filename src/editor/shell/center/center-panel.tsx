import { DesignCanvas } from '../../canvas/design-canvas.tsx';
import { TabStrip } from '../../controls/tab-strip.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { CanvasToolbar } from './canvas-toolbar.tsx';
import './center-panel.css';

/** The design, with its tools beside it. */
export function CenterPanel() {
  const t = useTexts();
  return (
    <main className="center-panel">
      <CanvasToolbar />
      <section>
        <TabStrip
          items={[{ key: 'canvas', label: t('canvas.title') }]}
          active="canvas"
          onChange={design.setActiveCenterTab}
        />
        <div className="panel-body">
          <DesignCanvas />
        </div>
      </section>
    </main>
  );
}
