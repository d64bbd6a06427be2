using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Somebody dressed from the wardrobe.</summary>
sealed record Outfit
{
    public uint Skin { get; init; } = Collection.Skins[0];

    /// <summary>In any order; a color dyes the piece.</summary>
    public required IReadOnlyList<(Garment Piece, uint? Dye)> Pieces { get; init; }

    /// <summary>What hands hold, all the time or in some motions.</summary>
    public IReadOnlyList<Slot> InHand { get; init; } = [];

    /// <summary>What the game's figures are made of.</summary>
    /// <param name="isFixed">Nobody will dress or dye this one otherwise.</param>
    public IReadOnlyList<FigurePart> Parts(bool behind, bool isFixed)
    {
        var slots = Worn(behind, HandShape.Easy, HandShape.Easy);
        return FigurePart.Of(new() { Slots = [.. isFixed ? slots.Select(Dye.Fixed) : slots] }, behind ? Places.PersonBehind : Places.Person);
    }

    /// <summary>Posed, for a picture.</summary>
    /// <param name="raised">Arms held up before the head.</param>
    public Doll Seen(bool behind = false, IReadOnlyDictionary<Bone, float>? pose = null, IReadOnlySet<Bone>? raised = null,
        HandShape left = HandShape.Easy, HandShape right = HandShape.Easy) => new()
        {
            Pose = pose ?? new Dictionary<Bone, float>(),
            Slots = InOrder(Worn(behind, left, right), behind, raised),
        };

    // From behind one sees too little of a hand for more than one shape.
    IEnumerable<Slot> Worn(bool behind, HandShape left, HandShape right) =>
    [
        .. Body.Of(Skin, left, right).Select(slot => behind ? slot with { Looks = [] } : slot),
        .. Pieces.SelectMany(worn => worn.Piece.Parts(behind, worn.Dye)),
        .. behind ? [] : InHand,
    ];

    /// <summary>A doll knows layers of its own; here they become the game's places, so that both look alike.</summary>
    public static IReadOnlyList<Slot> InOrder(IEnumerable<Slot> slots, bool behind = false, IReadOnlySet<Bone>? raised = null)
    {
        var places = behind ? Places.PersonBehind : Places.Person;
        return [.. slots.Select(slot => slot with { Layer = (Layer)Depth(slot) })];

        int Depth(Slot slot)
        {
            for (var i = 0; i < places.Count; i++)
                if (places[i].Takes(slot))
                    return raised?.Contains(slot.Bone) == true ? i + places.Count : i;
            throw new InvalidOperationException($"The game's figures have no place for {slot.Name ?? $"{slot.Layer} on {slot.Bone}"}");
        }
    }
}
