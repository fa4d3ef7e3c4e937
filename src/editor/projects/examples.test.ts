/*
 * Checks that unpackExample refuses its result when the open project changed while the host was
 * unpacking.
 */
import { expect, test } from 'vitest';
import { aScriptedHost } from '../../testing/a-scripted-host.ts';
import { aProject } from '../../testing/records.ts';
import { design } from '../state/design-store.ts';
import { unpackExample } from './examples.ts';

test('an example that comes when another project is open tells why it can’t be used', async () => {
  aScriptedHost({
    async exampleExtract() {
      // Switching projects inside the host's answer changes projectSwitchToken after unpackExample
      // has noted it, so the comparison at the end fails although the extraction succeeded.
      design.createProject(aProject(), '/a/demo.kzlvgl');
      return { success: true, projectPath: '/tmp', projectFilePath: '/tmp/washer.kzlvgl' };
    },
  });
  const example = { id: 'washer', lvglVersion: '8.3.11', nameKey: '', descKey: '' };
  expect(await unpackExample({ ...example, zip: 'washer.zip', sha256: '', sizeBytes: 1 })).toEqual({
    success: false,
    error: '其间打开或关闭了工程',
  });
});
