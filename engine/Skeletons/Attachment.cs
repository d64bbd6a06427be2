using System.Numerics;

namespace Casolet.Engine;

/// <summary>The sprites that are drawn on top of each other for one attachment. <see cref="Attachment"/> explains their roles.</summary>
public readonly record struct Layers(Sprite? Picture, Sprite? Trim = null, Sprite? Shine = null, Sprite? Shadow = null);

/// <summary>An image in a slot of a skeleton. It either follows one bone rigidly or is deformed by several bones.</summary>
public sealed class Attachment
{
    /// <summary>Shadow images have a quarter of the resolution of other images, because they are soft anyway.</summary>
    public const int ShadowDownscale = 4;

    DeformedMesh? bend;

    public required string Name { get; init; }

    /// <summary>Center of the image in the skeleton's rest pose, in pixels from the skeleton's origin.</summary>
    public Vector2 At { get; init; }

    public float Turn { get; init; }

    /// <summary>Size of the full image, including transparent margins that aren't stored.</summary>
    public Vector2 Size { get; private init; }

    public Sprite? Sprite { get; private init; }

    /// <summary>Details on top of the image, such as coat buttons. They keep their colors when the image is tinted.</summary>
    public Sprite? Trim { get; internal set; }

    /// <summary>Highlights on top of the image, tinted with a paler version of the image's color.</summary>
    public Sprite? Shine { get; internal set; }

    /// <summary>The shadow that this attachment casts on the skeleton's images behind it. It doesn't fall on the background.</summary>
    public Attachment? Shadow { get; internal set; }

    /// <summary>Material for this attachment, or null to use the renderer's material.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether several bones deform the image.</summary>
    public bool IsDeformable => DeformedMeshData != null;

    internal DeformedMeshData? DeformedMeshData { get; private init; }

    /// <summary>Area of the image without its transparent margins, before the rotation by <see cref="Turn"/>.</summary>
    internal Rect TrimmedArea { get; private init; }

    internal Matrix3x2 Place { get; private init; } = Matrix3x2.Identity;

    internal DeformedMesh? DeformedMesh => DeformedMeshData == null ? null : bend ??= new DeformedMesh(DeformedMeshData, TrimmedArea, Place);

    internal static Attachment Make(string name, Sprite? sprite, Vector2 at, float turn, Vector2? size, DeformedMeshData? bend)
    {
        var full = size ?? sprite?.UntrimmedSize ?? default;
        var scale = sprite == null ? default : full / sprite.UntrimmedSize;
        var corner = at - full / 2 + (sprite?.Offset ?? default) * scale;
        var kept = (sprite?.TextureArea.Size ?? default) * scale;
        return new Attachment
        {
            Name = name,
            Sprite = sprite,
            At = at,
            Turn = turn,
            Size = full,
            DeformedMeshData = bend,
            TrimmedArea = new Rect(corner.X, corner.Y, kept.X, kept.Y),
            Place = Matrix3x2.CreateRotation(turn * (MathF.PI / 180), at),
        };
    }

    /// <summary>
    /// Returns a copy with another sprite. <see cref="Trim"/>, <see cref="Shine"/> and <see cref="Shadow"/> are removed, because they only fit the
    /// old sprite.
    /// </summary>
    public Attachment With(Sprite? sprite, Material? material = null)
    {
        var isStretched = DeformedMeshData == null && Sprite != null && sprite != null;
        var copy = Make(Name, sprite, At, Turn,
            isStretched ? Size / Sprite!.UntrimmedSize * sprite!.UntrimmedSize : DeformedMeshData == null ? null : Size, DeformedMeshData);
        copy.Material = material ?? Material;
        if (sprite == Sprite)
            (copy.Trim, copy.Shine, copy.Shadow) = (Trim, Shine, Shadow);
        return copy;
    }

    /// <summary>Returns a copy that shows other sprites. Trim and shine must cover the same area as the picture.</summary>
    public Attachment With(in Layers layers, Material? material = null)
    {
        var copy = With(layers.Picture, material);
        (copy.Trim, copy.Shine) = (layers.Trim, layers.Shine);
        copy.Shadow = layers.Shadow == null
            ? null
            : Make(Name, layers.Shadow, At, Turn, layers.Shadow.UntrimmedSize * ShadowDownscale, DeformedMeshData);
        return copy;
    }

    public Layers Layers => new(Sprite, Trim, Shine, Shadow?.Sprite);
}
