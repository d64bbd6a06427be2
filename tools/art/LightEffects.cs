using Casolet.Content.Things;

namespace Casolet.Art;

/// <summary>What is special about the light of a lamp in the evening.</summary>
public enum LightEffect
{
    None,

    /// <summary>The light slowly brightens and dims, like that of a fire.</summary>
    Fire,
}

/// <summary>The lamps with special light. Add the name of a new lamp to <see cref="Of"/>.</summary>
public static class LightEffects
{
    /// <summary>Increase this when the effects change, so that the stored data of their lamps is generated again.</summary>
    public const int Version = 0;

    public static LightEffect Of(Model3D thing) => thing.Name switch
    {
        "StockingHearth" or "TiledStove" or "PizzaOven" or "RoseCandelabra" or "FloatingCandles" => LightEffect.Fire,
        _ => LightEffect.None,
    };
}
