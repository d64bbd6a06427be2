using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Draws icons for rewards such as diamonds and vote tickets, and the colored squares behind the icons of all rewards.</summary>
public static class RewardPictures
{
    const int ShadowMargin = 24, Radius = 44, Rim = 7;

    /// <summary>Width and height of an icon, in pixels.</summary>
    public const int Side = 256;

    public static IEnumerable<UiSprite> Icons =>
    [
        CreateModelIcon("Icon_Common_Diamond01", Diamonds.Large, 178), CreateModelIcon("Icon_common_Tickets", Ticket, 186),
        new("Icon_common_LevelNum", Side, Side, static canvas =>
        {
            using var sampled = Figures.Part.UseSamplesPerUnit(2.5f);
            CelebrationSprites.DrawWithShadow(canvas, CelebrationSprites.Star(100), new(Side / 2f, Side / 2f + 6), 8);
        }),
    ];

    public static IEnumerable<UiSprite> Fields =>
    [
        .. new uint[] { 0xFFDDCB, 0xDFD6F8, 0xCBEDE1, 0xCFE6F9, 0xFFE9B8, 0xFCD6DD }
            .Select(static (color, i) => Field($"Img_Reward_Field{i + 1}", SKColors.White, color)),
        Field("Img_Reward_Room", Hex(0xFFC94F), 0xFFE9B8),
        Field("Img_Reward_Paper", Hex(0xFFFBF5), 0xFFFBF5),
    ];

    static UiSprite CreateModelIcon(string name, Func<Model3D> thing, int size) =>
        new(name, Side, Side, canvas => UiSprites.DrawModel(canvas, thing(), size, new(Side / 2f, Side / 2f)));

    /// <summary>Creates the colored square behind a reward. Its middle is paler, so that the reward stands out.</summary>
    static UiSprite Field(string name, SKColor rim, uint color)
    {
        const int inside = 2 * Radius + 60, whole = inside + 2 * ShadowMargin, border = Radius + ShadowMargin;
        return new(name, whole, whole, canvas =>
        {
            var at = SKRect.Create(ShadowMargin, ShadowMargin, inside, inside);
            using (var soft = Fill(Hex(0x8A4A44, 52), 6))
                canvas.DrawRoundRect(at.Left, at.Top + 7, at.Width, at.Height, Radius, Radius, soft);
            using (var paper = Fill(rim))
                canvas.DrawRoundRect(at, Radius, Radius, paper);
            var ground = Hex(color);
            using var light = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateRadialGradient(
                    new(at.MidX, at.MidY - 6), inside * .72f, [Mix(ground, SKColors.White, .75f), ground], SKShaderTileMode.Clamp),
            };
            canvas.DrawRoundRect(SKRect.Inflate(at, -Rim, -Rim), Radius - Rim, Radius - Rim, light);
        }, new(border, border, border, border));
    }

    /// <summary>A vote ticket with a notch at each end.</summary>
    static Model3D Ticket()
    {
        var ticket = Model3D.Part(10, 10);
        List<Vector2> outline = [new(-5, -2.9f), new(5, -2.9f), .. Bite(5, 1), new(5, 2.9f), new(-5, 2.9f), .. Bite(-5, -1)];
        var (card, thread) = (Rgb(0xF48FA3), Rgb(0xFFE9E4));
        ticket.Add(Surfaces.Painted(0xF48FA3) with
        {
            Emission = .12f,
            Pattern = p => MathF.Abs(p.Z) is > 2.1f and < 2.35f && MathF.Abs(p.X) < 3.6f
                || MathF.Abs(MathF.Abs(p.X) - 3.1f) < .13f && (p.Z + 9) % .9f < .5f ? thread : card,
        }, Slab(new([.. outline]), .9f, .3f).Turn(Vector3.UnitY, -14));
        ticket.Add(Surfaces.Painted(0xFFF6EA) with { Emission = .25f }, Slab(Parts.Heart(1.9f), .9f, .3f).Turn(Vector3.UnitY, -14).Move(0, .5f, 0));
        return ticket;

        static IEnumerable<Vector2> Bite(float x, int side)
        {
            for (var i = 0; i <= 8; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * i / 8);
                yield return new(x - side * sin * .95f, side * -cos * .95f);
            }
        }
    }
}
