import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill';

const reader: string = require('zxing-wasm/reader/zxing_reader.wasm');

// Left alone, it would fetch its reader from outside.
prepareZXingModule({ overrides: { locateFile: () => reader } });

/** Many browsers have no reader of their own. */
export const detector = new BarcodeDetector({ formats: ['qr_code'] });
