using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The description of a pet, from which its pictures and its animated figure are created.</summary>
/// <param name="Tail">Adds the tail of the sitting pet. It is on the viewer's right.</param>
sealed record Pet(PetBody Body, PetHead Head, PetFace Face, Action<Part> Tail)
{
    public uint Collar { get; init; } = 0x7CCBB5;

    /// <summary>Creates an object, such as a mandarin, that lies on the pet's head while it wears no hat. Null for none.</summary>
    public Func<Slot>? OnHead { get; init; }

    /// <summary>The pose of the pet's head and ears in still pictures, as angles in degrees.</summary>
    public IReadOnlyDictionary<Bone, float> Pose { get; init; } = new Dictionary<Bone, float>();

    /// <summary>Creates the pet's animated figure, as seen from the front or from behind.</summary>
    public Figure Figure(string name, bool behind = false, PetOutfit? outfit = null) => behind
        ? new(name, typeof(Pets), PetMotions.Bones(Body, behind), PetMotions.Behind(Body),
            () => FigurePart.Of(Behind(outfit?.Sew(true) ?? []), Places.PetBehind))
        : new(name, typeof(Pets), PetMotions.Bones(Body, behind), PetMotions.Front(Body),
            () => FigurePart.Of(Sitting(outfit?.Sew(false) ?? []), Places.Pet));

    public Doll Sitting(params IEnumerable<Slot> outfit) => new()
    {
        Slots = [.. Body.Slots(behind: false), TailSlot(0), .. Head.Slots(behind: false), .. Face.Slots(), .. Dressed(outfit, behind: false)],
        Pose = Pose,
    };

    /// <summary>Creates the sitting pet as seen from behind. The tail is in front of the body.</summary>
    public Doll Behind(params IEnumerable<Slot> outfit) => new()
    {
        Slots = [.. Body.Slots(behind: true), .. Head.Slots(behind: true), TailSlot(6), .. Dressed(outfit, behind: true)],
    };

    IEnumerable<Slot> Dressed(IEnumerable<Slot> outfit, bool behind)
    {
        var worn = outfit.ToList();
        if (!worn.Exists(static slot => slot.Name == "kerchief"))
            yield return PetOutfits.Collar(Collar, behind);
        if (OnHead != null && !worn.Exists(static slot => slot.Name == "hat"))
            yield return OnHead();
        foreach (var slot in worn)
            yield return slot;
    }

    Slot TailSlot(float lift)
    {
        var part = new Part();
        Tail(part);
        return new(Layer.Tail, Bone.Tail, part.Render(), lift: lift);
    }
}
