/**
 * When an entry of a list is removed by its own button, the same button of the next entry gets the
 * focus, that of the one before, or what is left nearby. The browser would drop it, and the
 * keyboard begin anew.
 */
export function keepFocusInLists(): void {
  // Some lists are drawn anew only when there is time.
  const changes = new MutationObserver(() => {
    const isLost = document.activeElement === document.body && lastButton?.isConnected === false;
    if (lastButton && isLost) findSuccessor(lastButton)?.focus();
  });
  document.addEventListener('focusin', ({ target }) => {
    changes.disconnect();
    lastButton = target instanceof HTMLButtonElement ? target : undefined;
    if (lastButton) surroundings.set(lastButton, levelsAround(lastButton));
    const around = lastButton?.closest(panel);
    if (around) changes.observe(around, { childList: true, subtree: true });
  });
  const leave = ({ target }: Event) => {
    if (lastButton?.contains(target as Node)) return;
    lastButton = undefined;
    changes.disconnect();
  };
  document.addEventListener('pointerdown', leave, true);
}

/** The button that has had the focus until now. */
let lastButton: Element | undefined;

/** What had the focus, even if it has just gone with the frame that it was in. */
export const focusedElement = (): Element | null =>
  document.activeElement === document.body && lastButton?.isConnected === false
    ? lastButton
    : document.activeElement;

/** For a button that is gone, and had the focus once. */
export function findSuccessor(button: Element): HTMLElement | undefined {
  const levels = surroundings.get(button) ?? [];
  const left = levels.filter(({ parent }) => parent.isConnected && parent.closest(panel));
  const entries = left[0]?.neighbours.filter((entry) => entry?.isConnected) ?? [];
  return (
    entries.flatMap(enabledButtons).find((other) => nameOf(other) === nameOf(button)) ??
    left.flatMap(({ parent }) => enabledButtons(parent))[0]
  );
}

/** What closes as a whole, or makes way for something else, has no neighbours. */
const panel = '.pane, [role=dialog]';

/** An element that a button is in, and what stands there beside it. */
interface Level {
  readonly parent: Element;
  readonly neighbours: readonly (Element | null)[];
}

/** Of each button when it got the focus, from the inside out. */
const surroundings = new WeakMap<Element, readonly Level[]>();

function levelsAround(button: Element): readonly Level[] {
  const levels: Level[] = [];
  for (let element = button; element.parentElement; element = element.parentElement) {
    const { parentElement: parent, nextElementSibling, previousElementSibling } = element;
    levels.push({ parent, neighbours: [nextElementSibling, previousElementSibling] });
  }
  return levels;
}

const enabledButtons = (element: Element | null): readonly HTMLButtonElement[] => [
  ...(element?.querySelectorAll<HTMLButtonElement>('button:enabled') ?? []),
];

const nameOf = (button: Element): string | null => button.ariaLabel ?? button.textContent;
