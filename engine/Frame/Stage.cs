namespace Casolet.Engine;

/// <summary>Runs the frames, always in the same order.</summary>
public static class Stage
{
    public static bool IsQuitting { get; private set; }

    /// <summary>Opens the window, runs the start and then frame after frame until somebody quits.</summary>
    public static void Run(WindowOptions options, Action start)
    {
        Window.Open(options);
        SoundDevice.Open();
        Guard.Call("The program's start", start);
        var last = Clock.RealTime;
        while (!IsQuitting)
        {
            Window.TakeEvents();
            var now = Clock.RealTime;
            SoundDevice.GoOn(now - last);
            Step(now - last);
            last = now;
            Pace(now, Window.Draw());
        }
        PendingDestroys.Run();
        KeyValueSettings.Save();
        // With the window, SDL would close the sound too, and wait for it.
        if (SoundDevice.TryClose(TimeSpan.FromSeconds(1)))
            Window.Close();
    }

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
        Scene.Settle();
    }

    // Sleeping alone comes back late. Where something moves, the last of the frame is spent looking at the clock.
    internal static void Pace(double began, bool hasDrawn)
    {
        var end = began + 1.0 / Window.TargetFrameRate;
        var left = end - Clock.RealTime - (hasDrawn ? 0.0015 : 0);
        if (left > 0.0005)
            Thread.Sleep(TimeSpan.FromSeconds(left));
        if (!hasDrawn)
            return;
        while (Clock.RealTime < end)
            Thread.SpinWait(50);
    }

    internal static void Pause(bool isPaused)
    {
        SoundDevice.Pause(isPaused);
        Callbacks.Tell(nameof(Stagehand.ApplicationPaused), hand => hand.ApplicationPaused(isPaused));
        Events<ApplicationPauseEvent>.Send(new(isPaused));
    }

    internal static void Focus(bool hasFocus) =>
        Callbacks.Tell(nameof(Stagehand.ApplicationFocused), hand => hand.ApplicationFocused(hasFocus));

    /// <summary>Asked when the player closes the window. Whoever answers true has a question first, and quits when it is answered.</summary>
    public static Func<bool>? HoldsClosing { get; set; }

    /// <summary>The player wants to go: the program ends, unless somebody has something to ask.</summary>
    public static void Close()
    {
        var isHeld = false;
        Guard.Call("Closing the window", () => isHeld = HoldsClosing?.Invoke() == true);
        if (!isHeld)
            Quit();
    }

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
