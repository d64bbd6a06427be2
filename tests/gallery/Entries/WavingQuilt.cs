/*
 * Draws a quilt, a butterfly and a speech bubble on a canvas and animates the first two by
 * tweening control frames. CreateGrid and CreateButterflyWing supply the meshes, while
 * CreateSwungFrame and CreateFoldingCurve supply the four-corner frames that distort them. The
 * quilt's motion is replaced whenever the wind changes; the wings repeat one curve forever.
 */
using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates a sprite that is distorted by moving its corners, a shape that is animated with keyframes, and a rounded image
/// with an adjustable rim.
/// </summary>
sealed class WavingQuilt : WidgetDemo
{
    /// <summary>
    /// Cells per side of the quilt's mesh. More cells bend the picture more smoothly between the
    /// four control corners.
    /// </summary>
    const int Cells = 8;

    public override string Subtitle => "UniversalShapeImage, UniversalRoundedImage, VertexFrame";
    protected override string Expect => "The quilt sways on its line, corner by corner; the butterfly folds its wings; the bubble's rim grows";
    protected override string Wall => "#CFE8F5";

    protected override void Build(StageObject root, StageObject canvas)
    {
        UiBuilder.AddRectangle(canvas, 0, 640, 1080, 8, "#B98E70");
        var quilt = UiBuilder.AddObject(canvas, "quilt", -120, 300, 640, 640).Add<UniversalShapeImage>();
        (quilt.sprite, quilt.startFrame, quilt.useControl) = (Load("Atlas/Scenes/Quilt.dyn#Quilt"), CreateGrid(), true);
        foreach (var x in new[] { -400, -120, 160 })
            UiBuilder.AddRectangle(canvas, x, 632, 22, 70, "#E9B56C");

        // Both wings share one position, and the side mirrors their shape around the body.
        foreach (var side in new[] { -1, 1 })
        {
            var wing = UiBuilder.AddObject(canvas, "wing", 370, 330, 260, 300).Add<UniversalShapeImage>();
            (wing.startFrame, wing.useControl) = (CreateButterflyWing(side), true);
            wing.TwControlFrameCurve(CreateFoldingCurve(side), 1.5).Loops(Motion.Endless);
        }
        var body = UiBuilder.AddObject(canvas, "body", 370, 330, 18, 130).Add<ProceduralImage>();
        body.Color = Color.Parse("#7A4E46");
        body.Use<RoundModifier>();

        var bubble = UiBuilder.AddObject(canvas, "bubble", 150, -260, 420, 90).Add<UniversalRoundedImage>();
        bubble.Color = Color.Parse("#FFF9F1");
        UiBuilder.Text(canvas, "What a breeze!", 150, -260, 480, 90, 54);

        AddSlider("Wind", 0, .3f, .12f, value =>
        {
            // The sway never ends by itself, so the old one must go before a new one starts, or
            // both would move the same corners.
            Motions.KillAllOf(quilt);
            // The two ends of the sway. They differ in strength, so the quilt swings further to
            // the right than to the left.
            var (left, right) = (CreateSwungFrame(-value * .4f, value * .3f), CreateSwungFrame(value, -value * .5f));
            quilt.TwControlFrame(right, 1.6).From(left).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        });
        AddSlider("Rim", 10, 110, 50, value => bubble.outlineWidth = value);
    }

    static VertexFrame CreateGrid()
    {
        var frame = new VertexFrame((Cells + 1) * (Cells + 1));
        var indices = new List<ushort>();
        for (var i = 0; i < frame.Length; i++)
        {
            // Numbers the corners row by row: with nine per row, corner 10 is at column 1, row 1.
            var (x, y) = (i % (Cells + 1), i / (Cells + 1));
            var at = new Vector2(x, y) / Cells;
            // Positions run from -0.5 to 0.5 around the center, while texture coordinates run from
            // 0 to 1.
            frame[i] = new(new(at - new Vector2(.5f), 0), new(255, 255, 255), at);
            // Corners in the last column and row start no cell. Each other corner adds two
            // triangles, for corner 0 these are 0, 9, 10 and 0, 10, 1.
            if (x < Cells && y < Cells)
                indices.AddRange([(ushort)i, (ushort)(i + Cells + 1), (ushort)(i + Cells + 2), (ushort)i, (ushort)(i + Cells + 2), (ushort)(i + 1)]);
        }
        return frame with { indices = [.. indices] };
    }

    // Moves only the lower corners, because the quilt hangs from its upper ones.
    static VertexFrame CreateSwungFrame(float aside, float up)
    {
        var frame = VertexFrame.defaultValid with { tweenType = TweenType.Position };
        frame[0] = frame[0] with { position = new(-.5f + aside, -.5f + up * .6f, 0) };
        // Takes the opposite sign of up from the other corner, so one rises while the other sinks,
        // and goes further aside. With .12 and -.06 the corners land at (-.38, -.536) and (.656,
        // -.44).
        frame[3] = frame[3] with { position = new(.5f + aside * 1.3f, -.5f - up, 0) };
        return frame;
    }

    // Creates a butterfly wing with a large upper and a small lower part. The color is pale next to the body.
    static VertexFrame CreateButterflyWing(int side)
    {
        const int points = 48;
        // Holds the center and 49 rim points, because the loop below includes both ends.
        var frame = new VertexFrame(points + 2);
        frame[0] = new(default, new(255, 240, 190), default);
        for (var i = 0; i <= points; i++)
        {
            var share = i / (float)points;
            // Sweeps from about -85 to 85 degrees, from the bottom to the top of the wing.
            var (sin, cos) = MathF.SinCos((share - .5f) * MathF.PI * .94f);
            // Both sines are zero at a share of .42, which makes the notch between the parts. The
            // .06 added below keeps the rim from touching the center there.
            var lobe = share < .42f ? MathF.Sin(share / .42f * MathF.PI) * .3f : MathF.Sin((share - .42f) / .58f * MathF.PI) * .45f;
            frame[i + 1] = new(new(side * cos * (lobe + .06f) * 1.1f, sin * (lobe + .06f) * 1.25f, 0),
                share < .42f ? new(250, 190, 120) : new(242, 140, 150), default);
        }
        // A fan around the center: the last triangle joins points 48 and 49.
        return frame with { indices = [.. Enumerable.Range(1, points).SelectMany(static i => new ushort[] { 0, (ushort)i, (ushort)(i + 1) })] };
    }

    static VertexFrameCurve CreateFoldingCurve(int side)
    {
        var curve = new VertexFrameCurve();
        // The first and last keys are equal, so the endless loop has no visible jump.
        foreach (var (time, width) in new[] { (0f, 1f), (.5f, .25f), (1f, 1f) })
        {
            var frame = VertexFrame.defaultValid with { tweenType = TweenType.Position, easeType = Ease.InOutSine };
            for (var i = 0; i < 4; i++)
            {
                // Only the outer corners move apart vertically, which suggests perspective: at a
                // width of .25 the upper one rises by .15 and the lower one sinks by .15. Must be
                // read before the position is replaced.
                var lift = frame[i].x * side > 0 ? (1 - width) * .2f * MathF.Sign(frame[i].y) : 0;
                frame[i] = frame[i] with { position = frame[i].position * new Vector3(width, 1, 1) + new Vector3(0, lift, 0) };
            }
            curve.AddKey(time, frame);
        }
        return curve;
    }
}
