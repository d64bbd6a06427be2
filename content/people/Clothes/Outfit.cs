using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A person's skin color and clothes, from which pictures and animated figures are created.</summary>
sealed record Outfit
{
    public uint Skin { get; init; } = Collection.SkinColors[0];

    /// <summary>The clothes in any order. A dye of null means the default color.</summary>
    public required IReadOnlyList<(Garment Piece, uint? Dye)> Pieces { get; init; }

    /// <summary>Objects in the person's hands. Some of them are only visible in certain animations.</summary>
    public IReadOnlyList<Slot> InHand { get; init; } = [];

    /// <summary>Returns the parts of an animated figure that wears this outfit.</summary>
    /// <param name="isFixed">Whether the character's clothes never change.</param>
    public IReadOnlyList<FigurePart> Parts(bool behind, bool isFixed)
    {
        var slots = Worn(behind, HandShape.Relaxed, HandShape.Relaxed);
        return FigurePart.Of(new() { Slots = [.. isFixed ? slots.Select(Dye.Fixed) : slots] }, behind ? Places.PersonFromBehind : Places.Person);
    }

    /// <summary>Returns a still figure in the given pose, for a picture.</summary>
    /// <param name="pose">The angles of bones, in degrees. Null for the rest pose.</param>
    /// <param name="raised">The bones of arms that are drawn in front of the head.</param>
    public FigureModel ToFigureModel(bool behind = false, IReadOnlyDictionary<Bone, float>? pose = null, IReadOnlySet<Bone>? raised = null,
        HandShape left = HandShape.Relaxed, HandShape right = HandShape.Relaxed) => new()
        {
            Pose = pose ?? new Dictionary<Bone, float>(),
            Slots = ApplyDrawOrder(Worn(behind, left, right), behind, raised),
        };

    // From behind, each hand has only one shape, because the hands are hardly visible.
    IEnumerable<Slot> Worn(bool behind, HandShape left, HandShape right) =>
    [
        .. Body.Of(Skin, left, right).Select(slot => behind ? slot with { AlternativeLooks = [] } : slot),
        .. Pieces.SelectMany(worn => worn.Piece.Parts(behind, worn.Dye)),
        .. behind ? [] : InHand,
    ];

    /// <summary>Gives the parts of a still figure the same drawing order as in the game's animated figures.</summary>
    public static IReadOnlyList<Slot> ApplyDrawOrder(IEnumerable<Slot> slots, bool behind = false, IReadOnlySet<Bone>? raised = null)
    {
        var places = behind ? Places.PersonFromBehind : Places.Person;
        return [.. slots.Select(slot => slot with { Layer = (Layer)Depth(slot) })];

        int Depth(Slot slot)
        {
            for (var i = 0; i < places.Count; i++)
                if (places[i].Accepts(slot))
                    return raised?.Contains(slot.Bone) == true ? i + places.Count : i;
            throw new InvalidOperationException($"The game's figures have no place for {slot.Name ?? $"{slot.Layer} on {slot.Bone}"}");
        }
    }
}
