import { designStore } from '../editor/state/design-store.ts';
import { renderScreen } from '../editor/structure/thumbnails/render-screen.tsx';
import type { ProjectDocument } from '../model/project/project-document.ts';

/** Runs in the browser: shows the first screen of a project as the design canvas does. */
export async function showDesign(kzProject: ProjectDocument): Promise<void> {
  designStore.run((state) => ({ ...state, kzProject }));
  const { width: w, height: h } = kzProject.display;
  const { node } = await renderScreen(kzProject.screens[0]?.widgets ?? [], {}, { w, h });
  document.body.replaceChildren(node);
}
