import type { Point } from '../../../model/geometry/box.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface PointsEditorProps {
  readonly title: string;
  readonly points: readonly Point[];
  readonly onChange: (points: readonly Point[]) => void;
  readonly newPoint: Point;
  readonly least?: number;
}

/** The corners of something drawn. */
export function PointsEditor({ points, newPoint, ...list }: PointsEditorProps) {
  const t = useTexts();
  return (
    <ListEditor
      {...list}
      items={points}
      adders={[{ label: t('common.add'), create: () => newPoint }]}
      removeLabel={t('common.delete')}
    >
      {({ item, replace }) => (
        <>
          <NumberInput
            letter="X"
            value={item.x}
            deferTyping
            onChange={(x) => replace({ ...item, x })}
          />
          <NumberInput
            letter="Y"
            value={item.y}
            deferTyping
            onChange={(y) => replace({ ...item, y })}
          />
        </>
      )}
    </ListEditor>
  );
}
