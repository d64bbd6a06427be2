namespace Casolet.Engine;

/// <summary>The main loop. Every frame updates all systems in the same order.</summary>
public static class Stage
{
    public static bool IsQuitting { get; private set; }

    /// <summary>Opens the window, calls <paramref name="start"/> and runs frames until <see cref="Quit"/> is called.</summary>
    public static void Run(WindowOptions options, Action start)
    {
        Window.Open(options);
        SoundDevice.Open();
        ExceptionGuard.Call("Starting the program", start);
        // Until now, signals have ended the program immediately, because there was nothing to save.
        using var signals = new TerminationSignals();
        var last = Clock.RealTime;
        while (!IsQuitting)
        {
            Window.ProcessEvents();
            if (signals.HasArrived)
                ShutDown();
            var now = Clock.RealTime;
            SoundDevice.Update(now - last);
            Step(now - last);
            last = now;
            WaitForNextFrame(now, Window.Draw());
        }
        DestroyQueue.Run();
        KeyValueSettings.Save();
        SoundDevice.FadeOut();
        // Closing the window also shuts down SDL's audio, which would block if the sound device can't be closed.
        if (SoundDevice.TryClose(TimeSpan.FromSeconds(1)))
            Window.Close();
    }

    /// <summary>Runs one frame without drawing it. Called directly by tests and benchmarks, which have no window.</summary>
    public static void Step(double seconds)
    {
        Clock.Advance(seconds);
        Pointer.Step();
        Callbacks.RunStartCallbacks();
        Callbacks.RunUpdateCallbacks();
        Events<FrameEvent>.Send(default);
        Coroutines.Step();
        Timer.Step();
        Motions.Step();
        Callbacks.RunLateUpdateCallbacks();
        DestroyQueue.Run();
        Callbacks.RunStartCallbacks();
        LayoutUpdater.Run();
        Scene.RequestRedrawForMovedObjects();
    }

    // Waits until the next frame is due. Thread.Sleep can overshoot, so after a drawn frame the last 1.5 ms are spent spinning.
    internal static void WaitForNextFrame(double began, bool hasDrawn)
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
        Callbacks.Tell(nameof(UpdatableComponent.OnApplicationPaused), hand => hand.OnApplicationPaused(isPaused));
        Events<ApplicationPauseEvent>.Send(new(isPaused));
    }

    internal static void OnFocusChanged(bool hasFocus) =>
        Callbacks.Tell(nameof(UpdatableComponent.OnApplicationFocused), hand => hand.OnApplicationFocused(hasFocus));

    /// <summary>Called when the player closes the window. Returns true to keep the program open, for example to ask a question first.</summary>
    public static Func<bool>? ShouldDelayClosing { get; set; }

    /// <summary>Handles the player's request to close the window. Quits unless <see cref="ShouldDelayClosing"/> returns true.</summary>
    public static void Close()
    {
        var isHeld = false;
        ExceptionGuard.Call("Closing the window", () => isHeld = ShouldDelayClosing?.Invoke() == true);
        if (!isHeld)
            Quit();
    }

    /// <summary>Whether the system is ending the program, for example because the player logs out. The player can't answer questions then.</summary>
    public static bool IsShuttingDown { get; internal set; }

    /// <summary>Like <see cref="Close"/>, but the program must save the player's work without asking.</summary>
    internal static void ShutDown()
    {
        if (IsShuttingDown)
            return;
        IsShuttingDown = true;
        Close();
    }

    /// <summary>Saves the player's work and the settings immediately. Call this if the program can't run another frame.</summary>
    internal static void SaveAndQuit()
    {
        ShutDown();
        Quit();
        KeyValueSettings.Save();
    }

    /// <summary>Ends the program after this frame. From now on, no new singleton components are created.</summary>
    public static void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Callbacks.Tell(nameof(UpdatableComponent.OnApplicationQuit), static hand => hand.OnApplicationQuit());
        Events<ApplicationQuitEvent>.Send(default);
    }
}
