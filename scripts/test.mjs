// npm test: gets everything ready, then checks and tests it, at last in a real browser.
import { run, setUp } from './setup.mjs';

setUp();
run('npm', ['run', 'check']);
run('npm', ['run', 'test:browser']);
