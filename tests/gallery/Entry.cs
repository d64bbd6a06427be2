namespace Casolet.Gallery;

/// <summary>A page of the gallery that demonstrates one feature of the engine. All derived classes are added to the list automatically.</summary>
abstract class Entry
{
    public virtual string Name => System.Text.RegularExpressions.Regex.Replace(GetType().Name, "(?<=.)([A-Z])", " $1");

    /// <summary>Names of the classes that this demo shows.</summary>
    public virtual string Subtitle => "";

    /// <summary>
    /// Creates the objects of this gallery page below the root, which is destroyed when the page is closed. The camera shows 10.8 × 19.2 world units.
    /// </summary>
    public abstract void Show(StageObject root);
}
