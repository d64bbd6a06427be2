/*
 * Builds a menu of three plan buttons over a panel, with a title bar and a note, from
 * ProceduralImage components whose corner shapes come from their modifiers. Build creates each
 * piece through Add and collects the button rims in a list. The slider callbacks hold on to these
 * images and write new values straight into them.
 */
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates rounded rectangles that need no texture, with a menu of buttons that share one material.</summary>
sealed class FeltButtons : WidgetDemo
{
    public override string Subtitle => "ProceduralImage";
    protected override string Expect => "A menu without a single picture: corners, rims and soft edges are worked out as they are drawn";

    protected override void Build(StageObject root, StageObject canvas)
    {
        var panel = Add<UniformModifier>(canvas, 0, 130, 900, 1060, "#FFF9F1");
        var title = Add<OnlyOneEdgeModifier>(canvas, 0, 575, 900, 170, "#F2A9A0");
        UiBuilder.Text(canvas, "Tonight", 0, 575, 800, 120, 76, "#FFFFFF");
        var rims = new List<ProceduralImage>();
        (string Text, string Color)[] plans = [("Cinnamon buns", "#F6D58C"), ("A walk with the dog", "#A9DCC5"), ("Stars and a blanket", "#B9C4F0")];
        // The rows are 220 units apart, so their centres are at 360, 140 and -80.
        foreach (var (i, (text, color)) in plans.Index())
        {
            Add<RoundModifier>(canvas, 0, 360 - i * 220, 760, 160, color);
            // The rim is 24 units smaller than the button in both directions, which leaves a
            // margin of 12 on each side.
            var rim = Add<RoundModifier>(canvas, 0, 360 - i * 220, 736, 136, "#FFFFFFB0");
            rims.Add(rim);
            UiBuilder.Text(canvas, text, 0, 360 - i * 220, 640, 100, 52);
        }
        var note = Add<FreeModifier>(canvas, 0, -290, 760, 130, "#E9DDF2");
        ((FreeModifier)note.Modifier).radius = new(60, 10, 60, 10);
        // The casts rely on the type arguments given to Add above, so change both together or the
        // slider throws InvalidCastException.
        AddSlider("Corners", 0, 200, 70,
            value => (((UniformModifier)panel.Modifier).radius, ((OnlyOneEdgeModifier)title.Modifier).radius) = (value, value));
        AddSlider("Rim", 1, 40, 8, value => rims.ForEach(rim => rim.BorderWidth = value));
        AddSlider("Soft edge", 1, 60, 1, value => panel.FalloffDistance = value);
    }

    static ProceduralImage Add<T>(StageObject canvas, float x, float y, float width, float height, string color)
        where T : ProceduralImageModifier, new()
    {
        var image = UiBuilder.AddObject(canvas, typeof(T).Name, x, y, width, height).Add<ProceduralImage>();
        image.Color = Color.Parse(color);
        image.Use<T>();
        return image;
    }
}
