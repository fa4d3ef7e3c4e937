import { createProject } from '../../editor/state/lifecycle.ts';
import { updateWidget } from '../../editor/state/editing.ts';
import { normalizeProject } from '../../model/project/normalize-project.ts';
import { anEditor } from '../an-editor.ts';
import { largeProject } from './large-project.ts';
import { ratio } from './ratio.ts';
import { startRatio } from './start-ratio.ts';

export interface Figure {
  readonly name: string;
  readonly goal: number;
  measure(): Promise<number>;
}

const project = largeProject();
const text = JSON.stringify(project);
const widgets = project.screens[0]?.widgets ?? [];
const lastId = widgets.at(-1)?.children.at(-1)?.id ?? '';
const editor = anEditor({ kzProject: project, widgets });

/** All about a project of 2,000 widgets, but the last. */
export const figures: readonly Figure[] = [
  {
    name: 'check a valid project / JSON.parse of its text',
    goal: 0.5,
    measure: () =>
      ratio(
        () => normalizeProject(project),
        () => JSON.parse(text),
      ),
  },
  {
    name: 'one edit with its undo step / structuredClone of the widgets',
    goal: 0.05,
    measure: () => {
      let x = 100;
      return ratio(
        () => editor.run(updateWidget, lastId, { x: x++ }),
        () => structuredClone(widgets),
      );
    },
  },
  {
    name: 'one undo / structuredClone of the widgets',
    goal: 0.05,
    measure: () =>
      ratio(
        () => editor.undo(),
        () => structuredClone(widgets),
      ),
  },
  {
    name: 'open a project in the editor / JSON.parse of its text',
    goal: 5,
    measure: () =>
      ratio(
        () => anEditor().run(createProject, project, '/demo/demo.kzlvgl'),
        () => JSON.parse(text),
      ),
  },
  {
    name: 'host start to painted page / the same browser on an empty page',
    goal: 1.5,
    measure: startRatio,
  },
];
