/*
 * Paints two cloth shapes in layers from back to front, both colored by a tone from
 * ContestCards.RibbonColors: a ribbon with a notched right end, and a banner with a tail on either
 * side. A larger width stretches the middle, while the ends keep their size. No state is kept
 * between calls.
 */
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Contests;

/// <summary>Draws the ribbons and banners behind the names of contests.</summary>
public static class ContestRibbons
{
    /// <summary>The margin around a ribbon for its shadow, in pixels.</summary>
    public const int ShadowMargin = 24;

    /// <summary>Draws a ribbon that wraps around the left edge of a card. Its middle can be stretched.</summary>
    public static void DrawRibbon(SKCanvas canvas, string tone, int wide)
    {
        var (silk, fold) = ContestCards.RibbonColors[tone];
        const float left = ShadowMargin, top = ShadowMargin, high = 86;
        var right = wide - ShadowMargin;
        // The fold is a triangle between (24, 108), (40, 108) and (40, 124). It starts 2 pixels
        // above the ribbon's lower edge at 110 and is painted first, so that no gap shows between
        // them.
        using (var behind = Fill(Hex(fold)))
        using (var under = SKPath.ParseSvgPathData(FormattableString.Invariant(
            $"M{left} {top + high - 2} L{left + 16} {top + high - 2} L{left + 16} {top + high + 14} Z")))
            canvas.DrawPath(under, behind);
        using var ribbon = SKPath.ParseSvgPathData(FormattableString.Invariant(
            $"M{left + 10} {top} L{right} {top} L{right - 26} {top + high / 2} L{right} {top + high} L{left} {top + high} L{left} {top + 10} Q{left} {top} {left + 10} {top} Z"));
        canvas.Save();
        canvas.Translate(2, 7);
        using (var soft = Fill(Hex(0x5A3A34, 80), 6))
            canvas.DrawPath(ribbon, soft);
        canvas.Restore();
        using var cloth = Fade(Mix(Hex(silk), SKColors.White, .22f), Hex(silk), top, top + high);
        canvas.DrawPath(ribbon, cloth);
    }

    public static void Banner(SKCanvas canvas, string tone, int wide)
    {
        var (silk, fold) = ContestCards.RibbonColors[tone];
        const float end = 104, top = ShadowMargin, high = 104;
        // The sign in way mirrors one path for both ends. At a width of 600, the left tail runs
        // from x = 24 to 154, the right one from 576 to 446.
        foreach (var (outer, way) in new[] { (ShadowMargin, 1f), (wide - ShadowMargin, -1f) })
        {
            using var tail = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M{outer} {top + 24} L{outer + way * (end + 26)} {top + 24} L{outer + way * (end + 26)} {top + high + 18} L{outer} {top + high + 18} L{outer + way * 26} {top + high / 2 + 20} Z"));
            using var back = Fade(Mix(Hex(silk), Hex(fold), .5f), Mix(Hex(silk), Hex(fold), .9f), top, top + high + 18);
            canvas.DrawPath(tail, back);
        }
        // The band hides the inner 52 pixels of each tail: at a width of 600, it spans 102 to 498.
        // Its edges would meet at a width of 204.
        var band = new SKRect(ShadowMargin + end - 26, top, wide - ShadowMargin - end + 26, top + high);
        using (var soft = Fill(Hex(0x5A3A34, 90), 7))
            canvas.DrawRoundRect(band.Left, band.Top + 8, band.Width, band.Height, 18, 18, soft);
        using var front = Fade(Mix(Hex(silk), SKColors.White, .25f), Hex(silk), band.Top, band.Bottom);
        canvas.DrawRoundRect(band, 18, 18, front);
    }
}
