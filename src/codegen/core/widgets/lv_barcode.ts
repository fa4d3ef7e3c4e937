import { notBuilt } from '../not-built.ts';

export const barcodeContext = () => notBuilt('lv_barcode');
