using System.Numerics;
using System.Runtime.InteropServices;
using Casolet.Engine.Tests.Graphics;

namespace Casolet.Engine.Tests.Screen;

[Collection(nameof(HiddenWindow))]
public sealed partial class WindowTests : IDisposable
{
    const int CloseRequested = 0x210, TextEditing = 0x302, MouseWheel = 0x403, SoundDeviceAdded = 0x1100;
    const int EventSize = 128;

    // Time of the last scroll event, in hours. Each test uses another hour, so that its events don't count as part of an earlier swipe.
    static long hours;

    readonly StageObject page = new("page");

    public void Dispose()
    {
        Stage.ShouldDelayClosing = null;
        GameScreen.Resize(270, 480);
        page.DestroyNow();
    }

    [Fact]
    public void Window_stays_open_if_the_program_is_started_again_in_the_frame_of_closing()
    {
        Stage.ShouldDelayClosing = static () =>
        {
            Window.WasBroughtToFront = false;
            return true;
        };
        Assert.True(Push([CloseRequested]));
        var answer = Window.BringToFront();
        Window.ProcessEvents();
        Assert.True(answer.IsCompleted);
        Assert.True(Window.WasBroughtToFront);
    }

    [Theory]
    [InlineData(1.125f, 1f, .125f)]
    // The fingers move by 3.5 × 12 window pixels, or 168 pixels of the game screen. A mouse wheel scrolls as far with .672 notches.
    [InlineData(.672f, .27f, 1f, 2.23f)]
    public void Touchpad_scrolls_as_far_as_the_fingers_move_and_a_mouse_wheel_by_notches(float expected, params float[] reported)
    {
        GameScreen.Resize(270, 480);
        Input.Move(new Vector2(500, 500));
        var start = ++hours * 3_600_000_000_000;
        foreach (var notches in reported)
            Assert.True(Push([MouseWheel, 0, (int)start, (int)(start >> 32), 0, 0, 0, BitConverter.SingleToInt32Bits(notches)]));
        Window.ProcessEvents();
        Assert.Equal(expected, Input.Wheel, .001);
        Input.BeginFrame();
    }

    [Fact]
    public void Sound_device_that_is_connected_later_is_used()
    {
        UseAudioDriver("none");
        SoundDevice.Open();
        var began = Mixer.Time;
        Assert.True(SpinWait.SpinUntil(() =>
        {
            SoundDevice.Update(.02);
            return Mixer.Time > began;
        }, TimeSpan.FromMinutes(1)));
        UseAudioDriver("dummy");
        Assert.True(IsDevicePlaying(static () =>
        {
            Push([SoundDeviceAdded]);
            Window.ProcessEvents();
        }));
        Assert.True(SoundDevice.TryClose(TimeSpan.FromMinutes(1)));
    }

    [Fact]
    public void Sound_device_is_closed_during_a_pause_and_opened_again_after_it()
    {
        UseAudioDriver("dummy");
        SoundDevice.Open();
        Assert.True(IsDevicePlaying());
        SoundDevice.Pause(true);
        Assert.True(SpinWait.SpinUntil(static () => !IsMixing(), TimeSpan.FromMinutes(1)));
        SoundDevice.Pause(false);
        Assert.True(IsDevicePlaying());
        Assert.True(SoundDevice.TryClose(TimeSpan.FromMinutes(1)));
    }

    [Theory]
    [InlineData(270, 202)]
    [InlineData(540, 337)]
    public unsafe void Text_input_area_follows_the_cursor_of_the_input_field(int width, int x)
    {
        new StageObject("camera", page).Add<Camera>();
        var canvas = new StageObject("canvas", page);
        canvas.Add<Canvas>();
        var field = new StageObject("field", canvas).EnsureRect().Add<InputField>();
        field.Label = new StageObject("label", field.Object).EnsureRect().Add<Text>();
        field.Label.Fonts = new FontChain(Array.ConvertAll(["Quicksand-Bold", "NotoSansArabic-Bold"],
            static name => Gallery.BuiltContent.Load<Font>($"Fonts/{name}.ttf")!));
        (field.Label.Size, field.Label.Wraps) = (40, false);
        GameScreen.Resize(width, 480);
        field.Object.AnchoredPosition = new(270, 480);
        field.Focus();
        Stage.Step(.02);
        var area = new int[4];
        Assert.True(GetTextArea(*GetWindows(0), area, 0));
        Assert.Equal((x, 120), (area[0], area[1] + area[3] / 2));
        field.Value = "Casolet";
        Stage.Step(.02);
        Assert.True(GetTextArea(*GetWindows(0), area, 0));
        Assert.InRange(area[0], x + 10, x + 30);
        // Arabic runs from right to left.
        field.Value = "فاطمة";
        Stage.Step(.02);
        Assert.True(GetTextArea(*GetWindows(0), area, 0));
        Assert.InRange(area[0], x - 30, x - 5);
    }

    [Theory]
    [InlineData(true, "김민")]
    // The tests' window is hidden, so it doesn't have the focus.
    [InlineData(false, "김민지")]
    public void Keys_work_again_after_the_field_or_the_window_loses_the_focus_during_a_word(bool leavesField, string expected)
    {
        var field = new StageObject("field", page).Add<InputField>();
        field.Focus();
        field.Value = "김민";
        var word = Marshal.StringToCoTaskMemUTF8("지");
        Assert.True(Push([TextEditing, 0, 0, 0, 0, 0, (int)word, (int)(word >> 32)]));
        if (leavesField)
            field.Unfocus();
        Window.ProcessEvents();
        Marshal.FreeCoTaskMem(word);
        Input.Press(Key.Escape, shift: false, isRepeat: false);
        Stage.Step(.02);
        Assert.Equal((expected, true), (field.Value, Input.WasKeyPressed(Key.Escape)));
        Input.BeginFrame();
    }

    static bool Push(int[] happened)
    {
        Array.Resize(ref happened, EventSize / sizeof(int));
        return PushEvent(happened);
    }

    // Waits until a background thread has opened the device. Calls an action before each check.
    static bool IsDevicePlaying(Action? beforeCheck = null) => SpinWait.SpinUntil(() =>
    {
        beforeCheck?.Invoke();
        SoundDevice.Update(.02);
        return IsMixing();
    }, TimeSpan.FromMinutes(1));

    // Between updates, the mixer's time only advances while a device requests audio data.
    static bool IsMixing()
    {
        var before = Mixer.Time;
        Thread.Sleep(200);
        return Mixer.Time > before;
    }

    static void UseAudioDriver(string driver) => SetHint("SDL_AUDIO_DRIVER", driver, priority: 2);

    [LibraryImport("SDL3", EntryPoint = "SDL_PushEvent")]
    [return: MarshalAs(UnmanagedType.I1)]
    private static partial bool PushEvent(int[] happened);

    [LibraryImport("SDL3", EntryPoint = "SDL_SetHintWithPriority", StringMarshalling = StringMarshalling.Utf8)]
    private static partial byte SetHint(string name, string value, int priority);

    [LibraryImport("SDL3", EntryPoint = "SDL_GetWindows")]
    private static unsafe partial nint* GetWindows(nint count);

    [LibraryImport("SDL3", EntryPoint = "SDL_GetTextInputArea")]
    [return: MarshalAs(UnmanagedType.I1)]
    private static partial bool GetTextArea(nint window, int[] area, nint cursor);
}
