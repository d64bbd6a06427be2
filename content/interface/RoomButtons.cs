using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Sprites that appear inside rooms: round buttons for a selected piece of furniture and for changing rooms, and signs for locked rooms.
/// </summary>
static class RoomButtons
{
    const int Size = 120;
    const float Radius = 45;

    const string Bin = "M19.6 4.6 L28.4 4.6 C30.6 4.6 32 5.9 32 8 L32 9 L39.4 9 C41.2 9 42.4 10.2 42.4 11.8 C42.4 13.4 41.2 14.6 39.4 14.6 L8.6 14.6 C6.8 14.6 5.6 13.4 5.6 11.8 C5.6 10.2 6.8 9 8.6 9 L16 9 L16 8 C16 5.9 17.4 4.6 19.6 4.6 Z M9.6 18 L38.4 18 L36.4 38.6 C36.1 41.6 34.2 43.4 31.2 43.4 L16.8 43.4 C13.8 43.4 11.9 41.6 11.6 38.6 Z "
        + "M18.4 22.6 C16.9 22.7 16.5 23.6 16.6 24.8 L17.6 35.6 C17.8 37.6 21.2 37.4 21 35.4 L20.2 24.4 C20.1 23.2 19.6 22.5 18.4 22.6 Z M29.6 22.6 C28.4 22.5 27.9 23.2 27.8 24.4 L27 35.4 C26.8 37.4 30.2 37.6 30.4 35.6 L31.4 24.8 C31.5 23.6 31.1 22.7 29.6 22.6 Z";

    static readonly SKColor shadowColor = Hex(0x5A3A34);
    static readonly SKPoint middle = new(Size / 2, Size / 2 - 4);

    public static IEnumerable<UiSprite> All =>
    [
        CreateRoundButton("Btn_House_Delete", 0xF5857B, static canvas => DrawBin(canvas, middle, 51)),
        new("Icon_Common_Bin", 60, 60, static canvas => DrawBin(canvas, new(30, 30), 56)),
        CreateRoundButton("Btn_House_Rotate", 0x67C3AE, static canvas =>
        {
            const float radius = 18.6f, end = -22;
            using (var arc = Line(SKColors.White, 8))
                canvas.DrawArc(SKRect.Create(middle.X - radius, middle.Y - radius, radius * 2, radius * 2), 48, 274, false, arc);
            canvas.Translate(middle);
            canvas.RotateDegrees(end);
            canvas.Translate(radius, 0);
            canvas.RotateDegrees(90);
            using var head = SKPath.ParseSvgPathData("M-6.2 -9.6 L8 0 L-6.2 9.6 Z");
            using var pen = Line(SKColors.White, 4.4f);
            pen.Style = SKPaintStyle.StrokeAndFill;
            canvas.DrawPath(head, pen);
        }),
        CreateArrowButton("Btn_House_Next", -26.6f), CreateArrowButton("Btn_House_Right", -153.4f),
        CreateArrowButton("Btn_House_Pre", 153.4f), CreateArrowButton("Btn_House_Left", 26.6f),
        new("Img_House_Lock", 160, 180, DrawPadlock),
        new("Img_House_Sign", 150, 360, Sign),
        // This light keeps the sign readable at night.
        new("Img_House_SignLight", 150, 360, static canvas =>
        {
            using var light = Fill(SKColors.White, 4);
            canvas.DrawRoundRect(SKRect.Create(21, 155, 108, 50), 8, 8, light);
        }),
    ];

    static void DrawBin(SKCanvas canvas, SKPoint middle, float size)
    {
        using var bin = SKPath.ParseSvgPathData(Bin);
        bin.FillType = SKPathFillType.EvenOdd;
        using var fill = Fill(SKColors.White);
        canvas.Translate(middle.X - size / 2, middle.Y - size / 2);
        canvas.Scale(size / 48);
        canvas.DrawPath(bin, fill);
    }

