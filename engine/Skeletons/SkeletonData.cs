using System.Numerics;

namespace Casolet.Engine;

/// <summary>A joint of the figure. Turning it turns all that hangs on it.</summary>
public sealed class Bone
{
    public required string Name { get; init; }

    /// <summary>The place of its parent in the list; -1 for none. Parents come first.</summary>
    public required int Parent { get; init; }

    /// <summary>Where it is when the figure rests.</summary>
    public required Vector2 At { get; init; }

    /// <summary>Where it ends when the figure rests.</summary>
    public Vector2 Tip { get; internal set; }
}

/// <summary>A place for one picture at a time, and how it looks when nothing has changed it.</summary>
public sealed class SlotData
{
    public required string Name { get; init; }
    public required int Index { get; init; }
    public required int Bone { get; init; }
    public Color Color { get; init; } = Color.White;

    /// <summary>Empty when it shows nothing.</summary>
    public string AttachmentName { get; init; } = "";
}

/// <summary>Bones that lag behind and swing, as hair and skirts do.</summary>
public sealed class SwayData
{
    public required string Name { get; init; }
    public required int[] Bones { get; init; }

    /// <summary>How strongly it is drawn to its place.</summary>
    public float Stiffness { get; init; }

    /// <summary>How soon it comes to rest.</summary>
    public float Damping { get; init; }
}

/// <summary>
/// What all figures of one kind share: bones, slots from the back to the front, pictures and animations. All places are those
/// of the resting figure, in pixels, up positive.
/// </summary>
public sealed class SkeletonData : Asset
{
    public required IReadOnlyList<Bone> Bones { get; init; }
    public required IReadOnlyList<SlotData> Slots { get; init; }
    public required IReadOnlyList<Skin> Skins { get; init; }
    public required IReadOnlyList<SkeletonAnimation> Animations { get; init; }
    public IReadOnlyList<SwayData> Sways { get; init; } = [];

    /// <summary>Whether parts throw shadows on each other.</summary>
    internal bool HasShadows { get; init; }

    /// <summary>Has what every other skin lacks.</summary>
    public Skin DefaultSkin => Skins[0];

    /// <summary>Seconds in which one animation goes over into the next.</summary>
    public float Mix { get; init; } = 0.15f;

    /// <summary>Reads the text that <see cref="SkeletonReader"/> describes.</summary>
    public static SkeletonData Parse(string name, string text) => new SkeletonReader(name).Read(text);

    public SkeletonAnimation? FindAnimation(string name) => Find(Animations, name, static animation => animation.Name);

    public Skin? FindSkin(string name) => Find(Skins, name, static skin => skin.Name);

    static T? Find<T>(IReadOnlyList<T> all, string name, Func<T, string> nameOf) where T : class
    {
        foreach (var one in all)
            if (nameOf(one) == name)
                return one;
        return null;
    }
}
