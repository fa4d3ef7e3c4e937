/*
 * Lists the benchmarks as data: a name of the form "ours / yardstick", a goal, and a function
 * whose promise gives that quotient. The first four entries work on one project of 2,000 widgets
 * and, for edit and undo, on one editor, all built when the module loads. The others hand over to
 * functions that set up what they measure themselves. Because the yardstick runs on the same
 * machine, a slow machine weighs on both sides of the division. The order of the entries matters
 * where they share the editor: edits come before undos. Nothing here compares a result with its
 * goal.
 */
import { updateWidget } from '../../editor/state/actions/editing.ts';
import { createProject } from '../../editor/state/actions/lifecycle.ts';
import { repairProject } from '../../model/project/repair-project.ts';
import { anEditor } from '../an-editor.ts';
import { addingAWidget, editingInABatch, fixingADesign } from './assistant-ratios.ts';
import { comparingFiles, typingCode } from './code-ratios.ts';
import { firstGeneration, repeatedBuild, repeatedGeneration } from './codegen-ratios.ts';
import { designCheck, readyLayouts } from './design-kit-ratios.ts';
import { dragInContainerRatio, dragRatio } from './drag-ratio.ts';
import { editingAmongScreens, openingCode, pausingAmongScreens } from './growth-ratios.ts';
import { largeProject } from './large-project.ts';
import {
  expandingTheTree,
  searchingTheTree,
  searchingTranslations,
  selectingAWidget,
} from './panel-ratios.ts';
import { animatingOnDevice, draggingOnDevice, swappingOnDevice } from './preview-ratios.ts';
import { ratio } from './ratio.ts';
import { openingImages, scrollingImages, storingImages } from './resource-ratios.ts';
import { isPainted, isUsable, startRatio } from './start-ratio.ts';

/**
 * The goal is a quotient without a unit, so 0.05 stands for a twentieth of the yardstick's cost
 * and 5 for five times that cost.
 */
export interface Figure {
  readonly name: string;
  readonly goal: number;
  measure(): Promise<number>;
}

/**
 * Built on import, before any measuring, so that making the project counts in none of the figures.
 */
const project = largeProject();
/**
 * The yardstick parses this ready text, and the cost of writing it stays outside the measured
 * time.
 */
const text = JSON.stringify(project);
const widgets = project.screens[0]?.widgets ?? [];
/**
 * The 49th child of the 40th container. A search from the front would meet it after the other
 * widgets, which makes it the unfavourable case for an edit by id.
 */
const lastId = widgets.at(-1)?.children.at(-1)?.id ?? '';
/**
 * Shared by the edit and undo figures and never reset between them. What the one does to the
 * history is what the other finds there.
 */
const editor = anEditor({ kzProject: project, widgets });

