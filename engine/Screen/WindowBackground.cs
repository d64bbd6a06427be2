using System.Numerics;

namespace Casolet.Engine;

/// <summary>Fills the window around the game screen with a repeating cloth texture, and draws the shadow of the screen on it.</summary>
public static class WindowBackground
{
    // Widths of the cloth texture and of the shadow, as fractions of the game screen's width.
    const float RelativePatternWidth = 1.5f, RelativeShadowWidth = .3f;
    // Width of the light border around the game screen, in pixels.
    const int BorderWidth = 4;

    static readonly Color32 shadowColor = new(112, 62, 52), borderColor = new(255, 248, 236);
    static readonly DrawList list = new();
    static readonly Texture shadow = MakeShadow();

    /// <summary>
    /// The texture that fills the window around the game screen. It is repeated, so its opposite edges must match. Null for a plain background.
    /// </summary>
    public static Texture? Pattern { get; set; }

    /// <param name="screen">The area of the game screen in the window, in pixels from the lower left corner.</param>
    internal static void Draw(Vector2 window, Rect screen)
    {
        if (Pattern is not { } pattern || !pattern.Exists())
            return;
        list.Begin();
        DrawSide(pattern, screen, new Rect(0, 0, screen.X, window.Y), -1);
        DrawSide(pattern, screen, new Rect(screen.Right, 0, window.X - screen.Right, window.Y), 1);
        DrawSide(pattern, screen, new Rect(0, 0, window.X, screen.Y), -1, isHorizontal: true);
        DrawSide(pattern, screen, new Rect(0, screen.Top, window.X, window.Y - screen.Top), 1, isHorizontal: true);
        DrawingArea.Set(new Rect(0, 0, window.X, window.Y), isWholeTarget: true);
        list.Draw(new Vector4(2 / window.X, 2 / window.Y, -1, -1));
        GameScreen.ApplyViewport();
    }

    static void DrawSide(Texture pattern, Rect screen, Rect side, int direction, bool isHorizontal = false)
    {
        if (side.Width < 1 || side.Height < 1)
            return;
        var size = screen.Width * RelativePatternWidth;
        for (var x = screen.X + MathF.Floor((side.X - screen.X) / size) * size; x < side.Right; x += size)
            for (var y = MathF.Floor(side.Y / size) * size; y < side.Top; y += size)
            {
                var corner = new Vector2(x, y);
                var (low, high) = (Vector2.Max(corner, side.Min), Vector2.Min(corner + new Vector2(size), side.Max));
                list.AddQuad(pattern, Matrix3x2.Identity, Rect.FromCorners(low, high), (low - corner) / size, (high - corner) / size, Color32.White);
            }
        // Swap x and y to draw the shadow above and below the game screen.
        var turn = isHorizontal ? new Matrix3x2(0, 1, 1, 0, 0, 0) : Matrix3x2.Identity;
        if (isHorizontal)
            side = new Rect(side.Y, side.X, side.Height, side.Width);
        var near = direction < 0 ? side.Right : side.X;
        var far = Math.Clamp(near + direction * screen.Width * RelativeShadowWidth, side.X, side.Right);
        var reach = MathF.Abs(far - near) / (screen.Width * RelativeShadowWidth);
        list.AddQuad(shadow, turn, Rect.FromCorners(new(Math.Min(near, far), 0), new(Math.Max(near, far), side.Top)),
            direction < 0 ? new(reach, 0) : Vector2.Zero, direction < 0 ? Vector2.UnitY : new(reach, 1), Color32.White);
        list.AddQuad(null, turn, new Rect(direction < 0 ? near - BorderWidth : near, 0, BorderWidth, side.Top),
            Vector2.Zero, Vector2.One, borderColor);
    }

    /// <summary>Creates the shadow around the game screen, which fades outwards.</summary>
    static Texture MakeShadow()
    {
        const int wide = 128;
        var pixels = new byte[wide * 4];
        for (var x = 0; x < wide; x++)
        {
            var far = x / (wide - 1f);
            var strength = (.34f * MathF.Exp(-far * 14) + .34f * (1 - far) * (1 - far)) * (1 - far);
            pixels[x * 4] = (byte)(shadowColor.R * strength);
            pixels[x * 4 + 1] = (byte)(shadowColor.G * strength);
            pixels[x * 4 + 2] = (byte)(shadowColor.B * strength);
            pixels[x * 4 + 3] = (byte)(255 * strength);
        }
        return new Texture(wide, 1, pixels);
    }
}
