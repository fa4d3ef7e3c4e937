import { copyFileSync, mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createFolders } from '../../../platform/folders/folders.ts';
import { childProcesses } from '../../../platform/processes/child-processes.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { packagedFile } from '../font-files.ts';
import { generateFont } from './generate-font.ts';

const context = { folders: createFolders(process.env, process.cwd()), processes: childProcesses };

test('try', async () => {
  const projectDir = aTempFolder();
  const r = await generateFont(context, {
    projectDir,
    relativePath: 'preset:Montserrat-Medium.ttf',
    size: 16,
    symbols: '-A*/你好\n',
    cjkFallbackFont: 'preset:SimSun.woff',
  });
  console.log(
    r,
    readFileSync(join(projectDir, 'generated/font', r.cFileName), 'utf8').slice(0, 3000),
  );
}, 60000);
