import { prefetchImages } from '../editor/preview/images/use-preview-images.ts';
import { designStore } from '../editor/state/design-store.ts';
import { renderScreen } from '../editor/structure/thumbnails/render-screen.tsx';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Screen } from '../model/project/screen.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import type { SampleView } from './widget-samples.ts';

export interface ShownDesign {
  readonly project: ProjectDocument;
  readonly screen: Screen;
  /** The views of widgets that aren't shown by default, by id. */
  readonly views: Readonly<Record<string, SampleView>>;
  /** Data URLs, by their path in the project. */
  readonly images: Readonly<Record<string, string>>;
}

/** Runs in the browser: shows a screen as the design canvas does. */
export async function showDesign({ project, screen, views, images }: ShownDesign): Promise<void> {
  answerFor(images);
  const projectFilePath = `${projectDir}/demo.kzlvgl`;
  designStore.run((design) => ({ ...design, kzProject: project, projectFilePath }));
  await prefetchImages(Object.keys(images));
  document.body.replaceChildren();
  const { width: w, height: h } = project.display;
  // Loads the fonts, too: on a busy machine they would come after the pictures.
  await renderScreen(screen.widgets, {}, { w, h });
  const viewOf = ({ id }: WidgetNode) => JSON.stringify(views[id] ?? {});
  for (const view of new Set(screen.widgets.map(viewOf))) {
    const widgets = screen.widgets.filter((widget) => viewOf(widget) === view);
    const { state = 'default', part = 'main', page = 0 }: SampleView = JSON.parse(view);
    const activeSlots = { [selectedId]: page };
    designStore.run((design) => ({
      ...design,
      activeSlots,
      selectedId,
      previewStyleState: state,
      previewStylePart: part,
    }));
    // Only the selected widget is shown in a state. Each picture has it, so all of them are.
    const pictures = widgets.map((widget) =>
      renderScreen([{ ...widget, id: selectedId }], activeSlots, { w, h }, true),
    );
    for (const { node } of await Promise.all(pictures)) document.body.append(node);
  }
}

const selectedId = 'selected';
const projectDir = '/project';

/** A host that knows nothing but images and fonts. */
function answerFor(images: ShownDesign['images']): void {
  const answers: Record<string, unknown> = {
    imageGetThumbnail: async (path: string) =>
      images[path.replace(`${projectDir}/assets/images/`, '')],
    // Both come from outside the page.
    fontGetMetrics: Reflect.get(globalThis, 'fontGetMetrics'),
    fontGetDataUrl: Reflect.get(globalThis, 'fontGetDataUrl'),
  };
  const get = (_: object, name: string) => answers[name] ?? (async () => null);
  Object.assign(globalThis, { api: new Proxy({}, { get }) });
}
