namespace Casolet.Engine;

/// <summary>A scene of the game: root objects that are created and destroyed together.</summary>
public sealed class Page(string name)
{
    public string Name { get; } = name;

    public List<StageObject> Roots { get; } = [];

    internal void Attach(StageObject root)
    {
        Roots.Add(root);
        Tree.Changed();
    }
}
