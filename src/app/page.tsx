// First, so that every other style sheet can build on it.
import '../editor/controls/ui.css';
import { createRoot } from 'react-dom/client';
import { dropBrowserHabits } from './browser-habits.ts';
import { connectToHost } from './page-connection.ts';

dropBrowserHabits();
connectToHost();
const root = createRoot(document.querySelector('#root') ?? document.body);
// Its modules read the storage while they load, and that is only now as it was left.
const { startEditorPage } = await import('../editor/shell/start-editor-page.tsx');
startEditorPage(root);
