/*
 * Answers a request for design starting points in one of two forms. Briefs are ideas, and display
 * size plays no part in choosing them; ready layouts are made for the given width and height, and
 * it is an error if none fits. Both answers carry the seed, so the caller can send it again, and a
 * text that says what to do next.
 */
import { McpToolException } from '../../bridge/tool-exception.ts';
import { designBriefs } from './design-briefs.ts';
import { defaultOptionCount, designDirections } from './design-options.ts';
import type { ScreenKind } from './kinds.ts';

export interface DesignOptionsRequest {
  readonly kind: ScreenKind;
  /** "ready" gives layouts with the calls that build them, "brief" gives ideas. */
  readonly mode?: 'ready' | 'brief';
  readonly count?: number;
  /** Repeats an earlier answer. */
  readonly seed: number;
}

/** Starting points for one screen, so that two designs of the same request don't look alike. */
export function answerDesignOptions(
  { width, height }: { readonly width: number; readonly height: number },
  { kind, mode = 'ready', count = defaultOptionCount, seed }: DesignOptionsRequest,
) {
  // Picks out the two numbers, so that nothing else the caller's object holds gets into the
  // answer.
  const display = { width, height };
  if (mode === 'brief') {
    return {
      kind,
      mode,
      seed,
      display,
      briefs: designBriefs(kind, count, seed),
      next: afterBriefs,
    };
  }
  const options = designDirections(width, height, kind, count, seed);
  // Can happen on small displays, since layouts may decline a size. Throwing with a hint tells the
  // caller how to go on, which an empty list would not.
  if (options.length === 0) {
    throw new McpToolException({
      code: 'invalid-argument',
      message: `No ${kind} layout fits a ${width}x${height} display.`,
      hint: 'Design this screen yourself from parts (pattern_list) and ops_apply.',
    });
  }
  return { kind, seed, display, options, next: afterOptions };
}

const afterBriefs =
  'Pick one brief (or mix them) and design the screen yourself: theme_apply with its theme, then lay out the screen with your own widgets (ops_apply) and the small parts in useParts (pattern_list mode "free" lists them) - avoid the ready-made blocks in avoid. Build the hero element big, add the details, use the user\'s real content, and wire the interactions with widget_set_events. Then design_autofix and design_lint. If it does not come out well, call design_options with mode "ready" for a safe layout.';

/**
 * Names tools that the caller is to run in this order, so it has to change along with them.
 */
const afterOptions =
  "Pick one option (or mix them), run its calls in order with the user's real texts and values instead of the examples, then add your own widgets in ownParts with ops_apply and wire the interactions with widget_set_events. Run design_autofix and design_lint at the end. Call design_options again for other directions.";
