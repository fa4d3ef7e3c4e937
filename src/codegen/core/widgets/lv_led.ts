import { notBuilt } from '../not-built.ts';

export const ledContext = () => notBuilt('lv_led');
