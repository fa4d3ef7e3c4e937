/** "0 KB", "0.3 KB", "1.5 MB" */
export function formatFileSize(bytes = 0): string {
  if (bytes === 0) return '0 KB';
  const kilobytes = bytes / 1024;
  return kilobytes < 1024 ? `${oneDecimal(kilobytes)} KB` : `${oneDecimal(kilobytes / 1024)} MB`;
}

/** Unlike `toFixed` alone, halves go up. */
const oneDecimal = (value: number) => (Math.round(value * 10) / 10).toFixed(1);
