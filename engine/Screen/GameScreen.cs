using System.Numerics;

namespace Casolet.Engine;

/// <summary>The portrait screen that the game draws to. At any window size, it is 1080 pixels wide and 1920 to 2400 pixels high.</summary>
public static class GameScreen
{
    public const float Width = 1080;
    const float MinHeight = 1920;
    const float MaxHeight = 2400;

    static int windowWidth = 540;
    static int windowHeight = 960;

    public static float Height { get; private set; } = MinHeight;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Window pixels per pixel of the game screen.</summary>
    public static float Scale { get; private set; } = 0.5f;

    /// <summary>Approximate number of game screen pixels per inch; 0 if the system doesn't report it.</summary>
    public static float PixelsPerInch => 160 * Window.DisplayScale / Scale;

    /// <summary>Size of the game screen in window pixels.</summary>
    internal static (int Width, int Height) PixelSize => ((int)MathF.Round(Width * Scale), (int)MathF.Round(Height * Scale));

    /// <summary>The part of the game screen that isn't covered by a notch or rounded corners.</summary>
    public static Rect SafeArea { get; private set; } = new(0, 0, Width, MinHeight);

    /// <summary>Whether the longer side of the game screen is more than <paramref name="limit"/> times the shorter one.</summary>
    public static bool ExceedsAspectRatio(float limit) => Math.Max(Width, Height) / Math.Min(Width, Height) > limit;

    /// <summary>Raised when <see cref="Height"/> has changed.</summary>
    public static event Action? Resized;

    /// <summary>
    /// Whether a point is on the game screen, and not beside it in a wide window. Allows one more window pixel on each side for rounding errors.
    /// </summary>
    public static bool Contains(Vector2 point) => point == Vector2.Clamp(point, new Vector2(-1 / Scale), Size + new Vector2(1 / Scale));

    /// <summary>Converts window pixels, from the upper left corner, to game screen coordinates, from the lower left corner.</summary>
    internal static Vector2 FromWindow(float x, float y)
    {
        var (left, bottom) = Corner;
        return new Vector2(x - left, windowHeight - y - bottom) / Scale;
    }

    /// <summary>Converts an area of the game screen to pixels, measured from the window's upper left corner.</summary>
    internal static Rect ToWindow(Rect area) =>
        new(Corner.Left + area.X * Scale, windowHeight - Corner.Bottom - area.Top * Scale, area.Width * Scale, area.Height * Scale);

    internal static void Resize(int width, int height)
    {
        if (width < 1 || height < 1)
            return;
        (windowWidth, windowHeight) = (width, height);
        var before = Height;
        Height = MathF.Round(Math.Clamp(Width * height / width, MinHeight, MaxHeight));
        Scale = Math.Min(width / Width, height / Height);
        Scene.Changed();
        if (Height != before)
            Resized?.Invoke();
    }

    /// <param name="area">The device's safe area, in pixels from the upper left corner of the window.</param>
    internal static void SetSafeArea(Rect area)
    {
        var low = Vector2.Clamp(FromWindow(area.X, area.Top), Vector2.Zero, Size);
        var high = Vector2.Clamp(FromWindow(area.Right, area.Y), Vector2.Zero, Size);
        SafeArea = Rect.FromCorners(low, high);
    }

    internal static void ApplyViewport() => DrawingArea.Set(Viewport, isWholeTarget: Viewport == new Rect(0, 0, windowWidth, windowHeight));

    internal static void DrawWindowBackground() => WindowBackground.Draw(new(windowWidth, windowHeight), Viewport);

    /// <summary>The area of the game screen in the window, in pixels from the lower left corner.</summary>
    internal static Rect Viewport => new(Corner.Left, Corner.Bottom, PixelSize.Width, PixelSize.Height);

    static (float Left, float Bottom) Corner => (MathF.Floor((windowWidth - Width * Scale) / 2), MathF.Floor((windowHeight - Height * Scale) / 2));
}
