using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Draws the square buttons at the edges of pages. Each shows a flat symbol or a small 3D model. Disabled buttons look like unpainted clay.
/// </summary>
static class EdgeButtons
{
    const int ShadowMargin = 24, Wide = 108, High = 104, Radius = 44, BottomEdgeHeight = 8, Sign = 60;

    internal const string House = "M21.2 5.6 C22.8 4.2 25.2 4.2 26.8 5.6 L43.4 20 C45.4 21.8 44.6 24.6 42 24.6 L39.6 24.6 L39.6 37.4 C39.6 40.4 37.8 42.2 34.8 42.2 L29 42.2 L29 33.6 C29 31.6 27.8 30.4 25.8 30.4 "
        + "L22.2 30.4 C20.2 30.4 19 31.6 19 33.6 L19 42.2 L13.2 42.2 C10.2 42.2 8.4 40.4 8.4 37.4 L8.4 24.6 L6 24.6 C3.4 24.6 2.6 21.8 4.6 20 Z";

    static readonly SKColor clayShade = Hex(0xAD9A94), clayLight = Hex(0xFBF3EA);

    public static IEnumerable<UiSprite> All =>
    [
        CreateSymbolButton("Btn_Common_Home", House, isLine: false),
        CreateSymbolButton("Btn_Common_Return", "M29 9 L14 24 L29 39", isLine: true),
        CreateModelButton("Btn_Common_Photo", 0xA9D0F2, 0x74A5D0, Signs.Camera),
        .. CreateEnabledAndDisabled(CreateModelButton("Btn_Common_Revo", 0xF9CB62, 0xDB9F35, Signs.Back)),
        .. CreateEnabledAndDisabled(CreateModelButton("Btn_Common_Delete", 0xB9E3D6, 0x7FBFAE, Signs.BroomIcon)),
        new("Btn_Main_Decor", 560, 240, static canvas => DrawDecorateButton(canvas, new(280, 116))),
        new("Icon_Common_Yes", 60, 60, static canvas =>
        {
            using var path = SKPath.ParseSvgPathData("M12 31 L25 43 L48 17");
            using var pen = Line(SKColors.White, 9);
            canvas.DrawPath(path, pen);
        }),
    ];

    internal static UiSprite CreateSymbolButton(string name, string sign, bool isLine) => Button(name, 0xFFFDF9, 0xE9CDBB, (canvas, middle) =>
    {
        canvas.Translate(middle.X - Sign / 2f, middle.Y - 1 - Sign / 2f);
        canvas.Scale(Sign / 48f);
        using var path = SKPath.ParseSvgPathData(sign);
        using var paint = isLine ? Line(Ink, 6.5f) : Fill(Ink);
        canvas.DrawPath(path, paint);
    });

    static UiSprite CreateModelButton(string name, uint face, uint bottomEdge, Func<Model3D> toy) =>
        Button(name, face, bottomEdge, (canvas, middle) => UiSprites.DrawModel(canvas, toy(), 82, new(middle.X, middle.Y - 4)));

    static UiSprite[] CreateEnabledAndDisabled(UiSprite button) =>
        [button, button with { Name = button.Name + "_s", Draw = canvas => DrawAsDisabled(canvas, button.Draw) }];

    internal static UiSprite Button(string name, uint face, uint bottomEdge, Action<SKCanvas, SKPoint> sign) =>
        new(name, Wide + 2 * ShadowMargin, High + BottomEdgeHeight + 2 * ShadowMargin, canvas =>
        {
            var at = SKRect.Create(ShadowMargin, ShadowMargin, Wide, High);
            UiSprites.Plain(canvas, at, Radius, Hex(face), Hex(bottomEdge), BottomEdgeHeight);
            UiSprites.DrawHighlight(canvas, at, Radius);
            sign(canvas, new(at.MidX, at.MidY));
        });

    /// <summary>
    /// Draws the button that opens the decorating page: an armchair on the left and a paint roller on the right, with space for the text between.
    /// </summary>
    static void DrawDecorateButton(SKCanvas canvas, SKPoint middle)
    {
        var at = SKRect.Create(middle.X - 230, middle.Y - 66, 460, 132);
        UiSprites.Plain(canvas, at, 62, Hex(0xF08C78), Hex(0xB86D5E), 12);
        UiSprites.DrawHighlight(canvas, at, 62);
        using (var stitches = Line(SKColors.White.WithAlpha(120), 3.5f))
        {
            stitches.PathEffect = SKPathEffect.CreateDash([13, 11], 0);
            canvas.DrawRoundRect(SKRect.Inflate(at, -15, -15), 47, 47, stitches);
        }
        UiSprites.DrawModel(canvas, Toys.ArmchairIcon(), 146, middle - new SKSize(156, 16));
        // Interpolate the rotated picture. Otherwise, the thin wire has jagged edges.
        var roller = middle + new SKSize(196, -22);
        var rotation = SKMatrix.CreateRotationDegrees(22, roller.X, roller.Y);
        using var lean = new SKPaint { ImageFilter = SKImageFilter.CreateMatrix(rotation, new SKSamplingOptions(SKCubicResampler.Mitchell)) };
        canvas.SaveLayer(lean);
        UiSprites.DrawModel(canvas, Toys.PaintRollerIcon(), 104, roller);
        canvas.Restore();
    }

    /// <summary>Makes an image look disabled: draws it in the colors of unpainted clay, mixed with a quarter of its own colors.</summary>
    internal static void DrawAsDisabled(SKCanvas canvas, Action<SKCanvas> draw)
    {
        const float own = .25f, clay = 1 - own;
        static float[] Row(int channel, byte shade, byte light)
        {
            var span = clay * (light - shade) / 255f;
            float[] row = [.3f * span, .59f * span, .11f * span, 0, clay * shade / 255f];
            row[channel] += own;
            return row;
        }
        using var asleep = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix(
            [
                .. Row(0, clayShade.Red, clayLight.Red), .. Row(1, clayShade.Green, clayLight.Green), .. Row(2, clayShade.Blue, clayLight.Blue),
                0, 0, 0, 1, 0,
            ]),
        };
        canvas.SaveLayer(asleep);
        draw(canvas);
        canvas.Restore();
    }
}
