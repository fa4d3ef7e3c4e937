/*
 * Defines one tool that creates, changes, renames and deletes the named text styles widgets refer
 * to as "typo:<id>". A call carries a list of operations, which is validated as a whole and then
 * applied in order. The default style's id and values are read from the model when this module
 * loads and quoted in the description, so the model sees the values that a new style starts with.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import {
  defaultTypographyId,
  newDefaultTypographyVariant,
} from '../../../model/typographies/default-typography.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { defineTool, destructive, editsProject } from '../tool-spec.ts';
import { languageCode } from './translations.ts';

/**
 * One letter and up to 31 more letters, digits or underscores. The "typo:" prefix belongs to
 * references from widgets: here "Title" passes and "typo:Title" fails because of the colon.
 */
const typographyId = z.string().regex(/^[A-Za-z][A-Za-z0-9_]{0,31}$/);
/**
 * Called once at load, only to quote the starting size and depth in the description of
 * typographySet. The depth may be undefined, in which case the text shows 4.
 */
const { size: newSize, bpp: newBpp } = newDefaultTypographyVariant();

/**
 * One flat shape serves set, rename and remove, so which field belongs to which operation is told
 * by the field texts and not by the type. In a set, fields that are left out keep their value:
 * size 24 for language "de" on "Title" first copies the base style into an override if there is
 * none, then changes only the size of that override. A bpp other than 1, 2, 4 or 8 is refused by
 * the schema. The fields starting with vector matter only for vector fonts, and they survive a
 * switch back to bitmap.
 */
const typographyOperation = z.strictObject({
  op: z
    .enum(['set', 'rename', 'remove'])
    .describe('set creates or changes a typography, rename changes its id, remove deletes it.'),
  id: typographyId.describe('Typography id.'),
  newId: typographyId.optional().describe('rename only: the new id.'),
  language: z
    .union([z.literal(''), languageCode])
    .optional()
    .describe(
      'set only: "" (default) edits the base style, a language code edits that language\'s override.',
    ),
  fontFile: z
    .string()
    .min(1)
    .max(200)
    .optional()
    .describe(
      'set only: "preset:<file>" for a built-in font, or the relative path of an imported font file.',
    ),
  size: z.int().min(1).max(128).optional().describe('set only: font size in pixels.'),
  bpp: z
    .literal([1, 2, 4, 8])
    .optional()
    .describe('set only: glyph anti-alias depth; ignored by vector fonts.'),
  renderMode: z
    .enum(['bitmap', 'vector'])
    .optional()
    .describe(
      'set only: bitmap (glyphs baked into the firmware, default) or vector (outline drawn at run time).',
    ),
  vectorSource: z
    .enum(['direct', 'file'])
    .optional()
    .describe(
      'set only, vector fonts: direct compiles the font into the firmware, file reads it from a file system.',
    ),
  vectorMedia: z
    .string()
    .max(64)
    .optional()
    .describe(
      'Only with vectorSource "file": id of a project storage medium, or "" for a full custom path.',
    ),
  vectorPath: z
    .string()
    .max(200)
    .optional()
    .describe(
      'Only with vectorSource "file": path inside the medium, or the full path such as "0:/font/a.ttf" without a medium; "" restores the default.',
    ),
  vectorFullFont: z
    .boolean()
    .optional()
    .describe(
      'Vector fonts only: keep the whole font file instead of only the characters in use; false restores the default.',
    ),
  wildcardChars: z
    .string()
    .max(2000)
    .optional()
    .describe('set only: extra characters always included in the font, such as "0123456789%".'),
  wildcardRanges: z
    .string()
    .max(500)
    .optional()
    .describe('set only: extra code point ranges, such as "U+4E00-U+4E50, 0x3000-0x303F".'),
  fallbackChar: z
    .string()
    .max(10)
    .optional()
    .describe(
      'set only: one character or a code point such as "U+3F" shown for missing glyphs; "" disables it.',
    ),
});

/**
 * A call holds either set operations or renames and removals, never both, because only the first
 * kind can be undone. Changing "Title" and removing "Body" therefore takes two calls. Order counts
 * within a list: after renaming "A" to "B", a later operation must say "B". An empty list is
 * refused, and 40 operations are the limit. The destructive mark covers the whole tool, although
 * set alone is one undo step.
 */
export const typographySet = defineTool({
  ...editsProject,
  name: 'typography_set',
  annotations: destructive,
  description: oneLine`
    Create, change, rename or delete the named text styles (typographies). A project starts with
    only the typography "${defaultTypographyId}"; widgets use a typography through widget_set_style
    with text_font "typo:<id>" (such as "typo:Title"). Create styles such as Title, Body and Caption
    first and reference them instead of putting every text in ${defaultTypographyId}. resource_list
    shows the typographies and the usable font files. Operations are applied in order and validated
    as a whole first: nothing changes when anything is wrong. set creates the typography when the id
    is new (starting from the project default font, ${newSize} px, ${newBpp ?? 4} bpp) or changes
    the given fields. A language code edits or creates a per-language override that starts as a copy
    of the base style, so that a Chinese UI can use another font file than the English one. Of the
    built-in fonts only "${defaultPresetFont}" has Chinese and Japanese glyphs; bitmap fonts are
    lent what they lack, Korean too, vector fonts are not, and the result warns of CJK texts that
    would show as blank boxes. bpp 4 is a good default, higher costs flash. Vector fonts are smooth at any size
    but need more RAM and CPU; switching renderMode back to bitmap keeps the vector fields.
    Memory-address ("virtual") storage can only be set in the app. The wildcard fields force extra
    glyphs for text that shows only at run time: without them a ° or 温 that only code in custom/
    writes shows as a question mark. rename updates every widget that uses the id, remove switches
    those widgets back to ${defaultTypographyId}. "${defaultTypographyId}" can be changed, but it
    can neither take a new id nor be removed. IMPORTANT: set operations are one undo step, but
    rename and remove cannot be undone with Ctrl+Z, so they cannot be combined with set in one call.
    dryRun validates and reports without applying.`,
  input: {
    operations: z
      .array(typographyOperation)
      .min(1)
      .max(40)
      .describe('The changes, applied in order.'),
    dryRun: z.boolean().optional().describe('Validate and report without applying; default false.'),
  },
});
