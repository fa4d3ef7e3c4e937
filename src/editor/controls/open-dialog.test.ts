import { beforeEach, expect, test, vi } from 'vitest';
import { shownIn, whenAsked } from '../../testing/a-user.ts';
import { aProject } from '../../testing/records.ts';
import { design } from '../state/design-store.ts';
import { askUser, openDialog, type OpenedDialogProps } from './open-dialog.tsx';

interface TextProps<Answer = void> extends OpenedDialogProps<Answer> {
  readonly text: string;
}

const Notice = ({ text }: TextProps) => text;
const Question = ({ text }: TextProps<boolean>) => text;

beforeEach(() => design.createProject(aProject(), '/a/demo.kzlvgl'));

test('a question that is still open is not asked a second time', async () => {
  const first = askUser(Question, { text: 'Delete a?' });
  expect(await askUser(Question, { text: 'Delete b?' })).toBeUndefined();
  expect(shownIn(Question)?.text).toBe('Delete a?');
  whenAsked(Question, true);
  expect(await first).toBe(true);
  expect(shownIn(Question)).toBeUndefined();
  expect(await askUser(Question, { text: 'Delete b?' })).toBe(true);
});

test('what is asked about one project is not answered for another', async () => {
  const answer = askUser(Question, { text: 'Delete a?' });
  openDialog(Notice, { text: 'exported' });
  design.closeProject();
  expect(await answer).toBeUndefined();
  expect(shownIn(Notice)?.text).toBe('exported');
});

test('an open window shows what it is given last, until it is closed', () => {
  openDialog(Notice, { text: 'one' });
  const close = openDialog(Notice, { text: 'two' });
  expect(shownIn(Notice)?.text).toBe('two');
  close();
  expect(shownIn(Notice)).toBeUndefined();
});

test('a question is closed without an answer', async () => {
  const then = vi.fn();
  whenAsked(Question);
  await askUser(Question, { text: 'Delete a?' }).then(then);
  expect(then).toHaveBeenCalledWith(undefined);
});
