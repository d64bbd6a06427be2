using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Catches taps on its rectangle and draws nothing.</summary>
public sealed class RaycastTarget : Graphic
{
    protected override void Fill(DrawList list) { }
}
