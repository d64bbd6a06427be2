namespace Casolet.Engine;

/// <summary>Runs the frames, always in the same order.</summary>
public static class Stage
{
    public static bool IsQuitting { get; private set; }

    /// <summary>One frame without window and drawing: what tests and benchmarks step.</summary>
    public static void Step(double seconds)
    {
        Clock.Advance(seconds);
        Pointer.Step();
        Callbacks.RunStarts();
        Callbacks.RunUpdates();
        Events<FrameEvent>.Send(default);
        Routines.Step();
        Timer.Step();
        Motions.Step();
        Callbacks.RunLateUpdates();
        PendingDestroys.Run();
        Callbacks.RunStarts();
        Layouts.Run();
    }

    internal static void Pause(bool isPaused)
    {
        Callbacks.Tell(nameof(Stagehand.ApplicationPaused), hand => hand.ApplicationPaused(isPaused));
        Events<ApplicationPauseEvent>.Send(new(isPaused));
    }

    internal static void Focus(bool hasFocus) =>
        Callbacks.Tell(nameof(Stagehand.ApplicationFocused), hand => hand.ApplicationFocused(hasFocus));

    /// <summary>Ends the program after this frame. From now on nothing new comes to life by being asked for.</summary>
    public static void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Callbacks.Tell(nameof(Stagehand.ApplicationQuit), static hand => hand.ApplicationQuit());
        Events<ApplicationQuitEvent>.Send(default);
    }
}
