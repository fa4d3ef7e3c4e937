import { initUiLanguage } from '../editor/i18n/texts.ts';
import { dropBrowserHabits } from './browser-habits.ts';
import { connectToHost } from './page-connection.ts';

dropBrowserHabits();
await connectToHost();
initUiLanguage({ storage: localStorage, root: document.documentElement, api });
// Its modules read the storage while they load, and the connection has just brought it up to date.
const { startEditorPage } = await import('../editor/shell/start-editor-page.tsx');
startEditorPage();
