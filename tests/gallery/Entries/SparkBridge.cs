/*
 * Places a particle system between two buttons on one canvas, so that the order of creation
 * decides what the sparks cover. Build adds the first button, then the sparks, then the second
 * button, and starts the system once it is set up. The controls then change the blend mode and the
 * rate of the running sparks.
 */
using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates particles in the UI, which are drawn in front of one button and behind another.</summary>
sealed class SparkBridge : WidgetDemo
{
    public override string Subtitle => "GlasspaneParticle";
    protected override string Expect => "Sparks fly before one button and behind the other, in four ways of meeting colors";

    protected override void Build(StageObject root, StageObject canvas)
    {
        UiBuilder.AddRectangle(canvas, 0, 160, 960, 900, "#8FB7D8");
        Add(canvas, "Btn_Common_Pink", "Before", -240);
        // Must stay between the two calls of Add, or the sparks would no longer pass before one
        // button and behind the other.
        var sparks = UiBuilder.AddObject(canvas, "sparks", 0, -100, 10, 10).Add<ParticleSystem>();
        // Particle values are small units, so the scale brings them to canvas size: the extent of
        // 7 becomes 700 wide.
        sparks.Object.LocalScale = new Vector3(100, 100, 1);
        (sparks.Sprite, sparks.Loops, sparks.Prewarms, sparks.Duration, sparks.Rate) = (Common("Img_Common_Spark"), true, true, 4, 26);
        (sparks.Shape, sparks.Extent, sparks.Spread, sparks.Gravity) = (ParticleShape.Box, new(7, .4f), 30, -1);
        (sparks.Speed, sparks.Life) = (ParticleValue.Parse("1..2"), ParticleValue.Parse("1.6..2.6"));
        (sparks.Size, sparks.Spin) = (ParticleValue.Parse("0:0,0.2:0.4..1.1,1:0"), ParticleValue.Parse("-90..90"));
        sparks.Colors = ParticleColor.Parse("#FFE27AA0..#FFB0C4A0");
        var shown = sparks.Add<GlasspaneParticle>();
        (shown.IsSpriteMode, shown.Sprite) = (true, sparks.Sprite);
        Add(canvas, "Btn_Common_Mint", "Behind", 240);
        sparks.Begin(1);
        AddChoice("Colors", Enum.GetValues<ParticleBlendMode>(), mode => shown.BlendMode = mode);
        // Starts at 26, the same rate as set above.
        AddSlider("Sparks", 2, 80, 26, value => sparks.Rate = value);
    }

    static void Add(StageObject canvas, string face, string text, float x)
    {
        var button = Picture(canvas, Common(face), x, 130, 420, 210);
        button.Type = ImageType.Sliced;
        UiBuilder.Text(button.Object, text, 0, 8, 380, 140, 72, "#FFFFFF");
    }
}
