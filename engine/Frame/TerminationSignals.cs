using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>Receives the signals that ask the program to end, for example when the player logs out or presses Ctrl+C in a terminal.</summary>
sealed class TerminationSignals : IDisposable
{
    /// <summary>
    /// Time after the first signal in which more signals are ignored, because some systems send several at once. A later signal ends the program
    /// immediately, in case it no longer responds.
    /// </summary>
    static readonly TimeSpan gracePeriod = TimeSpan.FromSeconds(2);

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
        signal.Cancel = !Window.IsShowingSystemMessage && Stopwatch.GetElapsedTime(firstArrival) < gracePeriod;
    }
}
