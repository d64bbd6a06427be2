using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>A tiled sprite with adjustable gaps, row offsets and rotation. The tiles are clipped at the edge of the image.</summary>
sealed class PawPattern : Exhibit
{
    public override string Holds => "TiledImageBatch";
    protected override string Expect => "Wallpaper from one paw: cut clean at the edge, however it is set";

    protected override void Build(StageObject root, StageObject canvas)
    {
        Card(canvas, 0, 150, 960, 1180);
        Ui.Area(canvas, 0, 150, 900, 1120, "#F9E3DA");
        var pattern = Picture<TiledImageBatch>(canvas, Load("Atlas/Photo/Photo.dyn#Img_Photo_Paw"), 0, 150, 900, 1120);
        (pattern.BoundaryCut, pattern.Color) = (true, Color.Parse("#E79C92"));
        AddLever("Tiles", 2, 12, 6, value => pattern.Tiled = new(value, value * 1120 / 900));
        AddLever("Gap", 0, 1, .35f, value => pattern.Padding = new(value));
        AddLever("Bricks", 0, 1, .5f, value => pattern.Offset = new(value, 0));
        AddLever("Turn", -90, 90, 20, value => pattern.ChildAngle = value);
    }
}
