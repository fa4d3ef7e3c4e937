// First, so that every other style sheet can build on it.
import { dropBrowserHabits } from './browser-habits.ts';
import { connectToHost } from './page-connection.ts';
import '../editor/controls/ui.css';

dropBrowserHabits();
connectToHost();
await firstPaint();
// Its modules read the storage while they load, and that is only now as it was left.
const { startEditorPage } = await import('../editor/shell/start-editor-page.tsx');
startEditorPage();

/** The scripts would keep the browser from painting what has come with the page. */
function firstPaint(): Promise<void> {
  return new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve));
    // A window that nobody sees is never painted.
    setTimeout(resolve, 100);
  });
}
