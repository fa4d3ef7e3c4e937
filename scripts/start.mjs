// npm start: gets everything ready and starts the application.
import { printManualsLater } from './print-manuals-later.mjs';
import { setUp } from './setup.mjs';

setUp();
printManualsLater();
// npm moves to the repository. Paths on the command line mean the folder that the user was in.
process.chdir(process.env.INIT_CWD ?? process.cwd());
await import('../dist/host/host.js');
