using System.Numerics;

namespace Casolet.Engine;

/// <summary>A bone of a skeleton. Its children follow its movements.</summary>
public sealed class Bone
{
    public required string Name { get; init; }

    /// <summary>Index of the parent in the list of bones, or -1 for none. Parents come before their children.</summary>
    public required int Parent { get; init; }

    /// <summary>Where the bone starts when the skeleton is at rest.</summary>
    public required Vector2 At { get; init; }

    /// <summary>Where the bone ends when the skeleton is at rest.</summary>
    public Vector2 Tip { get; internal set; }
}

/// <summary>A place on a skeleton that shows one image (attachment) at a time, with its initial color and image.</summary>
public sealed class SkeletonSlotData
{
    public required string Name { get; init; }
    public required int Index { get; init; }
    public required int Bone { get; init; }
    public Color Color { get; init; } = Color.White;

    /// <summary>Name of the image that the slot shows at first. Empty for none.</summary>
    public string AttachmentName { get; init; } = "";
}

/// <summary>Settings for bones that swing, such as those of hair and skirts.</summary>
public sealed class SwayingPartData
{
    public required string Name { get; init; }
    public required int[] Bones { get; init; }

    /// <summary>How strongly the bones are pulled back to the pose of the animation.</summary>
    public float Stiffness { get; init; }

    /// <summary>How quickly the swinging stops.</summary>
    public float Damping { get; init; }

    /// <summary>How far a bone can swing away from its animated pose, in degrees.</summary>
    public float Limit { get; init; }
}

/// <summary>
/// The data that all skeletons of one kind share: bones, slots from back to front, skins and animations. All positions are those at rest, in
/// pixels; y points up.
/// </summary>
public sealed class SkeletonData : Asset
{
    public required IReadOnlyList<Bone> Bones { get; init; }
    public required IReadOnlyList<SkeletonSlotData> Slots { get; init; }
    public required IReadOnlyList<Skin> Skins { get; init; }
    public required IReadOnlyList<SkeletonAnimation> Animations { get; init; }
    public IReadOnlyList<SwayingPartData> SwayingParts { get; init; } = [];

    /// <summary>Whether any attachment casts a shadow on the images behind it.</summary>
    internal bool HasShadows { get; init; }

    /// <summary>The skin that is used for attachments that the current skin lacks.</summary>
    public Skin DefaultSkin => Skins[0];

    /// <summary>Duration of the transition from one animation to the next, in seconds.</summary>
    public float TransitionDuration { get; init; } = 0.15f;

    /// <summary>Parses the text format that <see cref="SkeletonReader"/> describes.</summary>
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
