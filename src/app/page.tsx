// First, so that every other style sheet can build on it.
import '../editor/controls/ui.css';
import { dropBrowserHabits } from './browser-habits.ts';
import { connectToHost } from './page-connection.ts';

dropBrowserHabits();
connectToHost();
// Its modules read the storage while they load, and that is only now as it was left.
const { startEditorPage } = await import('../editor/shell/start-editor-page.tsx');
startEditorPage();
