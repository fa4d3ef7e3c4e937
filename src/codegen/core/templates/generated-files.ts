/*
 * Makes generated files, each a relative path with the text rendered for it. Both makers derive a
 * header comment from the path and add it to the template's context. coreFile picks a named
 * template from the target's set and also passes the target's traits, while textFile renders the
 * text it is handed.
 */
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { BuildContext } from '../build-context.ts';
import type { TemplateContext } from './compile-template.ts';
import { buildFileHeader, buildGeneratedHeader } from './file-header.ts';
import { type CoreTemplateName, renderTemplate } from './template-renderer.ts';

/** A file whose template is in the set of the LVGL version. */
export function coreFile(
  relativePath: string,
  template: CoreTemplateName,
  context: TemplateContext,
  { target }: Pick<BuildContext, 'target'>,
): GeneratedFile {
  const { traits } = target;
  // The caller's context is spread last, so a header or traits in it would replace these.
  const withHeader = { header: headerOf(relativePath), traits, ...context };
  return { relativePath, content: target.templates.renderCore(template, withHeader) };
}

/** A file with a template of its own. */
export function textFile(
  relativePath: string,
  template: string,
  context: TemplateContext = {},
): GeneratedFile {
  const withHeader = { header: headerOf(relativePath), ...context };
  return { relativePath, content: renderTemplate(template, withHeader) };
}

function headerOf(relativePath: string): string {
  const buildHeader = relativePath.startsWith('generated/')
    ? buildGeneratedHeader
    : buildFileHeader;
  // Cuts everything up to the last slash, so generated/ui_timers.h is named ui_timers.h.
  return buildHeader(relativePath.replace(/^.*\//, ''));
}
