using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Receives the signals that ask the program to end, for example when the player logs out or presses Ctrl+C in a terminal.</summary>
sealed class TerminationSignals : IDisposable
{
    /// <summary>
    /// If another signal arrives this long after the first one, it ends the program immediately, because the program may no longer respond. Earlier
    /// signals are ignored, because some systems send several at once.
    /// </summary>
    static readonly TimeSpan repetitionTime = TimeSpan.FromSeconds(2);

    readonly PosixSignalRegistration[] registrations;
    long firstArrival;

    public TerminationSignals() => registrations = Array.ConvertAll(
        [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Receive));

    public bool HasArrived => Volatile.Read(ref firstArrival) != 0;

    public void Dispose() => Array.ForEach(registrations, static registration => registration.Dispose());

    // Called on a background thread.
    void Receive(PosixSignalContext signal)
    {
        Interlocked.CompareExchange(ref firstArrival, Stopwatch.GetTimestamp(), 0);
        signal.Cancel = Stopwatch.GetElapsedTime(firstArrival) < repetitionTime;
    }
}
