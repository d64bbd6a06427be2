using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Where the mix is heard. Without a sound card the frames keep the audio clock going.</summary>
static unsafe class SoundDevice
{
    const int MostFrames = 4096;

    /// <summary>Frames in which all falls silent before a pause, and comes back after it: a wave that is cut clicks.</summary>
    const int Fade = Mixer.Rate / 200;

    /// <summary>Seconds. Headphones without a cable may take some until they begin.</summary>
    const double TimeBetweenChecks = 3;

    /// <summary>A device that asks for nothing more isn't waited for.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(.2);

    static readonly float[] mix = GC.AllocateArray<float>(MostFrames * 2, pinned: true);
    static SDL_AudioStream* stream;
    static GainRamp presence;
    static SDL_AudioDeviceID lostDevice;
    static Task? closing;
    static bool hasPlayed;
    static double sinceCheck, lastTime;

    public static void Open()
    {
        // ALSA would tell the terminal each time what it hasn't found.
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler"))(&SayNothing);
        presence.Leap(Vector2.One);
        // With half as many, tunes crackle on a busy computer.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048");
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream != null)
        {
            SDL_ResumeAudioStreamDevice(stream);
            // Another driver could take the sound card while the sound server begins anew, and keep it from it.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
            hasPlayed = true;
            return;
        }
        // SDL has told of those that can't be played on as well: they are no reason to look again.
        SDL_PumpEvents();
        SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
    }

    /// <summary>The player may have plugged in headphones, where there was no device.</summary>
    public static void LookAgain()
    {
        if (stream == null)
            BeginAnew();
    }

    /// <summary>A device has gone: maybe its server has, and doesn't tell of the others any more.</summary>
    public static void Lose(SDL_AudioDeviceID device) => lostDevice = device;

    /// <summary>Lets the audio clock go on where there is no device that asks for the mix.</summary>
    public static void GoOn(double seconds)
    {
        if (Window.IsMinimised)
            return;
        if (stream == null)
            Mixer.Render(mix.AsSpan(0, (int)Math.Min(seconds * Mixer.Rate, MostFrames) * 2));
        sinceCheck += seconds;
        if (sinceCheck < TimeBetweenChecks)
            return;
        if (closing != null || HasLostServer())
            BeginAnew();
        (sinceCheck, lastTime) = (0, Mixer.Time);
    }

    public static void Pause(bool isPaused)
    {
        if (stream == null || closing != null)
            return;
        Aim(isPaused ? Vector2.Zero : Vector2.One);
        if (!isPaused)
        {
            SDL_ResumeAudioStreamDevice(stream);
            return;
        }
        for (var began = Stopwatch.GetTimestamp(); !IsSilent() && Stopwatch.GetElapsedTime(began) < patience;)
            Thread.Sleep(1);
        SDL_PauseAudioStreamDevice(stream);
    }

    /// <summary>False while SDL waits for PulseAudio, which lets the output rest or has gone unnoticed: the next call looks again.</summary>
    public static bool TryClose(TimeSpan longest)
    {
        closing ??= Task.Run(DestroyStream);
        if (!closing.Wait(longest))
            return false;
        closing = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return true;
    }

    static void BeginAnew()
    {
        lostDevice = 0;
        if (TryClose(closing == null ? patience : TimeSpan.Zero))
            Open();
    }

    static void DestroyStream()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
    }

    // One that has ended takes its devices along, or they ask for nothing more. Until the next one is there, SDL can't begin.
    static bool HasLostServer()
    {
        if (stream == null)
            return hasPlayed && SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0;
        // PulseAudio tells when it goes. While it only lets a device rest, SDL would wait for that, and the game with it.
        if (Mixer.Time == lastTime)
            return SDL_GetCurrentAudioDriver() != "pulseaudio";
        // Where others are left, SDL goes over to them and forgets the one that has gone.
        return SDL_GetAudioDeviceName(lostDevice) != null;
    }

    // The device's thread has the stream while it fills it.
    static void Aim(Vector2 strength)
    {
        SDL_LockAudioStream(stream);
        presence.Aim(strength, Fade);
        SDL_UnlockAudioStream(stream);
    }

    static bool IsSilent()
    {
        SDL_LockAudioStream(stream);
        var isSilent = presence.IsSilent;
        SDL_UnlockAudioStream(stream);
        return isSilent;
    }

    [UnmanagedCallersOnly]
    static void SayNothing()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int bytes, int total)
    {
        while (bytes > 0)
        {
            var part = mix.AsSpan(0, Math.Min((bytes + 7) / 8, MostFrames) * 2);
            try
            {
                Mixer.Render(part);
                presence.Scale(MemoryMarshal.Cast<float, Vector2>(part));
            }
            catch (Exception problem)
            {
                // Nothing above this call could take it.
                Log.Fault("Mixing sounds", problem);
                return;
            }
            SDL_PutAudioStreamData(stream, Marshal.UnsafeAddrOfPinnedArrayElement(mix, 0), part.Length * sizeof(float));
            bytes -= part.Length * sizeof(float);
        }
    }
}
