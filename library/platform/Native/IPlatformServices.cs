namespace Casolet.Platform;

/// <summary>
/// The program that hosts the game. It shows ads and dialogs, opens links and provides information about the device. Events and later
/// replies are sent to <see cref="VTNative.Native_Callback"/> on the main thread, but never during a call to this interface.
/// </summary>
public interface IPlatformServices
{
    void Send(int action, string parameter);

    string Ask(int action, string parameter);

    void SendWithCallback(int action, int callbackTag, string parameter);
}
