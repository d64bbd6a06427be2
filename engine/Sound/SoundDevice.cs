using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Where the mix is heard. Without a sound card a silent device keeps the audio clock going.</summary>
static unsafe class SoundDevice
{
    const int MostFrames = 4096;

    /// <summary>Frames in which all falls silent before a pause, and comes back after it: a wave that is cut clicks.</summary>
    const int Fade = Mixer.Rate / 200;

    /// <summary>A device that asks for nothing more isn't waited for.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(.2);

    static readonly float[] mix = GC.AllocateArray<float>(MostFrames * 2, pinned: true);
    static SDL_AudioStream* stream;
    static GainRamp presence;
    static bool standsIn;

    /// <summary>The player may have plugged in headphones since: looks again for a device where there was none.</summary>
    public static void LookAgain()
    {
        if (!standsIn)
            return;
        Close();
        SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        Open();
    }

    public static void Open()
    {
        standsIn = false;
        if (TryOpen())
            return;
        standsIn = true;
        var problem = SDL_GetError();
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "dummy", SDL_HintPriority.SDL_HINT_OVERRIDE);
        if (!TryOpen())
            Log.Fault($"There is no sound device, not even a silent one: {problem}; {SDL_GetError()}");
    }

    public static void Pause(bool isPaused)
    {
        if (stream == null)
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

    public static void Close()
    {
        if (stream == null)
            return;
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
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

    static bool TryOpen()
    {
        presence.Leap(Vector2.One);
        // Half as many crackle on a busy computer.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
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
