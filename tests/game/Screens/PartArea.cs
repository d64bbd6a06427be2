using System.Numerics;
using System.Text.RegularExpressions;

namespace Casolet.Game.Tests.Screens;

/// <summary>Where a part of the screen is, in pixels of the game screen. Parts of the game world have no area, because the camera moves.</summary>
readonly record struct PartArea(int X, int Y, int Width, int Height)
{
    /// <summary>Some parts pulse or float. Smaller differences don't count.</summary>
    const int Tolerance = 24;

    static readonly Regex pattern = new("@(-?[0-9]+),(-?[0-9]+) ([0-9]+)×([0-9]+)");

    public static PartArea Find(IEnumerable<Renderer> parts)
    {
        var areas = parts.OfType<Graphic>().Select(Find).ToArray();
        if (areas.Length == 0)
            return default;
        var (min, max) = (areas.Select(static area => area.Min).Aggregate(Vector2.Min), areas.Select(static area => area.Max).Aggregate(Vector2.Max));
        return new(Round((min.X + max.X) / 2), Round((min.Y + max.Y) / 2), Round(max.X - min.X), Round(max.Y - min.Y));
    }

    public bool IsNear(PartArea other) => IsNear(other, Tolerance);

    public bool IsNear(PartArea other, int tolerance) => Math.Abs(X - other.X) <= tolerance && Math.Abs(Y - other.Y) <= tolerance
        && Math.Abs(Width - other.Width) <= tolerance + Width / 20 && Math.Abs(Height - other.Height) <= tolerance + Height / 20;

    public override string ToString() => this == default ? "" : $" @{X},{Y} {Width}×{Height}";

    /// <summary>Whether two recorded lines have the same text, and their areas are near each other.</summary>
    public static bool IsNear(string line, string other)
    {
        var (first, second) = (pattern.Match(line), pattern.Match(other));
        return pattern.Replace(line, "") == pattern.Replace(other, "") && Parse(first).IsNear(Parse(second));
    }

    static PartArea Parse(Match match) => match.Groups.Values.Skip(1).Select(static group => group.Success ? int.Parse(group.ValueSpan) : 0).ToArray()
        is [var x, var y, var width, var height] ? new(x, y, width, height) : default;

    // Ignores rotations, because some parts rotate all the time.
    static (Vector2 Min, Vector2 Max) Find(Graphic part)
    {
        var (camera, place) = (part.Object.GetInParents<Canvas>()?.WorldCamera ?? Camera.Main!, part.Object.WorldMatrix);
        var center = camera.WorldToScreen(part.Object.ToWorld(new(part is SkeletonGraphic ? default : part.Object.Rect.Center, 0)));
        var scale = new Vector2(place.X.Length(), place.Y.Length());
        var corner = part is SkeletonGraphic ? default : camera.WorldToScreen(new(part.Object.Size * scale / 2, 0)) - camera.WorldToScreen(default);
        return (center - corner, center + corner);
    }

    static int Round(float number) => (int)MathF.Round(number / 10) * 10;
}
