using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A place for pictures on a figure that the game moves, in the game's words.</summary>
/// <param name="Bone">Carries the pictures.</param>
/// <param name="Net">Bends them: columns, rows and bones, as skeleton files write them.</param>
sealed record FigurePlace(string Name, string Bone, string Net = "")
{
    /// <summary>What of a doll is drawn here, when it doesn't give the name itself.</summary>
    public IReadOnlyList<(Layer Layer, Bone Bone)> Holds { get; init; } = [];

    /// <summary>Where the middle of what the game puts here lies, while it is empty.</summary>
    public string Middle { get; init; } = Bone is "head" or "look" ? "0,700" : "0,400";

    public bool Takes(Slot slot) => slot.Name == null ? Holds.Contains((slot.Layer, slot.Bone)) : slot.Name == Name;
}

/// <summary>What a figure has at one place.</summary>
public sealed class FigurePart
{
    public const uint White = 0xFFFFFF;

    readonly FigurePlace place;

    FigurePart(FigurePlace place, List<Slot> slots)
    {
        this.place = place;
        Tint = slots.Find(static slot => slot.Sprite?.Below != null)?.Tint ?? White;
        if (slots.Count == 0)
            return;
        // Another look of one slot leaves the others as they are.
        Looks =
        [
            new(Name, slots),
            .. slots.SelectMany(slot => slot.Looks.Select(look =>
                new FigureLook(Name + look.Name, [.. slots.Select(other => other == slot ? look.Slot : other)]))),
        ];
    }

    public string Name => place.Name;
    public string Bone => place.Bone;
    public string Net => place.Net;
    public string Middle => place.Middle;

    /// <summary>Dyes the white parts of its pictures: six digits for red, green and blue.</summary>
    public uint Tint { get; }

    /// <summary>The first is what it shows at rest; a place that waits for clothes has none.</summary>
    public IReadOnlyList<FigureLook> Looks { get; } = [];

    /// <summary>Light on hair is half its color, and weaker on dark hair: else that turns grey. The engine does the same.</summary>
    public static uint Gleam(uint dye)
    {
        uint red = dye >> 16 & 255, green = dye >> 8 & 255, blue = dye & 255;
        var most = Math.Max(Math.Max(red, green), Math.Max(blue, 1));
        var strength = .40f + .60f * Math.Min(most / 205f, 1);
        uint Half(uint channel) => (uint)(strength * (255 + 255 * channel / most) / 2);
        return Half(red) << 16 | Half(green) << 8 | Half(blue);
    }

    /// <summary>In the order of the places, from the back to the front.</summary>
    internal static IReadOnlyList<FigurePart> Of(Doll doll, IReadOnlyList<FigurePlace> places)
    {
        foreach (var slot in doll.Slots)
            if (!places.Any(place => place.Takes(slot)))
                throw new InvalidOperationException($"The game's figures have no place for {slot.Name ?? $"{slot.Layer} on {slot.Bone}"}");
        return [.. places.Select(place => new FigurePart(place, [.. doll.Slots.Where(place.Takes).OrderBy(static slot => slot.Layer)]))];
    }
}

/// <summary>A picture of a part. All is drawn on a canvas whose zero point lies between the figure's feet; up is negative.</summary>
public sealed class FigureLook
{
    readonly IReadOnlyList<Slot> slots;

    internal FigureLook(string name, IReadOnlyList<Slot> slots) => (Name, this.slots) = (name, slots);

    public string Name { get; }

    /// <summary>Whether its trim is only light, as on hair.</summary>
    public bool Shines => slots.Any(static slot => slot.Sprite is { Shines: true });

    public bool HasShadow => slots.Any(static slot => slot.Lift > 0 && slot.Sprite != null);

    /// <summary>What takes the part's tint, or all of it where nothing does.</summary>
    public void Draw(SKCanvas canvas)
    {
        foreach (var slot in slots)
            if (slot.Sprite is { } sprite)
                sprite.DrawBelow(canvas);
            else
            {
                canvas.Save();
                slot.Paint(canvas);
                canvas.Restore();
            }
    }

    /// <summary>What lies on the tinted part in its own colors.</summary>
    public void DrawTrim(SKCanvas canvas)
    {
        foreach (var slot in slots)
            if (slot.Sprite is { Below: not null } sprite)
                sprite.DrawAbove(canvas);
    }

    public void DrawShadow(SKCanvas canvas)
    {
        foreach (var slot in slots)
            slot.Shade(canvas, SKBlendMode.SrcOver);
    }
}
