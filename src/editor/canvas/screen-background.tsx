import type { Screen } from '../../model/project/screen.ts';
import { ScreenGround } from '../preview/screen-ground.tsx';
import type { DesignState } from '../state/design-state.ts';
import { useDesign } from '../state/use-design.ts';

/** The edited screen behind its widgets, with what a style editor tries out on it. */
export function ScreenBackground() {
  const screen = useDesign(activeScreen);
  const tried = useDesign((state) => state.screenStylePreview);
  if (!screen) return null;
  const isTried = tried?.screenId === screen.id;
  return <ScreenGround screen={screen} look={isTried ? tried : undefined} />;
}

function activeScreen({ kzProject, activeScreenId }: DesignState): Screen | undefined {
  return kzProject?.screens.find(({ id }) => id === activeScreenId);
}
