namespace Casolet.Engine;

/// <summary>Shows the particles of its object among the graphics of the canvas: in the tree's order, cut by masks, faded by groups.</summary>
public sealed class ParticleGraphic : Graphic
{
    ParticleSystem? system;

    public override Rect WorldBounds => Find() is { } found ? found.ShownBounds : default;

    public override bool Contains(System.Numerics.Vector2 point) => false;

    protected override void Fill(DrawList list) => Find()?.Draw(list, ShownColor.A / 255f);

    ParticleSystem? Find()
    {
        if (!system.Exists())
            system = Get<ParticleSystem>();
        if (system != null)
            system.DrawsItself = false;
        return system;
    }
}
