import { createHash, type KeyLike, sign, verify } from 'node:crypto';

// A signature stands for the manifest and the module together.

export const signatureFileName = 'manifest.sig';

/** Signs a plug-in with the private key of whoever distributes the application. */
export function signPlugin(manifest: Uint8Array, main: Uint8Array, privateKey: KeyLike): string {
  return sign(null, signedMessage(manifest, main), privateKey).toString('base64');
}

export function verifyPluginSignature(
  manifest: Uint8Array,
  main: Uint8Array,
  signatureText: string,
  trustedKeys: readonly string[],
): boolean {
  const signature = Buffer.from(signatureText.trim(), 'base64');
  const message = signedMessage(manifest, main);
  return trustedKeys.some((key) => {
    try {
      return verify(null, message, key, signature);
    } catch {
      // No key at all, or none of this kind.
      return false;
    }
  });
}

const signedMessage = (...files: readonly Uint8Array[]): Buffer =>
  Buffer.concat(files.map((file) => createHash('sha256').update(file).digest()));
