using Casolet.Content.Things;
using Casolet.Solids;

namespace Casolet.Build;

/// <summary>A thing is heard by what most of it is made of.</summary>
static class PutDownSound
{
    const string Wood = "SFX_P005HomeDecor_Put_01", Cloth = "SFX_P005HomeDecor_Put_02";
    const string China = "SFX_P005HomeDecor_Put_China", Metal = "SFX_P005HomeDecor_Put_Metal", Leaves = "SFX_P005HomeDecor_Put_Leaves";

    public static string Of(Thing thing) =>
        thing.Place == Place.Carpet ? Cloth : thing.Solids.GroupBy(static solid => Of(solid.Surface)).MaxBy(static same => same.Sum(SkinOf))!.Key;

    // What light does with a surface tells what it is: metal mirrors most, then glaze; felt has down, and the sun shines through leaves.
    static string Of(Surface surface) => surface switch
    {
        { Gloss: > 2 } => Metal,
        { Gloss: > 1.2f } => China,
        { Fuzz: > 0 } or { Lamp: > 0, Glow: > 0 } => Cloth,
        { Glow: > .42f } => Leaves,
        _ => Wood,
    };

    /// <summary>About how much of a solid one sees.</summary>
    static double SkinOf(Solid solid)
    {
        var size = solid.Shape.High - solid.Shape.Low;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }
}