/** About a project of 2,000 widgets, unless the name says something else. */
export const figures: readonly Figure[] = [
  {
    name: 'check a valid project / JSON.parse of its text',
    goal: 0.5,
    // Both functions run in turns, 13 times each, and the first three rounds are dropped. The
    // project is handed over again and again, so the check has to leave it unchanged for the
    // rounds to be alike.
    measure: () =>
      ratio(
        () => repairProject(project),
        () => JSON.parse(text),
      ),
  },
  {
    name: 'one edit with its undo step / structuredClone of the widgets',
    goal: 0.05,
    measure: () => {
      // Counts on from 100 to 112 over the 13 calls. The widget starts at x 10, so no call sets
      // the value that is already there, which might cost less than a real edit.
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
    // Calls undo 13 times. In this list the only edits to this editor are the 13 of the figure
    // before, so that one has to run first, or there would be nothing to take back.
    measure: () =>
      ratio(
        () => editor.undo(),
        () => structuredClone(widgets),
      ),
  },
  {
    name: 'open a project in the editor / JSON.parse of its text',
    goal: 5,
    // Takes a new editor in each round, so its making is part of the measured time and no round
    // starts with a project already open.
    measure: () =>
      ratio(
        () => anEditor().run(createProject, project, '/demo/demo.kzlvgl'),
        () => JSON.parse(text),
      ),
  },
  {
    name: 'edit a project of 100 screens / of 5 screens',
    goal: 2,
    measure: editingAmongScreens,
  },
  {
    name: 'pause after an edit with 100 screens / with 5 screens',
    goal: 2,
    measure: pausingAmongScreens,
  },
  {
    name: 'open Code Preview with 100 screens / with 5 screens',
    goal: 2,
    measure: openingCode,
  },
  {
    name: 'expand the whole widget tree / the same with 20 widgets',
    goal: 3,
    measure: expandingTheTree,
  },
  {
    name: 'type in the search of the widget tree / the same with 20 widgets',
    goal: 3,
    measure: searchingTheTree,
  },
  {
    name: 'select a widget / the same with 20 widgets',
    goal: 3,
    measure: selectingAWidget,
  },
  {
    name: 'type in the search of 1,000 translation keys / of 10 keys',
    goal: 2,
    measure: searchingTranslations,
  },
  {
    name: 'open the table of 1,000 images / the same with 20',
    goal: 2,
    measure: openingImages,
  },
  {
    name: 'scroll the table of 1,000 images / of 100 (95th percentile)',
    goal: 2,
    measure: scrollingImages,
  },
  {
    name: 'store 1,000 images elsewhere / the same with 20',
    goal: 5,
    measure: storingImages,
  },
  {
    name: 'type into code of 5,000 lines / into a bare text field',
    goal: 2,
    measure: typingCode,
  },
  {
    name: 'compare two files of 8,000 lines / splitting them into lines',
    goal: 30,
    measure: comparingFiles,
  },
  {
    name: 'check the design after an edit / JSON.stringify of 500 widgets',
    goal: 1,
    measure: designCheck,
  },
  {
    name: 'draw 100 ready layouts / JSON.stringify of their edits',
    goal: 3,
    measure: readyLayouts,
  },
  {
    name: 'widget_add of an AI client / the same edit by hand and a ping',
    goal: 2,
    measure: addingAWidget,
  },
  {
    name: 'ops_apply with 50 edits / 50 calls',
    goal: 0.15,
    measure: editingInABatch,
  },
  {
    name: 'design_autofix with 100 fixes on 300 widgets / the checks alone',
    goal: 150,
    measure: fixingADesign,
  },
  {
    name: 'first generation on 50 screens / writing its files',
    goal: 10,
    measure: () => firstGeneration(),
  },
  {
    name: 'the same once more / reading and hashing its files',
    goal: 10,
    measure: repeatedGeneration,
  },
  {
    name: 'first generation for LVGL 9 / writing its files',
    goal: 10,
    measure: () => firstGeneration('v9.6.0'),
  },
  {
    name: 'build of a simulator that is up to date / cmake --build',
    goal: 2,
    measure: repeatedBuild,
  },
  {
    name: 'host start to painted page / the same browser on an empty page',
    goal: 1.5,
    // This figure and the next share one measurement and differ only in the condition that they
    // pass to it.
    measure: () => startRatio(isPainted),
  },
  {
    name: 'host start to usable page / the same browser on an empty page',
    goal: 2,
    measure: () => startRatio(isUsable),
  },
  {
    name: 'drag 300 of 1,000 widgets / drag a single one (95th percentile)',
    goal: 2,
    measure: dragRatio,
  },
  {
    name: 'the same drag inside a container',
    goal: 2,
    measure: dragInContainerRatio,
  },
  {
    name: 'drag on the device preview / fetch and paint a frame',
    goal: 2,
    measure: draggingOnDevice,
  },
  {
    name: 'swap two widgets on the device preview / cmake --build',
    // Half of it is the pause after the last edit, which a faster build can't shorten.
    goal: 4,
    measure: swappingOnDevice,
  },
  {
    name: 'frames of an animation on the device preview: made / shown',
    goal: 1.25,
    measure: animatingOnDevice,
  },
];
