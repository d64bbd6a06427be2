using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>A picture that fills a page or a part of one.</summary>
/// <param name="Draw">Gets a canvas of that size, and how many rays a pixel takes.</param>
public sealed record Scene(string Name, int Width, int Height, Action<SKCanvas, int> Draw);

public static class SceneList
{
    // Screens are up to this high; what matters keeps to the foot, the sky goes on.
    const int Highest = 2400;
    const int Usual = 1920;

    public static IReadOnlyList<Scene> All { get; } =
    [
        new("Launch", 1080, Highest, Tall(Launch.Draw)),
        new("Welcome", 1080, Highest, Tall(Welcome.Draw)),
        new("Quilt", 1080, Highest, Quilt.Draw),
        new("PaintingDay", 900, 900, PaintingDay.Draw),
        new("Logo", 1040, 420, static (canvas, _) => Logo.Draw(canvas, new(520, 330), .74f)),
    ];

    static Action<SKCanvas, int> Tall(Action<SKCanvas, int> draw) => (canvas, samples) =>
    {
        canvas.Translate(0, Highest - Usual);
        draw(canvas, samples);
    };
}
