import { notBuilt } from '../not-built.ts';

export const colorwheelContext = () => notBuilt('lv_colorwheel');
