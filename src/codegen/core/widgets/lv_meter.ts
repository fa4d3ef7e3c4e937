import { notBuilt } from '../not-built.ts';

export const meterContext = () => notBuilt('lv_meter');
