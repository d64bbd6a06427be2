namespace Casolet.Widgets;

/// <summary>An invisible graphic that receives taps on its rectangle.</summary>
public sealed class RaycastTarget : Graphic
{
    protected override void Fill(DrawList list) { }
}
