using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Queries the sound server PulseAudio, or a compatible one.</summary>
static unsafe partial class PulseAudio
{
    const string Library = "libpulse.so.0";

    /// <summary>Whether the server is running, but has no output, not even a silent one. SDL would crash in this case.</summary>
    /// <remarks>Waits until the server responds.</remarks>
    public static bool IsWithoutOutput()
    {
        const int dontStartServer = 1, ready = 4;
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _))
            return false;
        var loop = pa_mainloop_new();
        var context = pa_context_new(pa_mainloop_get_api(loop), "Casolet");
        var answer = Answer.None;
        if (pa_context_connect(context, null, dontStartServer, 0) >= 0)
        {
            while (pa_context_get_state(context) < ready && pa_mainloop_iterate(loop, 1, 0) >= 0)
            {
            }
            if (pa_context_get_state(context) == ready)
                pa_operation_unref(pa_context_get_server_info(context, &Receive, &answer));
            while (pa_context_get_state(context) == ready && answer == Answer.None && pa_mainloop_iterate(loop, 1, 0) >= 0)
            {
            }
            pa_context_disconnect(context);
        }
        pa_context_unref(context);
        pa_mainloop_free(loop);
        return answer == Answer.WithoutOutput;
    }

    [UnmanagedCallersOnly]
    static void Receive(nint context, ServerInfo* server, Answer* answer) =>
        *answer = server != null && server->DefaultOutput == 0 ? Answer.WithoutOutput : Answer.WithOutput;

    enum Answer
    {
        None,
        WithOutput,
        WithoutOutput,
    }

    // The first fields of PulseAudio's structure pa_server_info.
    [StructLayout(LayoutKind.Sequential)]
    struct ServerInfo
    {
        public nint UserName, HostName, ServerVersion, ServerName;
        public int SampleFormat, SampleRate;
        public byte Channels;
        public nint DefaultOutput;
    }

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_new();

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_get_api(nint loop);

    [LibraryImport(Library)]
    private static partial int pa_mainloop_iterate(nint loop, int blocks, nint result);

    [LibraryImport(Library)]
    private static partial void pa_mainloop_free(nint loop);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_context_new(nint api, string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int pa_context_connect(nint context, string? server, int flags, nint spawn);

    [LibraryImport(Library)]
    private static partial int pa_context_get_state(nint context);

    [LibraryImport(Library)]
    private static partial nint pa_context_get_server_info(
        nint context, delegate* unmanaged<nint, ServerInfo*, Answer*, void> receive, Answer* answer);

    [LibraryImport(Library)]
    private static partial void pa_context_disconnect(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_unref(nint context);

    [LibraryImport(Library)]
    private static partial void pa_operation_unref(nint operation);
}
