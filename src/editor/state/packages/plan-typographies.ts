import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { uniqueNameNoCase } from '../../../model/naming/free-name.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { hasSameVariants } from '../../../model/typographies/packaged-typography.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import type { ImportContext } from './import-context.ts';
import type { ImportDecisions } from './import-plan.ts';

export interface PlannedTypography {
  readonly id: string;
  readonly action: 'keep' | 'add' | 'missing';
  /** The project has another one of this name. */
  readonly differs: boolean;
  /** When it is added under another id. */
  readonly targetId?: string;
  /** Given for a Default typography that differs: the user chooses which one to use. */
  readonly defaultChoice?: 'as-new' | 'keep-target';
}

export function planTypographyImport(
  fontRefs: readonly string[],
  content: ComponentPackage,
  { existingTypographies }: ImportContext,
  { defaultTypography = 'as-new' }: ImportDecisions,
): readonly PlannedTypography[] {
  return fontRefs.flatMap((ref): readonly PlannedTypography[] => {
    const id = typographyIdOfRef(ref);
    if (id === undefined) return [];
    const packaged = findTypography(content.typographies, id);
    const own = findTypography(existingTypographies, id);
    // Every project has one, and the package brings none of its own.
    if (id === defaultTypographyId && !packaged) return [];
    if (id === defaultTypographyId && packaged && own && !hasSameVariants(packaged, own)) {
      const choice = { id, differs: true, defaultChoice: defaultTypography };
      return defaultTypography === 'keep-target'
        ? [{ ...choice, action: 'keep' }]
        : [{ ...choice, action: 'add', targetId: freeId(id) }];
    }
    if (own) {
      const differs = packaged !== undefined && !hasSameVariants(packaged, own);
      return [{ id, action: 'keep', differs }];
    }
    return [{ id, action: packaged ? 'add' : 'missing', differs: false }];
  });

  function freeId(id: string): string {
    const typographies = [...existingTypographies, ...content.typographies];
    const taken = new Set(typographies.map((typography) => typography.id.toLowerCase()));
    return uniqueNameNoCase(id, taken);
  }
}
