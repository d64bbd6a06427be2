using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>
/// Plays the output of <see cref="Mixer"/>. The mixer also runs without a sound device, so that the audio clock doesn't stop. The device is opened
/// and closed on a background thread, because the sound server may need a long time to respond. Call all public methods on the main thread.
/// </summary>
static unsafe class SoundDevice
{
    const int MaxBufferFrames = 4096;

    // Use a large buffer. With half this size, music crackles on busy computers.
    const int DeviceBufferFrames = 2048;

    /// <summary>Length of the fade-out before a pause and of the fade-in after it. Prevents clicks.</summary>
    const int PauseFadeFrames = Mixer.SampleRate / 200;

    /// <summary>Length of the fade-out before the program ends.</summary>
    const int FinalFadeFrames = Mixer.SampleRate / 10;

    /// <summary>Time between checks of the sound device. Must be long enough for wireless headphones to start.</summary>
    const double CheckIntervalSeconds = 3;

    /// <summary>How long all sounds pause while the device is being opened, in seconds. After that, they continue without a device.</summary>
    const double MaxWaitSeconds = .5;

    /// <summary>Maximum time to wait for the end of a fade-out, in case the device no longer responds.</summary>
    static readonly TimeSpan fadeTimeout = TimeSpan.FromSeconds(.2);

    static readonly float[] mix = GC.AllocateArray<float>(MaxBufferFrames * 2, pinned: true);
    static SDL_AudioStream* stream;
    static GainRamp presence;
    static SDL_AudioDeviceID removedDevice;
    static double secondsSinceCheck, lastMixerTime, secondsToWait;
    static bool isPaused;

    // Background tasks that open and close the device. Only one runs at a time. The first one returns the new stream, or 0 if there is no device.
    static Task<nint>? opening;
    static Task? closing;

    // Whether the device's own thread calls the mixer. Otherwise, the main thread does.
    static volatile bool isDeviceMixing;

    // Whether a sound server was found at any time. If it has stopped since, it may start again.
    static volatile bool hadServer;

    public static void Open()
    {
        (isPaused, secondsToWait) = (false, MaxWaitSeconds);
        OpenIfMissing();
    }

    /// <summary>Opens the sound device if there was none before, for example after headphones were plugged in.</summary>
    public static void OpenIfMissing()
    {
        if (stream != null || opening != null || closing != null || isPaused)
            return;
        // Disconnect from the sound server, because it may have restarted since the last attempt.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        opening = Task.Run(OpenStream);
    }

    /// <summary>Remembers a removed device. <see cref="Update"/> later checks whether it was removed because its sound server has stopped.</summary>
    public static void OnDeviceRemoved(SDL_AudioDeviceID device) => removedDevice = device;

    /// <summary>Keeps the audio clock running if there is no device, and checks regularly whether the sound server has stopped.</summary>
    public static void Update(double seconds)
    {
        secondsSinceCheck += seconds;
        FinishOpeningOrClosing();
        if (isPaused)
            return;
        if (!isDeviceMixing && (opening == null || (secondsToWait -= seconds) <= 0))
            Mixer.Render(mix.AsSpan(0, (int)Math.Min(seconds * Mixer.SampleRate, MaxBufferFrames) * 2));
        if (secondsSinceCheck < CheckIntervalSeconds)
            return;
        if (stream == null && hadServer && SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0)
            OpenIfMissing();
        else if (stream != null && HasLostServer())
            Close();
        (secondsSinceCheck, lastMixerTime) = (0, Mixer.Time);
    }

    /// <summary>Closes the device while the game is paused. Even a silent one would keep some computers from sleeping.</summary>
    public static void Pause(bool isPaused)
    {
        if (!isPaused)
            Open();
        else if (stream != null)
            Close();
        SoundDevice.isPaused = isPaused;
    }

    /// <summary>Fades out all sounds before the program ends. Otherwise, the music would end with a click.</summary>
    public static void FadeOut()
    {
        if (stream == null || IsSilent(stream))
            return;
        FadeOut(stream, FinalFadeFrames);
        // Wait until the device has played the audio that is already in its buffers.
        Thread.Sleep(TimeSpan.FromSeconds(2.0 * DeviceBufferFrames / Mixer.SampleRate));
    }

