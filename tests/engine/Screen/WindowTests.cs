using System.Runtime.InteropServices;
using Casolet.Engine.Tests.Graphics;
using Xunit;

namespace Casolet.Engine.Tests.Screen;

[Collection(nameof(HiddenWindow))]
public sealed partial class WindowTests : IDisposable
{
    const int Quit = 0x100;
    const int EventSize = 128;

    public void Dispose() => Stage.HoldsClosing = null;

    [Fact]
    public void Whoever_closes_the_window_and_starts_the_program_again_within_one_frame_wants_it_after_that()
    {
        Stage.HoldsClosing = static () =>
        {
            Window.IsWanted = false;
            return true;
        };
        Assert.True(Push([Quit, .. new int[EventSize / sizeof(int) - 1]]));
        var answer = Window.ComeToFront();
        Window.TakeEvents();
        Assert.True(answer.IsCompleted);
        Assert.True(Window.IsWanted);
    }

    [LibraryImport("SDL3", EntryPoint = "SDL_PushEvent")]
    [return: MarshalAs(UnmanagedType.I1)]
    private static partial bool Push(int[] happened);
}
