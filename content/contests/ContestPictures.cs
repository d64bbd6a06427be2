using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Contests;

/// <summary>Composes the pictures of contests from rendered rooms, backgrounds and people.</summary>
public static class ContestPictures
{
    /// <summary>Measures of a contest's card, in pixels. A person on the card can stick out at the top, by the value of Above.</summary>
    public const int CardWidth = 1000, CardHeight = 386, Above = 84, ShadowMargin = 24;

    const int Rim = 9, CornerRadius = 48;

    /// <summary>How far a background extends above the upper edge of the dress-up page, in pixels.</summary>
    const float PageTop = 240;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <param name="behind">The picture of a room, or the background behind a person.</param>
    /// <param name="drawGuest">Draws the person who shows an outfit, with the origin between the feet. Null if the contest is about a room.</param>
    public static void DrawCard(SKCanvas canvas, ContestCard contest, SKBitmap behind, Action<SKCanvas>? drawGuest)
    {
        var card = SKRect.Create(ShadowMargin, ShadowMargin + Above, CardWidth, CardHeight);
        using (var soft = Fill(Hex(0x5A3A34, 76), 10))
            canvas.DrawRoundRect(card.Left, card.Top + 9, card.Width, card.Height, CornerRadius, CornerRadius, soft);
        using (var rim = Fade(SKColors.White, Hex(0xFFF1E0), card.Top, card.Bottom))
            canvas.DrawRoundRect(card, CornerRadius, CornerRadius, rim);
        var frame = SKRect.Inflate(card, -Rim, -Rim);
        using var inside = new SKRoundRect(frame, CornerRadius - Rim);
        canvas.Save();
        canvas.ClipRoundRect(inside, antialias: true);
        if (drawGuest == null)
            FillWithRoom(canvas, frame, behind);
        else
            FillWithBackground(canvas, frame, behind);
        if (contest.IsRaining)
            DrawRain(canvas, frame);
        using (var veil = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(frame.Left, 0), new(frame.Left + frame.Width * .56f, 0),
                [Hex(contest.OverlayColor, 245), Hex(contest.OverlayColor, 205), Hex(contest.OverlayColor, 0)], [0, .45f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(frame, veil);
        canvas.Restore();
        if (drawGuest != null)
            DrawGuest(canvas, frame, inside, drawGuest);
    }

    // Scales the room so that its middle is visible in the right half of the card. A colored veil covers the left half.
    static void FillWithRoom(SKCanvas canvas, SKRect frame, SKBitmap room)
    {
        const float wide = 1090, middle = 590, up = .36f;
        var high = wide * room.Height / room.Width;
        canvas.DrawBitmap(room, SKRect.Create(frame.Left + middle - wide / 2, frame.Top - high * up, wide, high), smooth);
    }

    // Draws only the upper part of the background, because the lower part shows an empty podium.
    static void FillWithBackground(SKCanvas canvas, SKRect frame, SKBitmap background)
    {
        const float ground = 1046;
        canvas.DrawBitmap(background, frame.MidX - 540, frame.Bottom - ground - PageTop, smooth);
    }

    /// <summary>Draws a character on a contest card. The head can extend above the card.</summary>
    static void DrawGuest(SKCanvas canvas, SKRect frame, SKRoundRect inside, Action<SKCanvas> drawGuest)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(inside);
        builder.AddRect(new(frame.Left + 44, frame.Top - Above - ShadowMargin, frame.Right - 44, frame.Top + 44));
        using var window = builder.Detach();
        canvas.Save();
        canvas.ClipPath(window, antialias: true);
        canvas.Translate(frame.Right - 220, frame.Bottom + 140);
        canvas.Scale(.6f);
        drawGuest(canvas);
        canvas.Restore();
    }

    static void DrawRain(SKCanvas canvas, SKRect frame)
    {
        using (var clouds = Fade(Hex(0x7FA8C8, 150), Hex(0xB9DCEE, 70), frame.Top, frame.Bottom))
            canvas.DrawRect(frame, clouds);
        using var drop = Line(SKColors.White.WithAlpha(200), 2.4f);
        for (var i = 0; i < 96; i++)
        {
            var at = new SKPoint(frame.Left + frame.Width * HashNoise(i, 31, 1), frame.Top + frame.Height * HashNoise(i, 31, 2));
            canvas.DrawLine(at.X, at.Y, at.X - 4, at.Y + 15, drop);
        }
    }
}
