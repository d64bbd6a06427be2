using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The lists of clothes on the dress-up page.</summary>
enum Kind { Hairdo, Fringe, HairBehind, Face, Top, Bottom, Dress, Socks, Shoes, Hat, Glasses, Sticker }

/// <summary>A piece of clothing.</summary>
/// <param name="color">The default color of the parts that can be dyed.</param>
/// <param name="sew">Makes the parts, seen from the front (false) or from behind (true).</param>
sealed class Garment(string name, Kind kind, uint color, Func<bool, IEnumerable<Slot>> sew)
{
    readonly Lazy<Slot[]> front = new(() => Sew(() => sew(false))), back = new(() => Sew(() => sew(true)));

    public string Name => name;
    public Kind Kind => kind;
    public uint Color => color;

    /// <summary>The parts are cached for all pictures, so they are made with the highest resolution that any picture needs.</summary>
    internal static Slot[] Sew(Func<IEnumerable<Slot>> sew)
    {
        using var sampled = Part.Sampled(Part.Usual);
        return [.. sew()];
    }

    /// <summary>Returns the parts, dyed in this color or the default one. Prints, buttons and seams keep their colors.</summary>
    public IEnumerable<Slot> Parts(bool behind = false, uint? dye = null) => (behind ? back : front).Value.Select(slot => slot.Dyed(dye ?? color));
}

static class Dye
{
    /// <summary>Returns the part in another color, if it can be dyed.</summary>
    public static Slot Dyed(this Slot slot, uint dye) => slot.Sprite is not { Below: not null } sprite
        ? slot
        : new(slot.Layer, slot.Bone, sprite, dye, slot.Lift, sprite.Shines ? FigurePart.Gleam(dye) : FigurePart.White)
        {
            Name = slot.Name,
            ShadowFrom = slot.ShadowFrom,
            Looks = slot.Looks,
        };

    /// <summary>Returns the part with a fixed color, for characters whose clothes never change. This halves the number of pictures.</summary>
    public static Slot Fixed(this Slot slot) => slot.Fixed(slot.Tint);

    static Slot Fixed(this Slot slot, uint dye) => slot.Sprite is not { } sprite
        ? slot
        : new(slot.Layer, slot.Bone, sprite.Fixed(dye), lift: slot.Lift)
        {
            Name = slot.Name,
            ShadowFrom = slot.ShadowFrom,
            Looks = [.. slot.Looks.Select(look => (look.Name, look.Slot.Fixed(dye)))],
        };
}
