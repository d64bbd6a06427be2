using Casolet.Art;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>
/// Draws the catalogue's icons of wallpapers and floorings. Floorings are shown as a square, and wallpapers
/// as a slanted piece, as on the wall of a room.
/// </summary>
static class WallAndFloorIcon
{
    public const string Version = "3 ";
    const int Side = 200, Margin = 14;

    public static SKBitmap Draw(Paper paper, PictureStore pictures)
    {
        var icon = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(icon);
        if (paper.IsFloorCovering)
            DrawFloor(canvas, WallAndFloorRenderer.GetFloor(paper, pictures));
        else
            DrawWall(canvas, WallAndFloorRenderer.GetWall(paper, left: false, pictures));
        return icon;
    }

    static void DrawFloor(SKCanvas canvas, SKBitmap whole)
    {
        using var round = new SKPathBuilder();
        round.AddRoundRect(new SKRoundRect(new SKRect(8, 8, Side - 8, Side - 8), 36));
        using var swatch = round.Detach();
        canvas.ClipPath(swatch, antialias: true);
        // The icon only shows the center of the floor, without its edges.
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(.36f);
        canvas.DrawBitmap(whole, -whole.Width / 2f, -whole.Height / 2f, Scaling.Smooth);
    }

    /// <summary>Draws the whole width of the wall. If it is too high for the icon, the same amount is cut off at the top and at the bottom.</summary>
    static void DrawWall(SKCanvas canvas, SKBitmap whole)
    {
        const float wide = Side - 2 * Margin, drop = wide / 2, high = wide - drop;
        var size = wide / whole.Width;
        var hidden = whole.Height * size - drop - high;
        using var corners = new SKPathBuilder();
        corners.AddPoly([new(Margin, Margin), new(Margin + wide, Margin + drop),
            new(Margin + wide, Margin + drop + high), new(Margin, Margin + high)], close: true);
        using var piece = corners.Detach();
        using var rounded = SKPathEffect.CreateCorner(14);
        using var edge = new SKPaint
        {
            IsAntialias = true,
            PathEffect = rounded,
            Color = SKColors.White,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = 8,
            ImageFilter = SKImageFilter.CreateDropShadow(1, 4, 3, 3, new SKColor(0xA0, 0x62, 0x4A, 110)),
        };
        canvas.DrawPath(piece, edge);
        using var paper = new SKPaint { IsAntialias = true, PathEffect = rounded };
        canvas.SaveLayer();
        canvas.DrawPath(piece, paper);
        using var inside = new SKPaint { BlendMode = SKBlendMode.SrcIn };
        canvas.DrawBitmap(whole, SKRect.Create(Margin, Margin - hidden / 2, wide, whole.Height * size), Scaling.Smooth, inside);
        canvas.Restore();
    }
}
