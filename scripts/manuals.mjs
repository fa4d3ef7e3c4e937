// npm run manuals: prints the user manuals, with pictures of the built application.
import { runnerImport } from 'vite';

const { module } = await runnerImport('./src/manuals/print-manuals.ts');
await module.printManuals();
// The editor's texts and keys were loaded with the editor, which doesn't end by itself.
process.exit();
