using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The kinds of clothes. Each kind has its own list on the dress-up page.</summary>
enum Kind { Hairdo, Fringe, HairBehind, Face, Top, Bottom, Dress, Socks, Shoes, Hat, Glasses, Sticker }

/// <summary>A piece of clothing that people can wear. Its parts are created when they are first needed, and then cached.</summary>
/// <param name="color">The default color of the parts that can be dyed.</param>
/// <param name="sew">Creates the parts. The argument is true for the parts that are visible from behind.</param>
sealed class Garment(string name, Kind kind, uint color, Func<bool, IEnumerable<Slot>> sew)
{
    readonly Lazy<Slot[]> front = new(() => CreateSlots(() => sew(false))), back = new(() => CreateSlots(() => sew(true)));

    public string Name => name;
    public Kind Kind => kind;
    public uint Color => color;

    /// <summary>Creates the parts of a garment, always at the default resolution, because pictures of different sizes share them.</summary>
    internal static Slot[] CreateSlots(Func<IEnumerable<Slot>> sew)
    {
        using var sampled = Part.UseSamplesPerUnit(Part.DefaultSamplesPerUnit);
        return [.. sew()];
    }

    /// <summary>Returns a copy of the garment whose parts have twice the default resolution, for pictures that enlarge it.</summary>
    public Garment Fine() => new(name, kind, color, behind =>
    {
        using var fine = Part.UseSamplesPerUnit(2 * Part.DefaultSamplesPerUnit);
        return [.. sew(behind)];
    });

    /// <summary>Returns the parts of the garment, dyed in the given color. A dye of null means the default color. Prints aren't dyed.</summary>
    public IEnumerable<Slot> Parts(bool behind = false, uint? dye = null) => (behind ? back : front).Value.Select(slot => slot.Dyed(dye ?? color));
}

static class Dye
{
    /// <summary>Returns a copy of the part in the given color. Parts that can't be dyed are returned unchanged.</summary>
    public static Slot Dyed(this Slot slot, uint dye) => slot.Sprite is not { Below: not null } sprite
        ? slot
        : new(slot.Layer, slot.Bone, sprite, dye, slot.Lift, sprite.HasHighlights ? FigurePart.GetHighlightColor(dye) : FigurePart.White)
        {
            Name = slot.Name,
            ShadowFadeStartY = slot.ShadowFadeStartY,
            AlternativeLooks = slot.AlternativeLooks,
        };

    /// <summary>Returns a copy that can't be dyed. It only needs one image, in which the color and the highlights are merged.</summary>
    public static Slot Fixed(this Slot slot) => slot.Fixed(slot.Tint);

    static Slot Fixed(this Slot slot, uint dye) => slot.Sprite is not { } sprite
        ? slot
        : new(slot.Layer, slot.Bone, sprite.Fixed(dye), lift: slot.Lift)
        {
            Name = slot.Name,
            ShadowFadeStartY = slot.ShadowFadeStartY,
            AlternativeLooks = [.. slot.AlternativeLooks.Select(look => (look.Name, look.Slot.Fixed(dye)))],
        };
}
