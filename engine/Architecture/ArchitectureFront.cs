namespace Casolet.Engine;

/// <summary>A part of the program's own way to the container; its list is registered the first time it is used.</summary>
public abstract class ArchitectureFront<T> where T : ArchitectureFront<T>, new()
{
    static bool isOpen;

    static ArchitectureFront() => Architecture.Resetting += static () => isOpen = false;

    public static Architecture Interface
    {
        get
        {
            if (!isOpen)
            {
                isOpen = true;
                Architecture.Current.Open(new T().Init);
            }
            return Architecture.Current;
        }
    }

    /// <summary>Registers the models and systems of this part; they are initialised right after it, in that order.</summary>
    protected abstract void Init();
}
