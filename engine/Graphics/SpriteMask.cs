namespace Casolet.Engine;

/// <summary>Clips other renderers to the shape of a sprite. Only affects those with <see cref="Renderer.MaskUse"/> set.</summary>
public sealed class SpriteMask : SpriteRenderer
{
    static readonly List<SpriteMask> all = [];

    internal static IReadOnlyList<SpriteMask> All => all;

    private protected override void OnEnabledCore()
    {
        all.Add(this);
        Scene.Changed();
    }

    private protected override void OnDisabledCore()
    {
        all.Remove(this);
        Scene.Changed();
    }
}
