/* No minimise or maximise box: the window is as large as the display */
#define SIMULATOR_WINDOW_STYLE (WS_CAPTION | WS_SYSMENU)
#define SIMULATOR_KEY_QUEUE_SIZE 64

static HWND g_hwnd;
static uint32_t g_framebuffer[SIMULATOR_WIDTH * SIMULATOR_HEIGHT]; /* 0x00RRGGBB, top row first */

static lv_point_t g_pointer_point;
static bool g_pointer_pressed;

static uint32_t g_key_queue[SIMULATOR_KEY_QUEUE_SIZE];
static uint8_t g_key_queue_head;
static uint8_t g_key_queue_tail;

static void simulator_enqueue_key(uint32_t key)
{
    uint8_t next = (g_key_queue_tail + 1) % SIMULATOR_KEY_QUEUE_SIZE;
    if (next == g_key_queue_head) return;
    g_key_queue[g_key_queue_tail] = key;
    g_key_queue_tail = next;
}

static bool simulator_dequeue_key(uint32_t *key)
{
    if (g_key_queue_head == g_key_queue_tail) return false;
    *key = g_key_queue[g_key_queue_head];
    g_key_queue_head = (g_key_queue_head + 1) % SIMULATOR_KEY_QUEUE_SIZE;
    return true;
}

/* The keys that type no character; 0 for all others */
static uint32_t simulator_control_key(WPARAM virtual_key)
{
    switch (virtual_key) {
        case VK_BACK: return LV_KEY_BACKSPACE;
        case VK_RETURN: return LV_KEY_ENTER;
        case VK_DELETE: return LV_KEY_DEL;
        case VK_LEFT: return LV_KEY_LEFT;
        case VK_RIGHT: return LV_KEY_RIGHT;
        case VK_UP: return LV_KEY_UP;
        case VK_DOWN: return LV_KEY_DOWN;
        case VK_HOME: return LV_KEY_HOME;
        case VK_END: return LV_KEY_END;
        case VK_TAB: return (GetKeyState(VK_SHIFT) & 0x8000) ? LV_KEY_PREV : LV_KEY_NEXT;
        case VK_ESCAPE: return LV_KEY_ESC;
        default: return 0;
    }
}

static void simulator_point_at(LPARAM position)
{
    g_pointer_point.x = GET_X_LPARAM(position);
    g_pointer_point.y = GET_Y_LPARAM(position);
}

static void simulator_paint(HWND hwnd)
{
    BITMAPINFO info = {0};
    info.bmiHeader.biSize = sizeof(info.bmiHeader);
    info.bmiHeader.biWidth = SIMULATOR_WIDTH;
    info.bmiHeader.biHeight = -SIMULATOR_HEIGHT; /* Negative: the top row comes first */
    info.bmiHeader.biPlanes = 1;
    info.bmiHeader.biBitCount = 32;
    info.bmiHeader.biCompression = BI_RGB;

    PAINTSTRUCT paint;
    HDC dc = BeginPaint(hwnd, &paint);
    StretchDIBits(dc, 0, 0, SIMULATOR_WIDTH, SIMULATOR_HEIGHT, 0, 0, SIMULATOR_WIDTH, SIMULATOR_HEIGHT,
                  g_framebuffer, &info, DIB_RGB_COLORS, SRCCOPY);
    EndPaint(hwnd, &paint);
}

static LRESULT CALLBACK simulator_wnd_proc(HWND hwnd, UINT message, WPARAM w_param, LPARAM l_param)
{
    switch (message) {
        case WM_MOUSEMOVE:
            simulator_point_at(l_param);
            return 0;
        case WM_LBUTTONDOWN:
            simulator_point_at(l_param);
            g_pointer_pressed = true;
            SetFocus(hwnd);
            SetCapture(hwnd);
            return 0;
        case WM_LBUTTONUP:
            simulator_point_at(l_param);
            g_pointer_pressed = false;
            ReleaseCapture();
            return 0;
        case WM_CHAR:
            if (w_param >= 32) simulator_enqueue_key((uint32_t)w_param);
            return 0;
        case WM_KEYDOWN: {
            uint32_t key = simulator_control_key(w_param);
            if (key != 0) simulator_enqueue_key(key);
            return 0;
        }
        case WM_PAINT:
            simulator_paint(hwnd);
            return 0;
        case WM_DESTROY:
            PostQuitMessage(0);
            return 0;
        default:
            return DefWindowProc(hwnd, message, w_param, l_param);
    }
}

static int simulator_window_init(void)
{
    WNDCLASS window_class = {0};
    window_class.lpfnWndProc = simulator_wnd_proc;
    window_class.hInstance = GetModuleHandle(NULL);
    window_class.hCursor = LoadCursor(NULL, IDC_ARROW);
    window_class.lpszClassName = "TarnwickSimulator";
    RegisterClass(&window_class);

    RECT rect = {0, 0, SIMULATOR_WIDTH, SIMULATOR_HEIGHT};
    AdjustWindowRect(&rect, SIMULATOR_WINDOW_STYLE, FALSE);
    g_hwnd = CreateWindow("TarnwickSimulator", "Tarnwick Simulator", SIMULATOR_WINDOW_STYLE,
                          CW_USEDEFAULT, CW_USEDEFAULT, rect.right - rect.left, rect.bottom - rect.top,
                          NULL, NULL, window_class.hInstance, NULL);
    if (g_hwnd == NULL) return 0;
    ShowWindow(g_hwnd, SW_SHOW);
    UpdateWindow(g_hwnd);
    SetWindowPos(g_hwnd, HWND_TOPMOST, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
    return 1;
}