    // Draws a padlock above an empty plate, on which the game writes the required level.
    static void DrawPadlock(SKCanvas canvas)
    {
        var plate = SKRect.Create(22, 112, 116, 44);
        using (var shadow = Fill(shadowColor.WithAlpha(85), 6))
            canvas.DrawCircle(80, 73, 51, shadow);
        using (var face = Fade(SKColors.White, Hex(0xFFF4E8), 14, 116))
            canvas.DrawCircle(80, 65, 51, face);
        var picture = Toys.Draw(Toys.Padlock(), 84, 32);
        canvas.Stamp(picture.Bitmap, new(80 - picture.Bitmap.Width / 2f, 62 - picture.Bitmap.Height / 2f));
        using (var shadow = Fill(shadowColor.WithAlpha(70), 4))
            canvas.DrawRoundRect(plate.Left, plate.Top + 5, plate.Width, plate.Height, 22, 22, shadow);
        using var tag = Fade(Hex(0x86749F), Hex(0x6C5B87), plate.Top, plate.Bottom);
        canvas.DrawRoundRect(plate, 22, 22, tag);
    }

    // Draws the sign for a room that isn't built yet. The game writes the required level on the sign.
    static void Sign(SKCanvas canvas)
    {
        var sign = Model3D.Part();
        var wood = Wood.Of(0xE3AE78, 0xD0945C);
        sign.Add(Wood.Upright(wood), Block(V(-1.2, -1.6, -27), V(1.2, 0, 1), .5));
        sign.Add(wood, Block(V(-9.4, -.6, -4.6), V(9.4, 1, 4.6), .9));
        sign.Add(Surfaces.Painted(0xFFF8EA) with { Gloss = .2f }, Block(V(-8.3, .4, -3.6), V(8.3, 1.35, 3.6), .7));
        sign.Put(Toys.Padlock(), V(0, 1.2, 6.1), .42);
        var light = Light.Room with { SunDirection = Vector3.Normalize(new(-.5f, .8f, .9f)) };
        var picture = new Renderer(sign.Solids, Camera.FromAngles(0, 6, 6.4f), light, 32).Draw();
        var at = new SKPoint(75 - picture.Origin.X, 180 - picture.Origin.Y);
        using (var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(2, 5, 4, 4, shadowColor.WithAlpha(90)) })
            canvas.DrawBitmap(picture.Bitmap, at.X, at.Y, SKSamplingOptions.Default, shadow);
        canvas.Stamp(picture.Bitmap, at);
    }

    static UiSprite CreateArrowButton(string name, float degrees) => CreateRoundButton(name, 0xF9CB62, canvas =>
    {
        canvas.Translate(middle);
        canvas.RotateDegrees(degrees);
        using var path = SKPath.ParseSvgPathData("M-16 0 L16 0 M4 -11 L16 0 L4 11");
        using var pen = Line(SKColors.White, 8);
        canvas.DrawPath(path, pen);
    });

    static UiSprite CreateRoundButton(string name, uint tone, Action<SKCanvas> sign) => new(name, Size, Size, canvas =>
    {
        var color = Hex(tone);
        using (var shadow = Fill(shadowColor.WithAlpha(85), 5))
            canvas.DrawCircle(middle.X, middle.Y + 9, Radius, shadow);
        using (var lip = Fill(Mix(color, shadowColor, .3f)))
            canvas.DrawCircle(middle.X, middle.Y + 6, Radius, lip);
        using (var rim = Fill(SKColors.White))
            canvas.DrawCircle(middle, Radius, rim);
        using (var face = Fill(color))
            canvas.DrawCircle(middle, Radius - 6, face);
        using (var gleam = Line(SKColors.White.WithAlpha(150), 4))
            canvas.DrawArc(SKRect.Create(middle.X - 33, middle.Y - 33, 66, 66), 205, 45, false, gleam);
        sign(canvas);
    });
}
