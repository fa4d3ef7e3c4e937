// Answers as a converter of AppWizard projects would. Whatever the source holds, it makes the same
// project of two screens, with a few findings to work through.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

const extension = '.AppWizard';

export function activate({ dialog, project, ipc, log }) {
  ipc.handle('select-folder', async (event) => {
    const { filePaths } = await dialog.showOpenDialog(event, { properties: ['openDirectory'] });
    const [folder] = filePaths;
    if (!folder) return canceled;
    const projectFiles = findProjects(folder);
    return projectFiles.length > 0
      ? { success: true, folder, projectFiles }
      : { success: false, error: 'no-project', folder };
  });
  ipc.handle('select-file', async (event) => {
    const filters = [{ name: 'AppWizard', extensions: [extension.slice(1)] }];
    const { filePaths } = await dialog.showOpenDialog(event, { filters });
    return filePaths[0] ? { success: true, filePath: filePaths[0] } : canceled;
  });
  ipc.handle('inspect', (_, { path }) => {
    const files = path.endsWith(extension) ? [path] : findProjects(path);
    return {
      success: true,
      projects: files.map((projectFile) => ({ projectFile, precheck: precheck(projectFile) })),
    };
  });
  ipc.handle('precheck', (_, { projectFile }) => {
    if (readFileSync(projectFile, 'utf8') === 'broken') throw new Error('the project is damaged');
    return { success: true, data: precheck(projectFile) };
  });
  ipc.handle('run', async (_, { projectFile, projectName, parentDir, lvglVersion }) => {
    log('info', `converting ${projectFile}`);
    const projectData = convert(projectName, lvglVersion);
    const { width, height, colorDepth } = projectData.display;
    if (existsSync(join(parentDir, projectName))) return { success: false, error: 'folder exists' };
    const made = await project.scaffold({
      projectPath: parentDir,
      projectName,
      projectData,
      lvglVersion,
      colorDepth,
      displayWidth: width,
      displayHeight: height,
      useMultiLanguage: false,
    });
    if (!made.success) return made;
    const files = reportFiles(made.projectDir);
    mkdirSync(dirname(files.report), { recursive: true });
    writeFileSync(files.report, JSON.stringify({ entries, summary: { coverage: { overall } } }));
    writeFileSync(files.review, JSON.stringify(newReview));
    return {
      ...made,
      project: projectData,
      reportFile: files.report,
      coverage: overall,
    };
  });
  ipc.handle('read-report', (_, { projectDir }) => {
    const { report, review } = reportFiles(projectDir);
    return existsSync(report)
      ? { success: true, report: readJson(report), review: readJson(review) }
      : { success: true };
  });
  ipc.handle('save-review', (_, { projectDir, review }) => {
    writeFileSync(reportFiles(projectDir).review, JSON.stringify(review));
    return { success: true };
  });
  ipc.handle('export-review', async (event, { projectDir, entryIds, doneIds }) => {
    const defaultPath = join(projectDir, 'checklist.md');
    const { filePath } = await dialog.showSaveDialog(event, { defaultPath });
    if (!filePath) return canceled;
    const { entries } = readJson(reportFiles(projectDir).report);
    const messages = new Map(entries.map(({ id, message }) => [id, message]));
    const lines = entryIds.map(
      (id) => `- [${doneIds.includes(id) ? 'x' : ' '}] ${messages.get(id)}\n`,
    );
    writeFileSync(filePath, lines.join(''));
    return { success: true, filePath };
  });
}

const canceled = { success: false, error: 'canceled' };

const readJson = (file) => JSON.parse(readFileSync(file, 'utf8'));

const findProjects = (folder) =>
  readdirSync(folder)
    .filter((name) => name.endsWith(extension))
    .map((name) => join(folder, name));

const reportFiles = (projectDir) => ({
  report: join(projectDir, 'import', 'report.json'),
  review: join(projectDir, 'import', 'review.json'),
});

const newReview = {
  schemaVersion: 1,
  doneIds: [],
  filter: { levels: ['A', 'B', 'C'], category: null, screen: null, search: '', hideDone: false },
};

const finding = (level, category, screen, message, more = {}) => ({
  level,
  category,
  screen,
  message,
  ruleId: `${category}.${level.toLowerCase()}`,
  sourceRef: { line: 0, idString: '' },
  ...more,
});

const entries = [
  finding('A', 'widget', 'Main', 'The button was taken over', {
    sourceRef: { line: 12, idString: 'ID_BUTTON_OK' },
    target: { screenId: 'main', widgetId: 'ok' },
  }),
  finding('B', 'property', 'Main', 'The font of the title is a similar one', {
    sourceRef: { line: 20, idString: 'ID_TEXT_TITLE' },
    verify: ['Line breaks', 'Height'],
    target: { screenId: 'main', widgetId: 'title' },
  }),
  finding('C', 'interaction', 'Settings', 'The animation of the gauge has no counterpart', {
    sourceRef: { line: 48, idString: 'ID_GAUGE_SPEED' },
    target: { screenId: 'settings', widgetId: 'gauge' },
  }),
  finding('C', 'code', '', 'Hand-written code has to be ported'),
].map((entry, index) => ({ id: `finding-${index + 1}`, ...entry }));

const countOf = (level) => entries.filter((entry) => entry.level === level).length;

const overall = { A: countOf('A'), B: countOf('B'), C: countOf('C'), total: entries.length };

const display = { width: 480, height: 272, colorDepth: 16 };

const precheck = (projectFile) => ({
  projectFile,
  suggestedName: basename(projectFile, extension),
  lastSavedWith: 'V1.50',
  display,
  stats: { screens: 2, widgets: 3, interactions: 1, timers: 0 },
  resources: { images: 0, videos: 0, fonts: 1 },
  inventory: {
    total: 9,
    converted: 4,
    reference: 2,
    manual: 1,
    ignored: 2,
    unknown: 0,
    truncated: false,
  },
  coverage: overall,
  warnings: ['One font is not embedded', 'Hand-written code was found'],
});

function convert(name, lvglVersion) {
  const now = new Date().toISOString();
  const widget = (id, type, y, text) => ({
    id,
    type,
    varName: id,
    x: 40,
    y,
    w: 160,
    h: 40,
    properties: { text },
    children: [],
  });
  return {
    version: '1.0.0',
    lvglVersion,
    projectInfo: { name, createdAt: now, modifiedAt: now },
    display,
    screens: [
      {
        id: 'main',
        name: 'Main',
        widgets: [widget('title', 'lv_label', 30, 'Welcome'), widget('ok', 'lv_btn', 100, 'OK')],
      },
      { id: 'settings', name: 'Settings', widgets: [] },
    ],
    assets: { fonts: [], images: [], videos: [] },
  };
}
