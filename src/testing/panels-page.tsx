/*
 * Mounts a row of buttons and two guarded panels, all on the one shared design store. The project
 * must be in the store before the render, since a button's click selects a widget there by id.
 * That selection makes the first panel render anew, with the id or with an error, while the second
 * panel doesn't depend on it.
 */
import { createRoot } from 'react-dom/client';
import { PanelGuard } from '../editor/controls/panel-guard.tsx';
import { changeUiLanguage } from '../editor/i18n/texts.ts';
import { design } from '../editor/state/design-store.ts';
import { useDesign } from '../editor/state/use-design.ts';
import { aProject, aScreen, aWidget } from './records.ts';

/** Runs in the browser: a panel that trips over one of two widgets, and one with a field. */
export function showPanels(): void {
  changeUiLanguage('en-US');
  const widgets = ['sound', 'odd'].map((id) => aWidget('lv_btn', { id }));
  design.createProject(aProject({ screens: [aScreen({ widgets })] }), '/demo/demo.kzlvgl');
  createRoot(document.body.appendChild(document.createElement('main'))).render(
    <>
      <nav>
        {widgets.map(({ id }) => (
          <button key={id} onClick={() => design.selectWidget(id)}>
            {id}
          </button>
        ))}
      </nav>
      <PanelGuard>
        <TrippingPanel />
      </PanelGuard>
      <PanelGuard>
        <input />
      </PanelGuard>
    </>,
  );
}

function TrippingPanel() {
  const id = useDesign((state) => state.selectedId);
  // Thrown while rendering, because React hands an error boundary nothing that an event handler
  // throws.
  if (id === 'odd') throw new Error('odd');
  return <p>selected: {id}</p>;
}
