namespace Casolet.Engine;

/// <summary>
/// Gives one part of the program, such as the launcher, access to <see cref="Architecture"/>. Registers its models and systems on first use.
/// </summary>
public abstract class ArchitectureModule<T> where T : ArchitectureModule<T>, new()
{
    static bool isRegistered;

    static ArchitectureModule() => Architecture.Resetting += static () => isRegistered = false;

    public static Architecture Interface
    {
        get
        {
            if (!isRegistered)
            {
                isRegistered = true;
                Architecture.Current.Open(new T().Init);
            }
            return Architecture.Current;
        }
    }

    /// <summary>Registers models and systems. They are initialised in the same order after this method has returned.</summary>
    protected abstract void Init();
}
