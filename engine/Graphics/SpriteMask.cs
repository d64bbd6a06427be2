namespace Casolet.Engine;

/// <summary>Cuts those renderers that mind masks by the shape of a picture.</summary>
public sealed class SpriteMask : SpriteRenderer
{
    static readonly List<SpriteMask> all = [];

    internal static IReadOnlyList<SpriteMask> All => all;

    private protected override void WentLive()
    {
        all.Add(this);
        Scene.Changed();
    }

    private protected override void WentDead()
    {
        all.Remove(this);
        Scene.Changed();
    }
}
