using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Initial settings of the game window.</summary>
public sealed record WindowOptions(string Title, int Width = 540, int Height = 960)
{
    /// <summary>The image that fills the screen until there is something else to draw: width, height and RGBA pixels, bottom row first.</summary>
    public (int Width, int Height, byte[] Pixels)? SplashImage { get; init; }

    /// <summary>Whether to draw without a visible window, as tests do. On Linux, this doesn't need a display.</summary>
    public bool IsHidden { get; init; }
}

/// <summary>Thrown when there is no display for a window, or no suitable OpenGL version to draw with.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>The game's only native window. Receives the system's events and draws the frames.</summary>
public static unsafe class Window
{
    static SDL_Window* window;
    static SDL_GLContextState* context;
    static bool mustDraw = true;
    static Texture? splashTexture;
    static TaskCompletionSource? wanted;
    static Rect written;

    public static bool IsOpen => window != null;

    public static bool IsMinimised { get; private set; }

    /// <summary>The system's scale factor for content on this display, such as 2 for 200 %; 0 if unknown.</summary>
    internal static float DisplayScale => window == null ? 0 : SDL_GetWindowDisplayScale(window);

    public static string GraphicsCard => Gpu.Name;

    /// <summary>Version of OpenGL and of the graphics driver.</summary>
    public static string GraphicsVersion => Gpu.Version;

    public static int TargetFrameRate { get; set; } = 60;

