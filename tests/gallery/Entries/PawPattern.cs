using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a tiled sprite with adjustable gaps, column offsets and rotation. The tiles are clipped at the edge of the image.</summary>
sealed class PawPattern : WidgetDemo
{
    public override string Subtitle => "TiledImageBatch";
    protected override string Expect => "Wallpaper from one paw: cut clean at the edge, however it is set";

    protected override void Build(StageObject root, StageObject canvas)
    {
        AddCard(canvas, 0, 150, 960, 1180);
        UiBuilder.AddRectangle(canvas, 0, 150, 900, 1120, "#F9E3DA");
        var pattern = Picture<TiledImageBatch>(canvas, Load("Atlas/Photo/Photo.dyn#Img_Photo_Paw"), 0, 150, 900, 1120);
        (pattern.boundaryCut, pattern.Color) = (true, Color.Parse("#E79C92"));
        AddSlider("Tiles", 2, 12, 6, value => pattern.Tiled = new(value, value * 1120 / 900));
        AddSlider("Gap", 0, 1, .35f, value => pattern.padding = new(value));
        AddSlider("Bricks", 0, 1, .5f, value => pattern.offset = new(value, 0));
        AddSlider("Turn", -90, 90, 20, value => pattern.childAngle = value);
    }
}
