// npm run manuals [-- FOLDER LANGUAGE]: prints the user manuals, with pictures of the built application.
import { runnerImport } from 'vite';

// The editor's texts and keys bring its dialogs along. Their style sheets can't be loaded here.
const withoutStyles = {
  name: 'without-styles',
  enforce: 'pre',
  resolveId: (id) => (id.endsWith('.css') ? '\0no-styles' : undefined),
  load: (id) => (id === '\0no-styles' ? '' : undefined),
};

const { module } = await runnerImport('./src/manuals/print-manuals.ts', {
  plugins: [withoutStyles],
});
const [folder, language] = process.argv.slice(2);
await module.printManuals(folder, language && [language]);
// The editor was loaded with them, and doesn't end by itself.
process.exit();
