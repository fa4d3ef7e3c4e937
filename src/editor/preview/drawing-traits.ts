import { type LvglProfileId, profileIdOf } from '../../model/lvgl/versions.ts';

/** How an LVGL major draws where the majors differ, for the previews to do the same. */
export interface DrawingTraits {
  /** An opacity is applied twice to letters, that of the widgets around as well. */
  readonly fadesLettersTwice: boolean;
  /** Text areas show their cursor, which stands at the end of the text. */
  readonly showsTextEnd: boolean;
  /** The user's border and padding make a cursor larger, whatever state the widget is in. */
  readonly fitsCursorsToStyle: boolean;
  /** A cursor has half the space between two letters on either side. */
  readonly spacesCursors: boolean;
  /** A level bar has one pixel more than its value asks for. */
  readonly lengthensLevelBars: boolean;
  /** The knob of an arc stays on the track when padding moves the indicator inwards. */
  readonly keepsArcKnobsOnTrack: boolean;
  /** A chart marks the place of a cursor with a dot, and not only with lines. */
  readonly dotsChartCursors: boolean;
  /** A chart's values beyond the range of their axis stand at its end. */
  readonly keepsChartsToRange: boolean;
  /** The border of a button matrix moves the buttons. Otherwise it only leaves them less room. */
  readonly bordersMoveButtons: boolean;
  /** A generated list has the gaps of the theme. Otherwise only the user's own. */
  readonly spacesListItems: boolean;
  /** The texts of a list, other than those of its buttons, have as many lines as they need. */
  readonly wrapsListTexts: boolean;
  /** Children that may be seen outside a container still end where its shadow does. */
  readonly cutsOverflowAtShadow: boolean;
  /** An outline without padding begins on the last pixel of the object, and not beside it. */
  readonly outlinesBeginInside: boolean;
  /** An image that is turned about its middle may lie a pixel beside it, within border and padding. */
  readonly movesTurnedImages: boolean;
  /** A label shows nothing of its text in its padding and below. */
  readonly cutsLabelsAtPadding: boolean;
  /** The text of a drop-down stands in the middle, whatever the padding above it. */
  readonly centersDropdownTexts: boolean;
  /** The first cell of a table shows the table's state before anybody has touched one. */
  readonly startsAtFirstCell: boolean;
  /** A QR code gets more modules than it needs when there is room for them. */
  readonly fillsQrCodes: boolean;
  /**
   * An image stands in the middle of its widget, whatever the padding, and has its round corners.
   * Background images have them as well.
   */
  readonly centersImages: boolean;
  /** A switch that is higher than wide goes up and down. */
  readonly hasUprightSwitches: boolean;
  /** The knob of a switch has a pixel more than its height. */
  readonly widensSwitchKnobs: boolean;
  /** Where the lines of a span widget end for want of room, the last span is not broken. */
  readonly unwrapsLastSpan: boolean;
  /** The placeholder of a text area lies where the text would, and not in the whole widget. */
  readonly fitsPlaceholders: boolean;
  /** The tabs of a tab view are objects, and not the buttons of a matrix. */
  readonly hasTabObjects: boolean;
  /** The coloured part of a switch lies inside its border, and not over it. */
  readonly bordersNarrowSwitches: boolean;
  /** A disabled drop-down is greyed out. */
  readonly greysDropdowns: boolean;
  /** A calendar writes the days of other months in a grey of their own. */
  readonly greysOtherMonths: boolean;
  /** What is pressed or disabled has its background image darkened or greyed out as well. */
  readonly filtersImages: boolean;
}

export function drawingTraitsOf(versionId: string | undefined): DrawingTraits {
  return drawingTraits[profileIdOf(versionId)];
}

const drawingTraits: Readonly<Record<LvglProfileId, DrawingTraits>> = {
  v8: {
    fadesLettersTwice: true,
    showsTextEnd: false,
    fitsCursorsToStyle: true,
    spacesCursors: false,
    lengthensLevelBars: true,
    keepsArcKnobsOnTrack: true,
    dotsChartCursors: true,
    keepsChartsToRange: false,
    bordersMoveButtons: false,
    spacesListItems: true,
    wrapsListTexts: false,
    cutsOverflowAtShadow: false,
    outlinesBeginInside: true,
    movesTurnedImages: true,
    cutsLabelsAtPadding: false,
    centersDropdownTexts: false,
    startsAtFirstCell: true,
    fillsQrCodes: true,
    centersImages: false,
    hasUprightSwitches: false,
    widensSwitchKnobs: true,
    unwrapsLastSpan: true,
    fitsPlaceholders: false,
    hasTabObjects: false,
    bordersNarrowSwitches: false,
    greysDropdowns: false,
    greysOtherMonths: true,
    filtersImages: false,
  },
  v9: {
    fadesLettersTwice: false,
    showsTextEnd: true,
    fitsCursorsToStyle: false,
    spacesCursors: true,
    lengthensLevelBars: false,
    keepsArcKnobsOnTrack: false,
    dotsChartCursors: false,
    keepsChartsToRange: true,
    bordersMoveButtons: true,
    spacesListItems: false,
    wrapsListTexts: true,
    cutsOverflowAtShadow: true,
    outlinesBeginInside: false,
    movesTurnedImages: false,
    cutsLabelsAtPadding: true,
    centersDropdownTexts: true,
    startsAtFirstCell: false,
    fillsQrCodes: false,
    centersImages: true,
    hasUprightSwitches: true,
    widensSwitchKnobs: false,
    unwrapsLastSpan: false,
    fitsPlaceholders: true,
    hasTabObjects: true,
    bordersNarrowSwitches: true,
    greysDropdowns: true,
    greysOtherMonths: false,
    filtersImages: true,
  },
};
