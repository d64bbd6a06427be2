using Casolet.Content.Scenes;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Draws the icons of backgrounds and effects on the dress-up page. They show a part of the background, or the particles of the effect.
/// </summary>
public static class BackgroundAndEffectIcons
{
    const int Side = 256, Rim = 12, Radius = 34;

    static readonly (string Name, string Thing, uint Ground)[] effects =
    [
        ("Petals", "Petal", 0xFFE9EE), ("Stars", "Star", 0xE4DAF8), ("Hearts", "Heart", 0xFFE6DC),
        ("Bubbles", "Bubble", 0xCFE6FA), ("Notes", "Note", 0xFFF1D6), ("Snow", "Flake", 0xA9C8EE),
    ];

    /// <param name="find">Returns the rendered picture of a background.</param>
    public static IEnumerable<UiSprite> All(Func<Scene, SKBitmap> find) =>
    [
        .. SceneList.Backgrounds.Skip(1)
            .Select(scene => new UiSprite("Icon_Background_" + scene.Name, Side, Side, canvas => Look(canvas, find(scene)))),
        .. effects
            .Select(static effect => new UiSprite("Icon_Effect_" + effect.Name, Side, Side, canvas => Float(canvas, effect.Thing, effect.Ground))),
    ];

    static void Look(SKCanvas canvas, SKBitmap place)
    {
        DrawCard(canvas, SKColors.White);
        // Crop the background image to a square that includes the podium.
        canvas.DrawBitmap(place,
            new SKRect(0, 400, 1080, 1480), new SKRect(Rim, Rim, Side - Rim, Side - Rim),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static void Float(SKCanvas canvas, string thing, uint ground)
    {
        DrawCard(canvas, Hex(ground));
        var sprite = ParticleSprites.All.First(sprite => sprite.Name == "Img_Floating_" + thing);
        foreach (var (x, y, size, turn) in new[]
        {
            (86f, 92f, 1.5f, -14f), (176f, 78f, .9f, 18f), (164f, 170f, 1.25f, 8f), (70f, 188f, .8f, -24f), (128f, 130f, .55f, 0f)
        })
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            canvas.Scale(size);
            canvas.Translate(-sprite.Width / 2f, -sprite.Height / 2f);
            sprite.Draw(canvas);
            canvas.Restore();
        }
    }

    static void DrawCard(SKCanvas canvas, SKColor ground)
    {
        using var card = new SKRoundRect(new(Rim, Rim, Side - Rim, Side - Rim), Radius);
        canvas.ClipRoundRect(card, antialias: true);
        canvas.DrawColor(ground);
    }
}
