/** Device storage key of the paired card reader's serial number. */
export const readerKey = 'readerId';