    /// <summary>Closes the device before the program ends. Returns false if the sound server doesn't respond before the timeout.</summary>
    public static bool TryClose(TimeSpan timeout)
    {
        isPaused = true;
        for (var began = Stopwatch.GetTimestamp(); stream != null || opening != null || closing != null; FinishOpeningOrClosing())
        {
            if (stream != null)
                Close();
            var left = timeout - Stopwatch.GetElapsedTime(began);
            if (!(opening ?? closing!).Wait(left > TimeSpan.Zero ? left : TimeSpan.Zero))
                return false;
        }
        return true;
    }

    static void Close()
    {
        var old = (nint)stream;
        stream = null;
        closing = Task.Run(() => CloseStream((SDL_AudioStream*)old));
    }

    static void FinishOpeningOrClosing()
    {
        if (closing is { IsCompleted: true })
        {
            closing = null;
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            OpenIfMissing();
        }
        if (opening is not { IsCompleted: true })
            return;
        stream = (SDL_AudioStream*)opening.Result;
        opening = null;
        (removedDevice, secondsSinceCheck, lastMixerTime) = (0, 0, Mixer.Time);
        if (stream == null)
        {
            // SDL also reports devices that can't be opened. Remove these events, because they would cause another attempt to open one.
            SDL_PumpEvents();
            SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
        }
        else if (isPaused)
            Close();
        else
            Play();
    }

    static void Play()
    {
        presence.JumpTo(Vector2.Zero);
        presence.FadeTo(Vector2.One, PauseFadeFrames);
        isDeviceMixing = true;
        SDL_ResumeAudioStreamDevice(stream);
    }

    // Runs on a background thread.
    static nint OpenStream()
    {
        // Suppress ALSA's messages about missing devices on the console.
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler"))(&IgnoreAlsaError);
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{DeviceBufferFrames}");
        if (SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null or "" or "pulseaudio" && PulseAudio.IsWithoutOutput())
        {
            hadServer = true;
            return 0;
        }
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        var made = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (made != null)
        {
            // Don't let SDL switch to another driver while the sound server restarts.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
            hadServer = true;
        }
        return (nint)made;
    }

    // Runs on a background thread.
    static void CloseStream(SDL_AudioStream* old)
    {
        if (isDeviceMixing)
            FadeOut(old, PauseFadeFrames);
        // From now on, the main thread mixes the sounds, because SDL_DestroyAudioStream never returns if the server doesn't respond.
        SDL_SetAudioStreamGetCallback(old, null, 0);
        isDeviceMixing = false;
        SDL_DestroyAudioStream(old);
    }

    // Whether the sound server has stopped, so that the device must be reopened.
    static bool HasLostServer()
    {
        // PulseAudio can pause a device. With other drivers, a pause means that the sound server has stopped.
        if (Mixer.Time == lastMixerTime)
            return SDL_GetCurrentAudioDriver() != "pulseaudio";
        // SDL forgets the name of an unplugged device, but not if the sound server has stopped.
        return SDL_GetAudioDeviceName(removedDevice) != null;
    }

    // Fades out all sounds and waits until they are silent.
    static void FadeOut(SDL_AudioStream* stream, int frames)
    {
        // Lock the stream, because the device's own thread reads the volume.
        SDL_LockAudioStream(stream);
        presence.FadeTo(Vector2.Zero, frames);
        SDL_UnlockAudioStream(stream);
        for (var began = Stopwatch.GetTimestamp(); !IsSilent(stream) && Stopwatch.GetElapsedTime(began) < fadeTimeout;)
            Thread.Sleep(1);
    }

    static bool IsSilent(SDL_AudioStream* stream)
    {
        SDL_LockAudioStream(stream);
        var isSilent = presence.IsSilent;
        SDL_UnlockAudioStream(stream);
        return isSilent;
    }

    [UnmanagedCallersOnly]
    static void IgnoreAlsaError()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int bytes, int total)
    {
        while (bytes > 0)
        {
            var part = mix.AsSpan(0, Math.Min((bytes + 7) / 8, MaxBufferFrames) * 2);
            try
            {
                Mixer.Render(part);
                presence.Scale(MemoryMarshal.Cast<float, Vector2>(part));
            }
            catch (Exception problem)
            {
                // The caller is native code, which can't handle exceptions.
                Log.UnexpectedError("Mixing sounds", problem);
                return;
            }
            SDL_PutAudioStreamData(stream, Marshal.UnsafeAddrOfPinnedArrayElement(mix, 0), part.Length * sizeof(float));
            bytes -= part.Length * sizeof(float);
        }
    }
}
