/*
 * Lays out five cards with icons and covers them with a dark rectangle, whose mask component
 * leaves a hole around one card. The sliders write straight to the mask: its scale, its edge and
 * the card that it targets.
 */
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a dark overlay with a hole around one of the buttons, as in tutorials.</summary>
sealed class Spotlight : WidgetDemo
{
    static readonly string[] signs = ["Decorate", "Dress", "Store", "Phone", "Vote"];

    public override string Subtitle => "ShapeMaskAdapter";
    protected override string Expect => "The dark closes in until only one button is left to see";

    protected override void Build(StageObject root, StageObject canvas)
    {
        var buttons = new StageObject[signs.Length];
        for (var i = 0; i < signs.Length; i++)
        {
            // Fills two columns, 480 apart, with rows 370 apart. Card 4 starts the third row at
            // -240, -200.
            buttons[i] = AddCard(canvas, i % 2 * 480 - 240, 540 - i / 2 * 370, 400, 300).Object;
            Picture(buttons[i], Common($"Icon_Main_{signs[i]}"), 0, 10, 190, 190).KeepsAspect = true;
        }
        // The cover is no hit target, so it doesn't catch pointer input meant for what lies below.
        var cover = UiBuilder.AddRectangle(canvas, 0, 0, GameScreen.Width, GameScreen.Height, "#3A2A44C8");
        (cover.Material, cover.IsHitTarget) = (Resources.Load<Material>("ShapeMask")!.Copy(), false);
        var mask = cover.Add<ShapeMaskAdapter>();
        mask.target = buttons[0];
        AddSlider("Close in", 0, 1, .93f, value => mask.scale = value);
        AddSlider("Soft edge", 1, 20, 3, value => mask.size = value);
        // The slider gives fractions, so the value is rounded to an index: 2.6 selects card 3. Its
        // upper end keeps the index within the array.
        AddSlider("Button", 0, signs.Length - 1, 0, value => mask.target = buttons[(int)MathF.Round(value)]);
    }
}
