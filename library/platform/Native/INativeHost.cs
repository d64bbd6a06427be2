namespace Casolet.Platform;

/// <summary>
/// The program that hosts the game: it shows ads, dialogs and links, and provides information about the device. It sends asynchronous
/// replies and its own events to <see cref="VTNative.Native_Callback"/>, on the main thread and never during a request.
/// </summary>
public interface INativeHost
{
    void Send(int action, string parameter);

    string Ask(int action, string parameter);

    void AskWithCallback(int action, int tag, string parameter);
}
