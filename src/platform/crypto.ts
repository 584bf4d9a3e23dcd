import * as Crypto from 'expo-crypto';

/** A version 4 UUID. */
export const randomId = () => Crypto.randomUUID();

/** As hexadecimal text. */
export const sha256 = (text: string) => Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);
