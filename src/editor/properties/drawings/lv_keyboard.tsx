/*
 * Edits which text areas a keyboard is bound to. The widgets in the design state are searched for
 * text areas, and those bound to this keyboard form the list. Adding and removing both end in
 * `design.updateKeyboardBinding`, called with true or false for one text area at a time. The list
 * is derived again on each render, so no copy of the bindings is kept here.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../../controls/popover.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The text areas that show the keyboard while they have the focus. */
export function KeyboardTargetsEditor({ widget: keyboard }: WidgetSectionProps) {
  const t = useTexts();
  // Subscribes to the widgets of the design, because the text areas can be anywhere in the tree
  // and their names can change while this is open.
  const widgets = useDesign((state) => state.widgets);
  const textareas = [...walkWidgets(widgets)].filter(({ type }) => type === 'lv_textarea');
  // Filtering keeps the same node objects. Both the removal below and the check in `TargetChoice`
  // compare by identity and would fail with copies.
  const bound = textareas.filter((textarea) => isTarget(keyboard, textarea));
  return (
    <ListEditor
      title={t('properties.keyboard.target')}
      items={bound}
      actions={
        <TargetChoice
          textareas={textareas}
          bound={bound}
          onChoose={(id) => design.updateKeyboardBinding(keyboard.id, id, true)}
        />
      }
      removeLabel={t('properties.keyboard.clear')}
      onChange={(left) =>
        bound
          .filter((textarea) => !left.includes(textarea))
          .forEach(({ id }) => design.updateKeyboardBinding(keyboard.id, id, false))
      }
      emptyText={t('properties.keyboard.unbound')}
    >
      {({ item }) => <span className="field">{item.varName}</span>}
    </ListEditor>
  );
}

/** Older projects name a single one. */
function isTarget({ keyboardTargetIds, properties }: WidgetNode, textarea: WidgetNode): boolean {
  // A list of ids wins as soon as it exists, even an empty one: `[]` means no targets, whatever
  // `target_textarea` says. Without a list, the single target is matched by its variable name and
  // not by its id.
  return keyboardTargetIds
    ? keyboardTargetIds.includes(textarea.id)
    : properties.target_textarea === textarea.varName;
}

interface TargetChoiceProps {
  readonly textareas: WidgetTree;
  /**
   * Must hold the same objects as `textareas`, since membership is tested by identity.
   */
  readonly bound: WidgetTree;
  readonly onChoose: (id: string) => void;
}

/**
 * Offers the text areas in a popover. Bound ones stay visible but disabled, so the user sees why
 * they cannot be chosen again. With no text areas at all, a note takes the place of the choices.
 */
function TargetChoice({ textareas, bound, onChoose }: TargetChoiceProps) {
  const t = useTexts();
  // Held here and not left to the popover, so that a choice can close it.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle>
        <button type="button" className="btn small">
          <Plus size={12} />
          {t('properties.keyboard.add')}
        </button>
      </PopoverToggle>
      <PopoverPanel label={t('properties.keyboard.target')} align="end" className="target-list">
        {textareas.length === 0 && <p className="muted">{t('properties.keyboard.noTargets')}</p>}
        {textareas.map((textarea) => {
          const isBound = bound.includes(textarea);
          return (
            <button
              key={textarea.id}
              type="button"
              className="popup-item"
              disabled={isBound}
              onClick={() => {
                onChoose(textarea.id);
                setIsOpen(false);
              }}
            >
              <span className="cut">{textarea.varName}</span>
              {isBound && <small>{t('properties.keyboard.bound')}</small>}
            </button>
          );
        })}
      </PopoverPanel>
    </Popover>
  );
}