    public static string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    internal static void Open(WindowOptions options)
    {
        NativeHeap.ConfigureMalloc();
        if (options.IsHidden && OperatingSystem.IsLinux())
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
            // Keep the OpenGL driver loaded after the window is closed. Threads that have used the driver still call it when they end.
            NativeLibrary.TryLoad("libEGL.so.1", out _);
        }
        // Input fields draw the unfinished word of an input method, because macOS and Wayland don't. Stop the other systems from drawing it, too.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // By default, SDL prevents the display from turning off and locking while the game is open, even if nobody is playing.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        // By default, SDL turns off the desktop's visual effects while the game is open, which only helps full-screen games.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        // Without these hints, SDL sends the same event when the player closes the window and when the system ends the program.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        // SDL_Init can hang if another process is started at the same time.
        lock (Companion.Starting)
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
                throw new NoWindowException($"No display was found to open a window on ({SDL_GetError()})");
        Ask(SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var look = options.IsHidden
            ? SDL_WindowFlags.SDL_WINDOW_HIDDEN
            : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        // On systems that measure windows in pixels, the window must be larger if the display has a high resolution.
        var scale = options.IsHidden ? 1 : Math.Max(SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()), 1);
        var (width, height) = FitToScreen((int)(options.Width * scale), (int)(options.Height * scale));
        window = SDL_CreateWindow(options.Title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | look);
        if (window == null)
            throw new NoWindowException($"The window can't be opened: {SDL_GetError()}");
        context = CreateContext();
        if (context == null)
        {
            Ask(SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_ES, 0);
            context = CreateContext();
        }
        if (context == null)
        {
            var reason = SDL_GetError();
            Close();
            throw new NoWindowException($"The graphics card has neither OpenGL 3.3 nor OpenGL ES 3.0: {reason}");
        }
        Gpu.Use(static name => (nint)SDL_GL_GetProcAddress(name));
        SDL_GL_SetSwapInterval(Gpu.IsSoftware ? 0 : 1);
        X11Connection.SaveWhenLost();
        WindowsSession.SaveWhenEnded(window);
        UpdateSize();
        if (options.SplashImage is { } first)
        {
            splashTexture = new Texture(first.Width, first.Height, first.Pixels) { IsExcludedFromTexturePages = true };
            ShowSplash();
        }
    }

    // Scales the window down if it doesn't fit the display, and leaves room for the title bar.
    static (int Width, int Height) FitToScreen(int width, int height)
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) || width <= free.w && height <= free.h)
            return (width, height);
        var share = .94f * Math.Min((float)free.w / width, (float)free.h / height);
        return ((int)(width * share), (int)(height * share));
    }

    static void Ask(SDL_GLProfile profile, int minorVersion)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, minorVersion);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)profile);
    }

    // Returns null if OpenGL is missing or too old. Windows may provide version 1.1, even if a newer one is requested.
    static SDL_GLContextState* CreateContext()
    {
        var made = SDL_GL_CreateContext(window);
        if (made == null || (nint)SDL_GL_GetProcAddress("glGenVertexArrays") != 0)
            return made;
        SDL_GL_DestroyContext(made);
        return null;
    }

    internal static void Close()
    {
        if (window == null)
            return;
        Gpu.Disable();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
        window = null;
    }

    /// <summary>Sets the icon that taskbars and lists of windows show.</summary>
    /// <param name="path">Path of a PNG file. If it can't be read, the system's default icon stays.</param>
    public static void SetIcon(string path)
    {
        var icon = SDL_LoadPNG(path);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Opens a web page, a mail address or a folder in the system's default program.</summary>
    public static bool OpenLink(string address) => SDL_OpenURL(address);

    /// <summary>Whether a native message box is open. The main loop doesn't run until the player closes it.</summary>
    internal static bool IsShowingSystemMessage { get; private set; }

    /// <summary>
    /// Shows a native message box if the game can't draw its own. Puts each sentence on its own line, because not all systems wrap text.
    /// </summary>
    public static void ShowSystemMessage(string title, string text)
    {
        IsShowingSystemMessage = true;
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text.Replace(". ", ".\n"), window);
        IsShowingSystemMessage = false;
    }

    public static void StartTextInput()
    {
        SDL_StartTextInput(window);
        X11InputMethod.Begin(window);
    }

    /// <summary>
    /// Tells the system where the text cursor is, so that an on-screen keyboard doesn't cover it, and input methods (as for Chinese) show their
    /// suggestions next to it.
    /// </summary>
    /// <param name="caret">Area of the text cursor on the game screen.</param>
    internal static void SetTextInputArea(Rect caret)
    {
        var place = GameScreen.ToWindow(caret);
        if (place == written)
            return;
        written = place;
        var density = SDL_GetWindowPixelDensity(window);
        var (corner, size) = (place.Min / density, place.Size / density);
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window, &area, 0);
    }

    public static void StopTextInput()
    {
        SDL_StopTextInput(window);
        // An event that is still in the queue would restore the word, and the game ignores keys while a word is unfinished.
        SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_TEXT_EDITING);
        Input.Composition = "";
    }

    /// <summary>Makes the input method discard its unfinished word.</summary>
    internal static void ClearComposition()
    {
        // SDL_ClearComposition isn't enough: some input methods would write the word again with the next letter.
        StopTextInput();
        StartTextInput();
    }

    /// <inheritdoc cref="X11InputMethod.FinishWord"/>
    internal static string FinishWordOfInputMethod() => X11InputMethod.FinishWord(window);

    /// <summary>Set to true when the player starts the game again while it is running. Never reset automatically.</summary>
    public static bool WasBroughtToFront { get; set; }

    /// <summary>Brings the window to the front in the next frame. Thread-safe. The task never completes if the program ends first.</summary>
    public static Task BringToFront()
    {
        var asked = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        return (Interlocked.CompareExchange(ref wanted, asked, null) ?? asked).Task;
    }

    internal static void ProcessEvents()
    {
        Input.BeginFrame();
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e);
        // Without the focus, the input method discards its unfinished word and doesn't report that.
        if (Input.Composition is { Length: > 0 } word && SDL_GetKeyboardFocus() == null)
        {
            ClearComposition();
            Input.Write(word);
        }
        // Bring the window to the front if that was requested. Do this after all events, because one of them may have closed the game.
        if (Stage.IsQuitting || Interlocked.Exchange(ref wanted, null) is not { } asked)
            return;
        WindowActivation.Follow(window);
        WasBroughtToFront = true;
        asked.SetResult();
    }

    /// <summary>Draws a frame if anything has changed since the last one. Returns whether a frame was drawn.</summary>
    internal static bool Draw()
    {
        if (IsMinimised || IsOccluded && !mustDraw)
            return false;
        if (Scene.LastDrawnVersion == Scene.Version && !mustDraw)
            return false;
        Scene.LastDrawnVersion = Scene.Version;
        mustDraw = false;
        if (splashTexture != null && DrawOrder.GetSortedRenderers().IsEmpty)
        {
            ShowSplash();
            return true;
        }
        splashTexture?.Destroy();
        splashTexture = null;
        Camera.DrawAll();
        if (IsOpen)
            SDL_GL_SwapWindow(window);
        return true;
    }

    // Whether the window is on a hidden virtual desktop or, on some systems, completely covered by others.
    static bool IsOccluded => window != null
        && ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_OCCLUDED) != 0 || X11Visibility.IsOnHiddenDesktop(window));

    /// <summary>Returns a screenshot of the game screen as a new texture.</summary>
    public static Texture Capture()
    {
        var (width, height) = GameScreen.PixelSize;
        var target = new RenderTarget(width, height);
        Camera.DrawScreen(target);
        var picture = target.Copy();
        target.Destroy();
        return picture;
    }

    // Whether a mouse event was created for a finger that rests beside the game screen.
    static bool IsRestingFinger(SDL_MouseID mouse) => mouse == SDL_TOUCH_MOUSEID && Input.IsFirstFingerOutside;

    static void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Stage.Close();
                break;
            // On macOS, the player has chosen to quit in the menu. On other systems, the connection to the display is lost.
            case SDL_EventType.SDL_EVENT_QUIT when OperatingSystem.IsMacOS():
                Stage.Close();
                break;
            case SDL_EventType.SDL_EVENT_QUIT:
                Stage.ShutDown();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                UpdateSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                mustDraw = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                IsMinimised = true;
                Stage.Pause(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED when IsMinimised:
                IsMinimised = false;
                Stage.Pause(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                SoundDevice.OpenIfMissing();
                Stage.OnFocusChanged(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Input.EndAllTouches();
                Stage.OnFocusChanged(false);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                SoundDevice.OpenIfMissing();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !e.adevice.recording:
                SoundDevice.OnDeviceRemoved(e.adevice.which);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when IsRestingFinger(e.motion.which):
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsRestingFinger(e.button.which):
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Move(Place(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Input.Press(Place(e.button.x, e.button.y), isFinger: e.button.which == SDL_TOUCH_MOUSEID);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Input.Release(Place(e.button.x, e.button.y));
                break;
            // Ignore the fingers on a touchpad: they move the mouse.
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when SDL_GetTouchDeviceType(e.tfinger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT:
                Input.PressFinger((ulong)e.tfinger.fingerID, Place(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.MoveFinger((ulong)e.tfinger.fingerID, Place(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Input.ReleaseFinger((ulong)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Input.CancelFinger((ulong)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Scroll(TouchpadScrolling.ToWheelNotches(new(e.wheel.x, e.wheel.y), e.wheel.timestamp, SDL_GetWindowPixelDensity(window)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !X11InputMethod.IsLateReturn(e.key.scancode):
                if (ConvertKey(e.key) is var pressed and not Key.None)
                    Input.Press(pressed, (e.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, e.key.repeat);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                if (ConvertKey(e.key) is var released and not Key.None)
                    Input.Release(released);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Write(ReadUtf8(e.text.text));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Composition = ReadUtf8(e.edit.text);
                break;
        }
    }

    static string ReadUtf8(byte* text) => Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(text));

    static Vector2 Place(in SDL_TouchFingerEvent finger)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        return Place(finger.x * width, finger.y * height);
    }

    static Vector2 Place(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return GameScreen.FromWindow(x * density, y * density);
    }

    static Key ConvertKey(in SDL_KeyboardEvent e)
    {
        if ((e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0)
            return e.key switch
            {
                SDL_Keycode.SDLK_C => Key.Copy,
                SDL_Keycode.SDLK_V => Key.Paste,
                SDL_Keycode.SDLK_X => Key.Cut,
                SDL_Keycode.SDLK_A => Key.SelectAll,
                _ => Key.None,
            };
        return e.key switch
        {
            SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
            SDL_Keycode.SDLK_MENU or SDL_Keycode.SDLK_APPLICATION => Key.Menu,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_TAB => Key.Tab,
            _ => Key.None,
        };
    }

    static void UpdateSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        GameScreen.Resize(width, height);
        SDL_Rect safe;
        var density = SDL_GetWindowPixelDensity(window);
        GameScreen.SetSafeArea(SDL_GetWindowSafeArea(window, &safe)
            ? new Rect(safe.x * density, safe.y * density, safe.w * density, safe.h * density)
            : new Rect(0, 0, width, height));
        mustDraw = true;
    }

    static void ShowSplash()
    {
        GameScreen.ApplyViewport();
        // Clear the window around the game screen, which the image doesn't cover. Graphics cards may show old memory content there.
        RenderTarget.Clear(Color.Black);
        RenderTarget.Cover(splashTexture!, null, 0);
        SDL_GL_SwapWindow(window);
    }
}
