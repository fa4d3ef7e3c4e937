/*
 * Puts questions to the user in a client form before a tool call runs, for the two tools listed in
 * formFlows. Both flows take the same path: leave when the call already carries its answer or
 * would be refused, show the form, then invoke the same tool with what was entered. The flow for
 * design_start also marks its form as open in runtime.design and has to release that mark at the
 * end.
 */
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import type { Caller } from '../calls/caller.ts';
import type { ToolResult } from '../calls/tool-result.ts';
import type { ToolRuntime } from '../calls/tool-runtime.ts';
import type { ToolName } from '../catalogue/catalogue.ts';
import type { AskClient } from '../http/client-questions.ts';
import type { ClientForm, FormContent } from './design-questions.ts';
import type { DesignStartArgs } from './design-session.ts';

/** Nothing when the call is to run as it came: then the questions are asked in the chat. */
type FormAnswer = Promise<ToolResult | undefined>;

/** Asks the user in a form of the client before the call goes on. */
export type FormFlow = (
  runtime: ToolRuntime,
  args: UnknownRecord,
  ask: AskClient,
  caller: Caller,
) => FormAnswer;

/** What is asked by forms, by the tool whose call starts it. */
export const formFlows: Readonly<Record<string, FormFlow>> = {
  design_start: askDesignStartByForm,
  appwizard_convert: askAppWizardScreenshots,
} satisfies { readonly [Name in ToolName]?: FormFlow };

async function askDesignStartByForm(
  runtime: ToolRuntime,
  args: UnknownRecord,
  ask: AskClient,
  caller: Caller,
): FormAnswer {
  const { design } = runtime;
  // A style means the questions have been answered, which also keeps the call invoked below from
  // asking again. A choice that is still remembered needs no form either, unless force asks for
  // new questions.
  if (args.style !== undefined || (args.force !== true && design.isOpen())) return undefined;
  // The user must not fill in a form for a call that can't run.
  if (await runtime.findRefusal('design_start', args)) return undefined;
  const { request, kind } = args as DesignStartArgs;
  // Undefined means that another call's form is waiting. Returning before the try keeps this call
  // from releasing a form it doesn't own.
  const opened = design.openForm(args as DesignStartArgs);
  if (!opened) return undefined;
  try {
    const answer = await showForm(ask, opened.form);
    if (answer === 'closed') return closed('design anything');
    return (
      answer &&
      (await runtime.invoke(
        'design_start',
        {
          request,
          ...(kind && { kind }),
          ...opened.form.read(answer),
          askId: opened.askId,
          userReply: '(answered in the form)',
        },
        caller,
      ))
    );
  } finally {
    // Runs after an answer, a closed form and a throw alike; otherwise openForm would refuse every
    // later form. The await on invoke keeps the form marked as open until that call has settled,
    // and DesignSession takes via from this mark.
    design.closeForm();
  }
}

async function askAppWizardScreenshots(
  runtime: ToolRuntime,
  args: UnknownRecord,
  ask: AskClient,
  caller: Caller,
): FormAnswer {
  if (args.referenceScreenshots !== undefined) return undefined;
  if (await runtime.findRefusal('appwizard_convert', args)) return undefined;
  const answer = await showForm(ask, appWizardScreenshotForm);
  if (answer === 'closed') return closed('convert anything');
  const referenceScreenshots = answer && readScreenshotAnswer(answer);
  return answer && runtime.invoke('appwizard_convert', { ...args, referenceScreenshots }, caller);
}

const closed = (refrain: string): ToolResult => ({
  ok: true,
  data: {
    status: 'cancelled',
    next: `The user closed the form without answering. Do not ${refrain}; ask the user what they would like instead.`,
  },
});

/** What the user has entered. Nothing when the client couldn't show the form. */
async function showForm(
  ask: AskClient,
  { message, requestedSchema }: ClientForm,
): Promise<FormContent | 'closed' | undefined> {
  const answer = await ask({ method: 'elicitation/create', params: { message, requestedSchema } });
  if (typeof answer?.action !== 'string') return undefined;
  if (answer.action !== 'accept') return 'closed';
  // An accepted form without content becomes {}, which is truthy, so the callers go on with their
  // defaults instead of treating it as no form.
  return isRecord(answer.content) ? answer.content : {};
}

const appWizardScreenshotForm: ClientForm = {
  message: [
    '转换前：是否提供 AppWizard 原工程的截图（每个界面一张，最好以界面名命名，如 ID_SCREEN_Main.png）？提供后转换完成会逐个界面做截图对比；没有可不勾选。',
    'Before converting: can you provide screenshots of the original AppWizard project (one per screen, ideally named after the screen)? If so, every converted screen is compared with them afterwards.',
  ].join('\n'),
  requestedSchema: {
    type: 'object',
    properties: {
      hasScreenshots: {
        type: 'boolean',
        title: '我有 AppWizard 原工程的截图 / I have screenshots of the original project',
        default: false,
      },
      path: {
        type: 'string',
        title: '截图文件夹或图片文件路径（有截图时填写）/ Screenshot folder or image file path',
        maxLength: 240,
      },
    },
  },
};

/**
 * The path counts only with the box ticked: true with ' shots ' gives 'shots', while true with
 * blanks, or a path without the tick, gives 'none'.
 */
function readScreenshotAnswer({ hasScreenshots, path }: FormContent): string {
  return (hasScreenshots === true && typeof path === 'string' && path.trim()) || 'none';
}
