using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The lists of the dress-up page.</summary>
enum Kind { Hairdo, Fringe, HairBehind, Face, Top, Bottom, Dress, Socks, Shoes, Hat, Glasses, Sticker }

/// <summary>One piece of the wardrobe, as anybody can wear it.</summary>
/// <param name="color">What it is dyed with until somebody wants another color.</param>
/// <param name="sew">Makes its parts, seen from the front or from behind, where the player sees nothing of some.</param>
sealed class Garment(string name, Kind kind, uint color, Func<bool, IEnumerable<Slot>> sew)
{
    readonly Lazy<Slot[]> front = new(() => Sew(() => sew(false))), back = new(() => Sew(() => sew(true)));

    public string Name => name;
    public Kind Kind => kind;
    public uint Color => color;

    /// <summary>What is sewn once for all pictures is as fine as the finest needs it.</summary>
    internal static Slot[] Sew(Func<IEnumerable<Slot>> sew)
    {
        using var sampled = Part.Sampled(Part.Usual);
        return [.. sew()];
    }

    /// <summary>Prints, buttons and seams keep their colors.</summary>
    public IEnumerable<Slot> Parts(bool behind = false, uint? dye = null) => (behind ? back : front).Value.Select(slot => slot.Dyed(dye ?? color));
}

static class Dye
{
    /// <summary>The same part in another color, if any of it takes one.</summary>
    public static Slot Dyed(this Slot slot, uint dye) => slot.Sprite is not { Below: not null } sprite
        ? slot
        : new(slot.Layer, slot.Bone, sprite, dye, slot.Lift, sprite.Shines ? FigurePart.Gleam(dye) : FigurePart.White)
        {
            Name = slot.Name,
            ShadowFrom = slot.ShadowFrom,
            Looks = slot.Looks,
        };

    /// <summary>The same part for somebody whom nobody will dye: it needs half as many pictures.</summary>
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
