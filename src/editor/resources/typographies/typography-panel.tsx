/*
 * Puts the list of typographies beside the details of the selected one and owns the selection, a
 * pair of id and language. The list, the card and the tabs report back through `select`, and the
 * typography and variant to show are looked up again on each render.
 */
import { useState } from 'react';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import {
  findTypography,
  pickTypographyVariant,
} from '../../../model/typographies/typography-lookup.ts';
import type { DesignState } from '../../state/design-state.ts';
import { useDesign } from '../../state/use-design.ts';
import { TypographyCard } from './typography-card.tsx';
import { TypographyList } from './typography-list.tsx';
import { TypographyVariantEditor } from './typography-variant-editor.tsx';
import { VariantTabs } from './variant-tabs.tsx';
import './typographies.css';

export interface TypographyPanelProps {
  /** Another panel wants a typography to be seen. */
  readonly focusRequest: DesignState['focusTypographyRequest'];
}

/** The named text styles of the project: which font, how large, and what it takes in the product. */
export function TypographyPanel({ focusRequest }: TypographyPanelProps) {
  const typographies = withDefaultTypography(useDesign(({ kzProject }) => kzProject?.typographies));
  const [selected, setSelected] = useState({
    id: focusRequest?.id ?? defaultTypographyId,
    language: '',
  });
  const [answeredToken, setAnsweredToken] = useState(focusRequest?.token);
  // Each request has a token, so asking twice for the same id still moves the selection. The state
  // is set during render, and storing the token is what ends it: on the next pass both tokens
  // match. A request present at mount is already covered by the initial state.
  if (focusRequest && focusRequest.token !== answeredToken) {
    setAnsweredToken(focusRequest.token);
    setSelected({ id: focusRequest.id, language: '' });
  }
  // The list and the card pass only an id, which resets the language to `''`; the tabs pass both.
  const select = (id: string, language = '') => setSelected({ id, language });
  // An id that is no longer listed shows the first typography instead, without changing the stored
  // selection.
  const typography = findTypography(typographies, selected.id) ?? typographies[0];
  const variant = typography && pickTypographyVariant(typography, selected.language);
  return (
    <div className="typographies">
      <TypographyList typographies={typographies} selectedId={typography?.id} onSelect={select} />
      {typography && variant && (
        // Another one is read from its top.
        <div key={typography.id} className="typography-details">
          <TypographyCard typography={typography} onSelect={select} />
          <VariantTabs
            typography={typography}
            language={variant.language}
            onSelect={(language) => select(typography.id, language)}
          />
          <TypographyVariantEditor
            key={`${typography.id}\n${variant.language}`}
            typography={typography}
            variant={variant}
            typographies={typographies}
          />
        </div>
      )}
    </div>
  );
}
