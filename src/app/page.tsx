// First, so that every other style sheet can build on it.
import '../editor/controls/ui.css';
import { dropBrowserHabits } from './browser-habits.ts';
import { connectToHost } from './page-connection.ts';

dropBrowserHabits();
await connectToHost();
// Its modules read the storage while they load, and the connection has just brought it up to date.
const { startEditorPage } = await import('../editor/shell/start-editor-page.tsx');
startEditorPage();
