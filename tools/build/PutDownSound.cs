using Casolet.Content.Things;
using Casolet.Solids;

namespace Casolet.Build;

/// <summary>Chooses the sound that an item makes when it is put down, by the material that covers most of it.</summary>
static class PutDownSound
{
    const string WoodSound = "SFX_P005HomeDecor_Put_01", ClothSound = "SFX_P005HomeDecor_Put_02";
    const string China = "SFX_P005HomeDecor_Put_China", Metal = "SFX_P005HomeDecor_Put_Metal", Leaves = "SFX_P005HomeDecor_Put_Leaves";

    public static string Of(Model3D thing) =>
        thing.Place == Place.Carpet ? ClothSound : thing.Solids.GroupBy(static solid => Of(solid.Surface)).MaxBy(static same => same.Sum(AreaOf))!.Key;

    // Returns the sound of a surface when an item is put down. Very shiny surfaces sound like metal.
    static string Of(Surface surface) => surface switch
    {
        { Gloss: > 2 } => Metal,
        { Gloss: > 1.2f } => China,
        { Fuzz: > 0 } or { ShareOfLightFromLamps: > 0, Translucency: > 0 } => ClothSound,
        { Translucency: > .42f } => Leaves,
        _ => WoodSound,
    };

    /// <summary>Returns the approximate visible area of a solid.</summary>
    static double AreaOf(SolidBody solid)
    {
        var size = solid.Shape.High - solid.Shape.Low;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }
}
