using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The description of a pet, from which its pictures and its animated figure are created.</summary>
/// <param name="AddTail">Adds the tail of the sitting pet. It is on the viewer's right.</param>
sealed record Pet(PetBody Body, PetHead Head, PetFace Face, Action<Part> AddTail)
{
    public uint CollarColor { get; init; } = 0x7CCBB5;

    /// <summary>Creates an object, such as a mandarin, that lies on the pet's head while it wears no hat. Null for none.</summary>
    public Func<Slot>? CreateHeadAccessory { get; init; }

    /// <summary>The pose of the pet's head and ears in still pictures, as angles in degrees.</summary>
    public IReadOnlyDictionary<Bone, float> Pose { get; init; } = new Dictionary<Bone, float>();

    /// <summary>Creates the pet's animated figure, as seen from the front or from behind.</summary>
    public Figure CreateFigure(string name, bool behind = false, PetOutfit? outfit = null) => behind
        ? new(name, typeof(Pets), PetMotions.GetBonesText(Body, behind), PetMotions.GetMotionsTextFromBehind(Body),
            () => FigurePart.Of(SittingFromBehind(outfit?.CreateSlots(true) ?? []), Places.PetFromBehind))
        : new(name, typeof(Pets), PetMotions.GetBonesText(Body, behind), PetMotions.Front(Body),
            () => FigurePart.Of(Sitting(outfit?.CreateSlots(false) ?? []), Places.Pet));

    public FigureModel Sitting(params IEnumerable<Slot> outfit) => new()
    {
        Slots = [.. Body.Slots(behind: false), TailSlot(0), .. Head.Slots(behind: false), .. Face.Slots(), .. Dressed(outfit, behind: false)],
        Pose = Pose,
    };

    /// <summary>Creates the sitting pet as seen from behind.</summary>
    public FigureModel SittingFromBehind(params IEnumerable<Slot> outfit) => new()
    {
        Slots = [.. Body.Slots(behind: true), .. Head.Slots(behind: true), TailSlot(6), .. Dressed(outfit, behind: true)],
    };

    IEnumerable<Slot> Dressed(IEnumerable<Slot> outfit, bool behind)
    {
        var worn = outfit.ToList();
        if (!worn.Exists(static slot => slot.Name == "kerchief"))
            yield return PetOutfits.Collar(CollarColor, behind);
        if (CreateHeadAccessory != null && !worn.Exists(static slot => slot.Name == "hat"))
            yield return CreateHeadAccessory();
        foreach (var slot in worn)
            yield return slot;
    }

    Slot TailSlot(float lift)
    {
        var part = new Part();
        AddTail(part);
        return new(Layer.Tail, Bone.Tail, part.Render(), lift: lift);
    }
}
