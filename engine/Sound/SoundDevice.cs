using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Plays the output of <see cref="Mixer"/>. The mixer also runs without a sound device, so that the audio clock doesn't stop.</summary>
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

    /// <summary>
    /// Length of the silence after which the device is closed, in audio frames. An open device keeps some computers from sleeping, and some
    /// headphones from playing the sound of a phone.
    /// </summary>
    const long MaxSilentFrames = 300 * Mixer.SampleRate;

    /// <summary>Samples up to this value, which is about -100 dB, count as silence.</summary>
    const float MaxSilentSample = 1e-5f;

    /// <summary>How long to wait for a device that may no longer respond.</summary>
    static readonly TimeSpan deviceTimeout = TimeSpan.FromSeconds(.2);

    static readonly float[] mix = GC.AllocateArray<float>(MaxBufferFrames * 2, pinned: true);
    static SDL_AudioStream* stream;
    static GainRamp presence;
    static SDL_AudioDeviceID removedDevice;
    static Task? closing;
    static bool wasOpened;
    static double secondsSinceCheck, lastMixerTime;

    // Number of audio frames since the last sound.
    static long silentFrames;

    static bool IsSilentForLong => Volatile.Read(ref silentFrames) >= MaxSilentFrames;

    /// <param name="beginning">Samples to play first.</param>
    public static void Open(ReadOnlySpan<float> beginning = default)
    {
        // Suppress ALSA's messages about missing devices on the console.
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)NativeLibrary.GetExport(alsa, "snd_lib_error_set_handler"))(&IgnoreAlsaError);
        presence.JumpTo(beginning.IsEmpty ? Vector2.Zero : Vector2.One);
        presence.FadeTo(Vector2.One, PauseFadeFrames);
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{DeviceBufferFrames}");
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SampleRate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream != null)
        {
            fixed (float* samples = beginning)
                SDL_PutAudioStreamData(stream, (nint)samples, beginning.Length * sizeof(float));
            SDL_ResumeAudioStreamDevice(stream);
            // Don't let SDL switch to another driver while the sound server restarts.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
            wasOpened = true;
            return;
        }
        // SDL also reports devices that can't be opened. Remove these events, because they would cause another attempt to open one.
        SDL_PumpEvents();
        SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
    }

    /// <summary>Opens the sound device if there was none before, for example after headphones were plugged in.</summary>
    public static void OpenIfMissing()
    {
        if (stream == null && !IsSilentForLong)
            Reopen();
    }

    /// <summary>Remembers a removed device. <see cref="Update"/> later checks whether it was removed because its sound server has stopped.</summary>
    public static void OnDeviceRemoved(SDL_AudioDeviceID device) => removedDevice = device;

    /// <summary>
    /// Keeps the audio clock running if there is no device. Closes the device after a long silence, and opens it again for the next sound. Also
    /// checks regularly whether the sound server has stopped.
    /// </summary>
    public static void Update(double seconds)
    {
        if (Window.IsMinimised)
            return;
        if (stream == null)
        {
            var wasSilent = IsSilentForLong;
            var part = mix.AsSpan(0, (int)Math.Min(seconds * Mixer.SampleRate, MaxBufferFrames) * 2);
            Render(part);
            if (wasSilent && !IsSilentForLong)
                Reopen(part);
        }
        secondsSinceCheck += seconds;
        if (secondsSinceCheck < CheckIntervalSeconds)
            return;
        if (!IsSilentForLong && (closing != null || HasLostServer()))
            Reopen();
        else if (IsSilentForLong && (stream != null || closing != null))
            TryClose(TimeSpan.Zero);
        (secondsSinceCheck, lastMixerTime) = (0, Mixer.Time);
    }

    /// <summary>Closes the device while the game is paused. Even a silent one would keep some computers from sleeping.</summary>
    public static void Pause(bool isPaused)
    {
        if (!isPaused)
        {
            OpenIfMissing();
            return;
        }
        if (stream == null || closing != null)
            return;
        FadeOut(PauseFadeFrames);
        TryClose(deviceTimeout);
    }

    /// <summary>Fades out all sounds before the program ends. Otherwise, the music would end with a click.</summary>
    public static void FadeOut()
    {
        if (stream == null || closing != null || IsSilent())
            return;
        FadeOut(FinalFadeFrames);
        // Wait until the device has played the audio that is already in its buffers.
        Thread.Sleep(TimeSpan.FromSeconds(2.0 * DeviceBufferFrames / Mixer.SampleRate));
    }

    /// <summary>Closes the device. Returns false if PulseAudio doesn't respond before the timeout; call this again to continue waiting.</summary>
    public static bool TryClose(TimeSpan timeout)
    {
        closing ??= Task.Run(DestroyStream);
        if (!closing.Wait(timeout))
            return false;
        closing = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return true;
    }

    static void Reopen(ReadOnlySpan<float> beginning = default)
    {
        removedDevice = 0;
        if (TryClose(closing == null ? deviceTimeout : TimeSpan.Zero))
            Open(beginning);
    }

    static void DestroyStream()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
    }

    // Whether the sound server has stopped, so that the device must be reopened.
    static bool HasLostServer()
    {
        if (stream == null)
            return wasOpened && SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0;
        // PulseAudio can pause a device. With other drivers, a pause means that the sound server has stopped.
        if (Mixer.Time == lastMixerTime)
            return SDL_GetCurrentAudioDriver() != "pulseaudio";
        // SDL forgets the name of an unplugged device, but not if the sound server has stopped.
        return SDL_GetAudioDeviceName(removedDevice) != null;
    }

    // Fades out all sounds and waits until they are silent.
    static void FadeOut(int frames)
    {
        FadeTo(Vector2.Zero, frames);
        for (var began = Stopwatch.GetTimestamp(); !IsSilent() && Stopwatch.GetElapsedTime(began) < deviceTimeout;)
            Thread.Sleep(1);
    }

    // Changes the volume gradually. X is the left channel, and Y is the right one. Needs the lock, because another thread applies the volume.
    static void FadeTo(Vector2 strength, int frames)
    {
        SDL_LockAudioStream(stream);
        presence.FadeTo(strength, frames);
        SDL_UnlockAudioStream(stream);
    }

    static bool IsSilent()
    {
        SDL_LockAudioStream(stream);
        var isSilent = presence.IsSilent;
        SDL_UnlockAudioStream(stream);
        return isSilent;
    }

    // Mixes the next part of all sounds, and measures how long they have been silent.
    static void Render(Span<float> part)
    {
        Mixer.Render(part);
        var isAudible = part.ContainsAnyExceptInRange(-MaxSilentSample, MaxSilentSample);
        Volatile.Write(ref silentFrames, isAudible ? 0 : silentFrames + part.Length / 2);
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
                Render(part);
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
