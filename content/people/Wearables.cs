using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The pictures of a piece of clothing. Areas that can be dyed are white.</summary>
/// <param name="kind">The category on the dress-up page, for example "Hat".</param>
/// <param name="sourceCodeNames">
/// Class names, then the name of the piece itself. If their source code changes, the build draws the pictures again.
/// </param>
public sealed class Wearable(string kind, string name, uint color, string[] sourceCodeNames, Func<bool, IReadOnlyList<FigurePart>> sew)
{
    readonly Lazy<IReadOnlyList<FigurePart>> front = new(() => sew(false)), back = new(() => sew(true));

    public string Kind => kind;
    public string Name => name;

    /// <summary>The key of the piece of clothing in the game's data tables.</summary>
    public string Key => $"{kind}_{name}";

    /// <summary>The color that the piece has before the player dyes it. White for clothes that can't be dyed.</summary>
    public uint Color => color;

    public IReadOnlyList<string> SourceCodeNames => sourceCodeNames;

    /// <summary>Returns the pictures of the piece of clothing, as seen from the front or from behind.</summary>
    public IReadOnlyList<FigurePart> Parts(bool behind) => (behind ? back : front).Value;
}

/// <summary>Lists of all clothes of people and pets. The build creates the game's pictures and data tables from them.</summary>
public static class Wearables
{
    const string PetOutfit = "PetOutfit";

    public static IReadOnlyList<Wearable> All { get; } =
    [
        .. Collection.Store.SelectMany(static outfit => outfit.Pieces.Select(piece => Make(piece, outfit.Outfit))),
        .. Collection.All.Except(Collection.Store.SelectMany(static outfit => outfit.Pieces))
            .Select(static piece => Make(piece, Collection.Box.Contains(piece) ? [nameof(GiftBoxClothes)] : GetDrawingClassNames(piece.Kind))),
        .. PetOutfits.All.Select(static outfit => new Wearable(
            PetOutfit, outfit.Name, FigurePart.White, [nameof(PetOutfits), nameof(Places), outfit.Name],
            behind => Filled(outfit.CreateSlots(behind), behind ? Places.PetFromBehind : Places.Pet))),
    ];

    /// <summary>The outfits that the style store sells, with the keys of their pieces.</summary>
    public static IReadOnlyList<(string Outfit, IReadOnlyList<string> Pieces)> Store { get; } =
        [.. Collection.Store.Select(static outfit => (outfit.Outfit, KeysOf(outfit.Pieces)))];

    public static IReadOnlyList<string> GiftBoxClothes { get; } = KeysOf(Collection.Box);

    /// <summary>
    /// The keys of the seven pieces of clothing that players get for signing in. The last one is the reward for day 7, the others are in any order.
    /// </summary>
    public static IReadOnlyList<string> SignInRewardKeys { get; } = KeysOf(Collection.SignInRewards);

    public static IReadOnlyList<uint> SkinColors => Collection.SkinColors;
    public static IReadOnlyList<uint> HairDyes => Collection.HairDyes;
    public static IReadOnlyList<uint> Dyes => Collection.Dyes;

    /// <summary>Returns the parts of a person without clothes. They are white, because the game tints them with the skin color.</summary>
    public static IReadOnlyList<FigurePart> Body(bool behind) =>
        new Outfit { Skin = FigurePart.White, Pieces = [], InHand = behind ? [] : [Props.AtHome()] }.Parts(behind, isFixed: false);

    static Wearable Make(Garment piece, params string[] types) => new(
        $"{piece.Kind}", piece.Name, piece.Color, [.. types, nameof(Places), piece.Name],
        behind => Filled(piece.Parts(behind, FigurePart.White), behind ? Places.PersonFromBehind : Places.Person));

    static IReadOnlyList<FigurePart> Filled(IEnumerable<Slot> slots, IReadOnlyList<SkeletonPlace> places) =>
        [.. FigurePart.Of(new() { Slots = [.. slots] }, places).Where(static part => part.Looks.Count > 0)];

    static string[] GetDrawingClassNames(Kind kind) => kind switch
    {
        Kind.Hairdo => [nameof(HairFringes), nameof(BackHairstyles)],
        Kind.Fringe => [nameof(HairFringes)],
        Kind.HairBehind => [nameof(BackHairstyles)],
        Kind.Face => [nameof(Faces)],
        Kind.Top => [nameof(Tops)],
        Kind.Bottom => [nameof(Bottoms)],
        Kind.Dress => [nameof(Wardrobe), nameof(Costumes)],
        Kind.Socks => [nameof(SocksAndTights)],
        Kind.Shoes => [nameof(Footwear)],
        Kind.Hat => [nameof(Hats)],
        _ => [nameof(GlassesAndStickers)],
    };

    static IReadOnlyList<string> KeysOf(IEnumerable<Garment> pieces) => [.. pieces.Select(static piece => $"{piece.Kind}_{piece.Name}")];
}
