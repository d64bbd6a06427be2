namespace Casolet.Platform;

/// <summary>
/// The program around the game: it shows adverts, dialogs and links and knows the device. Its later answers and its own
/// news reach <see cref="VTNative.Native_Callback"/> on the main thread, never inside a request.
/// </summary>
public interface INativeHost
{
    void Send(int action, string parameter);

    string Ask(int action, string parameter);

    void AskLater(int action, int tag, string parameter);
}
