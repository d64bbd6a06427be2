namespace Casolet.Engine;

/// <summary>
/// Base class for one part of the program, such as the launcher. Registers the models and systems of that part when it first accesses
/// <see cref="Architecture"/>.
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
