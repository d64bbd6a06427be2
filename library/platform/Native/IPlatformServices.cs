namespace Casolet.Platform;

/// <summary>Platform features such as ads. Calls <see cref="VTNative.Native_Callback"/> only on the main thread, never during a request.</summary>
public interface IPlatformServices
{
    void Send(int action, string parameter);

    string Ask(int action, string parameter);

    void SendWithCallback(int action, int callbackTag, string parameter);
}
