namespace Casolet.Engine;

/// <summary>Gives one part of the program access to <see cref="Architecture"/>. Registers the models and systems of this part on first use.</summary>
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

    /// <summary>Registers the models and systems of this part. They are initialised after this method returns, in the same order.</summary>
    protected abstract void Init();
}
