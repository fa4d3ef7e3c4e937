/* Writes an image of 0x00RRGGBB pixels as a PPM file. 0 when that fails. */
static int kz54_write_ppm(const char *path, const uint32_t *pixels, int width, int height)
{
    FILE *file = fopen(path, "wb");
    if (file == NULL) return 0;
    int is_written = fprintf(file, "P6\n%d %d\n255\n", width, height) > 0;
    for (int i = 0; i < width * height && is_written; i++) {
        uint32_t p = pixels[i];
        uint8_t rgb[3] = {(p >> 16) & 0xFF, (p >> 8) & 0xFF, p & 0xFF};
        is_written = fwrite(rgb, 1, sizeof(rgb), file) == sizeof(rgb);
    }
    /* A full disk may only show here */
    return fclose(file) == 0 && is_written;
}
