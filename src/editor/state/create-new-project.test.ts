import { beforeEach, expect, test, vi } from 'vitest';
import type { ScaffoldRequest } from '../../bridge/project-operations.ts';
import { aScriptedHost } from '../../testing/a-scripted-host.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { createNewProject } from './create-new-project.ts';
import { design, designStore } from './design-store.ts';

const form = {
  projectName: 'oven',
  projectPath: '/work',
  lvglVersion: 'v8.3.11',
  colorDepth: 16,
  resolution: { width: 800, height: 480 },
};

beforeEach(design.closeProject);

test('a project that the host has made is open, as it was made', async () => {
  const requests: ScaffoldRequest[] = [];
  aScriptedHost({
    getVersion: async () => '1.4.0',
    async scaffoldProject(request) {
      requests.push(request);
      return { success: true, projectDir: '/work/oven', filePath: '/work/oven/oven.kzlvgl' };
    },
  });
  design.setGenerationStrategy('performance');
  expect(await createNewProject(form)).toMatchObject({ success: true });

  expect(requests).toEqual([
    {
      projectPath: '/work',
      projectName: 'oven',
      projectData: expect.objectContaining({
        projectInfo: expect.objectContaining({ name: 'oven', createdWithVersion: '1.4.0' }),
        display: { width: 800, height: 480, colorDepth: 16 },
        settings: expect.objectContaining({ generationStrategy: 'performance' }),
      }),
      lvglVersion: 'v8.3.11',
      colorDepth: 16,
      displayWidth: 800,
      displayHeight: 480,
      useMultiLanguage: true,
    },
  ]);
  const { kzProject, projectFilePath, isProjectDirty } = designStore.getState();
  expect([kzProject?.projectInfo.name, projectFilePath, isProjectDirty]).toEqual([
    'oven',
    '/work/oven/oven.kzlvgl',
    false,
  ]);
});

test('a new project starts with the design of its template, and has the host copy its files', async () => {
  const template = aProject({
    components: [{ id: 'card', name: 'Card', w: 9, h: 9, widgets: [aWidget('lv_label')] }],
    screens: [aScreen({ widgets: [aWidget('ui_component', { id: 'a', componentId: 'card' })] })],
  });
  const requests: ScaffoldRequest[] = [];
  const filePath = '/old/old.kzlvgl';
  aScriptedHost({
    getVersion: async () => '1.4.0',
    openProjectFromPath: async () => ({
      success: true,
      data: template,
      filePath,
      missingBuildFiles: [],
    }),
    async scaffoldProject(request) {
      requests.push(request);
      return { success: true, projectDir: '/work/oven', filePath: '/work/oven/oven.kzlvgl' };
    },
  });
  await createNewProject({ ...form, templatePath: filePath });

  const { screens, components } = template;
  expect(requests).toMatchObject([
    { projectData: { screens, components }, templateProjectPath: filePath },
  ]);
});

test('what keeps the host from making a project is the answer, and nothing is opened', async () => {
  const refused = { success: false, error: 'Directory already exists: /work/oven' } as const;
  aScriptedHost({ scaffoldProject: async () => refused });
  expect(await createNewProject(form)).toEqual(refused);

  // An empty project would not be what the user has chosen.
  const gone = { success: false, error: 'File not found: /old/old.kzlvgl' } as const;
  aScriptedHost({ openProjectFromPath: async () => gone });
  expect(await createNewProject({ ...form, templatePath: '/old/old.kzlvgl' })).toEqual(gone);

  vi.spyOn(console, 'error').mockReturnValue();
  aScriptedHost({ scaffoldProject: () => Promise.reject(new Error('the host has ended')) });
  expect(await createNewProject(form)).toEqual({ success: false, error: 'the host has ended' });
  expect(designStore.getState().projectOpened).toBe(false);
});

test('a project that was opened while the new one was made stays open', async () => {
  aScriptedHost({
    getVersion: async () => '1.4.0',
    async scaffoldProject() {
      design.createProject(aProject(), '/a/demo.kzlvgl');
      return { success: true, projectDir: '/work/oven', filePath: '/work/oven/oven.kzlvgl' };
    },
  });
  expect(await createNewProject(form)).toMatchObject({
    success: false,
    error: expect.stringContaining('/work/oven/oven.kzlvgl is not open'),
  });
  expect(designStore.getState().projectFilePath).toBe('/a/demo.kzlvgl');
});
