using Casolet.Engine;

namespace Casolet.Gallery;

/// <summary>One thing of the engine, alive. Every class of this kind is in the list by itself.</summary>
abstract class Entry
{
    public virtual string Name => System.Text.RegularExpressions.Regex.Replace(GetType().Name, "(?<=.)([A-Z])", " $1");

    /// <summary>The classes by which one would look for it.</summary>
    public virtual string Holds => "";

    /// <summary>Puts the entry's objects below the root, which goes when another entry is chosen. The world camera sees 10.8 by 19.2.</summary>
    public abstract void Show(StageObject root);
}
