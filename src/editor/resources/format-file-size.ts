/** "0 KB", "0.3 KB", "1.5 MB" */
export function formatFileSize(bytes = 0): string {
  if (bytes === 0) return '0 KB';
  const kilobytes = bytes / 1024;
  // 1572864 bytes are 1536 KB, which reaches 1024, hence "1.5 MB".
  return kilobytes < 1024 ? `${kilobytes.toFixed(1)} KB` : `${(kilobytes / 1024).toFixed(1)} MB`;
}
