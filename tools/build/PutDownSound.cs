using Casolet.Content.Things;
using Casolet.Solids;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Chooses the sound that an item makes when it is put down, usually by the material that covers most of it.</summary>
static class PutDownSound
{
    const string Wood = "SFX_P005HomeDecor_Put_01", Cloth = "SFX_P005HomeDecor_Put_02";
    const string China = "SFX_P005HomeDecor_Put_China", Metal = "SFX_P005HomeDecor_Put_Metal", Leaves = "SFX_P005HomeDecor_Put_Leaves";

    // Items whose surfaces suggest the wrong material. For example, painted metal looks like painted wood.
    static readonly Dictionary<Model3D, string> exceptions = new (string Sound, string[] Names)[]
    {
        (Wood, ["BranchMoon", "CardScreen", "FloatingCandles", "PumpkinCoach", "RoseGramophone"]),
        (Cloth, ["BalloonPoodle", "Bunting", "Lifebuoy", "RubberDuck", "Sandcastle", "StripedHammock"]),
        (China,
        [
            "BirdBath", "CastleAquarium", "CupLamp", "CupcakeBasin", "ElephantBasin", "ElephantTub", "JarOfBrushes", "NappingGnome", "PearlLamp",
            "PondTub", "ShellSconce", "ShellTub", "SunriseGlass", "TiledStove",
        ]),
        (Metal,
        [
            "Bicycle", "EspressoMachine", "FiveBells", "FoamyWasher", "Fridge", "GardenLantern", "GumballMachine", "LittleSewingMachine",
            "MusicStand", "PaintPot", "PillarBoxBank", "PlatformClock", "ShipLantern", "TeaEngine", "Typewriter", "WateringCan", "WindUpPrince",
        ]),
        (Leaves, ["FlowerBarrow", "LemonTree", "SeedlingsInEggBox", "Sunflowers", "VegetableBed"]),
    }.SelectMany(static row => row.Names.Select(name => (Item: Catalogue.FindFurniture(name), row.Sound))).ToDictionary();

    public static string Of(Model3D thing) => thing.Place == Place.Carpet ? Cloth
        : exceptions.GetValueOrDefault(thing) ?? thing.Solids.GroupBy(static solid => Of(solid.Surface)).MaxBy(static same => same.Sum(AreaOf))!.Key;

    // Returns the sound of a surface when an item is put down. Very shiny surfaces sound like metal.
    static string Of(Surface surface) => surface switch
    {
        { Gloss: > 2 } => Metal,
        { Gloss: > 1.2f } => China,
        { Fuzz: > 0 } or { ShareOfLightFromLamps: > 0, Translucency: > 0 } => Cloth,
        { Translucency: > .42f } => Leaves,
        _ => Wood,
    };

    /// <summary>Returns the approximate visible area of a solid.</summary>
    static double AreaOf(SolidBody solid)
    {
        var size = solid.Shape.High - solid.Shape.Low;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }
}
