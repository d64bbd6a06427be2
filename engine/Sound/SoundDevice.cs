using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Where the mix is heard. Without a sound card a silent device keeps the audio clock going.</summary>
static unsafe class SoundDevice
{
    const int MostFrames = 4096;

    static readonly float[] mix = GC.AllocateArray<float>(MostFrames * 2, pinned: true);
    static SDL_AudioStream* stream;

    public static void Open()
    {
        if (TryOpen())
            return;
        var problem = SDL_GetError();
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "dummy", SDL_HintPriority.SDL_HINT_OVERRIDE);
        if (!TryOpen())
            Log.Fault($"There is no sound device, not even a silent one: {problem}; {SDL_GetError()}");
    }

    public static void Pause(bool isPaused)
    {
        if (stream == null)
            return;
        if (isPaused)
            SDL_PauseAudioStreamDevice(stream);
        else
            SDL_ResumeAudioStreamDevice(stream);
    }

    public static void Close()
    {
        if (stream == null)
            return;
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool TryOpen()
    {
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
