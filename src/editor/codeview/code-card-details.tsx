/*
 * Shows a widget's place in the generated code: buttons for its callbacks, a folding list of
 * references, and the code itself in tabs. CodeCardDetails waits for the files of the screen, and
 * WidgetCode then locates the widget in them by its variable name. The buttons don't scroll
 * anything here; they send a jump request with the widget's id, a kind and an index to the design
 * store.
 */
import { ChevronDown, ChevronRight } from 'lucide-react';
import { useMemo, useState } from 'react';
import { fileNameOf } from '../../base/file-name.ts';
import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import { locateWidgetCode } from '../preview/widget-code.ts';
import { design } from '../state/design-store.ts';
import { CodeCardSnippets, type CodeCardTab } from './code-card-snippets.tsx';
import { useGeneratedScreenCode } from './use-generated-screen-code.ts';

export interface CodeCardDetailsProps {
  readonly widget: WidgetNode;
  readonly screenName: string;
  /** The card has a height of its own, and the code takes what is left of it. */
  readonly fill: boolean;
}

/** Where a widget stands in the code that would be generated now. */
export function CodeCardDetails(props: CodeCardDetailsProps) {
  const t = useTexts();
  const code = useGeneratedScreenCode(props.screenName);
  // Both states without files end here. Only 'unavailable' is truthy, so undefined gets the
  // loading text.
  if (code === undefined || code === 'unavailable') {
    return (
      <p className="code-card-note hint">
        {t(code ? 'codeNav.card.unavailable' : 'codeNav.card.loading')}
      </p>
    );
  }
  // A component of its own, because its hooks may not follow the early return above.
  return <WidgetCode files={code} {...props} />;
}

/**
 * Limits the buttons, not the count in the toggle: with 12 references the toggle says 12 and 8
 * buttons appear. The slice starts at the front, so a button's index is also its index in the
 * whole list.
 */
const shownReferences = 8;

function WidgetCode({
  files,
  widget,
  screenName,
  fill,
}: CodeCardDetailsProps & { readonly files: readonly GeneratedFile[] }) {
  const t = useTexts();
  const [showsReferences, setShowsReferences] = useState(false);
  const { id, varName } = widget;
  // Only the variable name is handed over, so edits to other properties of the widget don't cause
  // a new search while the files stay the same.
  const { definition, callbacks, references } = useMemo(
    () => locateWidgetCode({ files, screenName, widget: { varName } }),
    [files, screenName, varName],
  );
  // A location without a label gives an empty string, which has no prefix to lose and stays empty.
  const shortName = (label = '') => stripCallbackPrefix(label, screenName, varName);
  // The definition goes first when there is one, which makes it the tab shown until the user picks
  // another. Each callback keeps its position in the callbacks list as its index, so a jump from
  // the tab and one from the button above lead to the same request.
  const tabs: readonly CodeCardTab[] = [
    ...(definition
      ? [
          {
            key: 'definition',
            label: t('codeNav.card.definitionTab'),
            kind: 'definition' as const,
            index: 0,
            location: definition,
          },
        ]
      : []),
    ...callbacks.map((location, index) => ({
      key: `callback-${index}`,
      label: shortName(location.label),
      kind: 'callback' as const,
      index,
      location,
    })),
  ];
  return (
    <>
      <div className="code-card-links">
        <span className="field-label">{t('codeNav.card.callbacks')}</span>
        {callbacks.length === 0 && <span className="muted">{t('codeNav.card.noCallbacks')}</span>}
        {callbacks.map(({ label }, index) => (
          <button
            key={label}
            type="button"
            className="btn small"
            title={label}
            onClick={() => design.jumpToWidgetCode(id, 'callback', index)}
          >
            <code>{shortName(label)}</code>
          </button>
        ))}
      </div>
      {references.length > 0 && (
        <button
          type="button"
          className="code-card-toggle"
          aria-expanded={showsReferences}
          onClick={() => setShowsReferences(!showsReferences)}
        >
          {showsReferences ? <ChevronDown size={14} /> : <ChevronRight size={14} />}
          {t('codeNav.card.references', { n: references.length })}
        </button>
      )}
      {showsReferences && (
        <div className="code-card-links">
          {references.slice(0, shownReferences).map(({ relativePath, line }, index) => (
            <button
              key={`${relativePath}:${line}`}
              type="button"
              className="btn small"
              title={`${relativePath}:${line}`}
              onClick={() => design.jumpToWidgetCode(id, 'reference', index)}
            >
              <code>{`${fileNameOf(relativePath)}:${line}`}</code>
            </button>
          ))}
        </div>
      )}
      {tabs.length > 0 ? (
        <CodeCardSnippets widgetId={id} files={files} tabs={tabs} fill={fill} />
      ) : (
        <p className="code-card-note hint">{t('codeNav.card.notGenerated')}</p>
      )}
    </>
  );
}

/** "clicked" for main_ok_clicked: the card says which widget it is about. */
function stripCallbackPrefix(name: string, screenName: string, varName: string): string {
  const prefix = `${screenName}_${varName}_`;
  // The length check keeps a label from becoming empty: for screen main and widget ok, the bare
  // "main_ok_" stays whole, as does a name with another beginning.
  return name.startsWith(prefix) && name.length > prefix.length ? name.slice(prefix.length) : name;
}
