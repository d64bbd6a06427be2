using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A place on the skeleton of a person or pet where the game shows images, such as the face or a sleeve.</summary>
/// <param name="Bone">The bone that moves the images.</param>
/// <param name="MeshText">The mesh that bends the images: columns, rows and bones, in the format of skeleton files. Empty for no mesh.</param>
sealed record SkeletonPlace(string Name, string Bone, string MeshText = "")
{
    /// <summary>The layer and bone of each image that can appear at this place on the body.</summary>
    public IReadOnlyList<(Layer Layer, Bone Bone)> ShownParts { get; init; } = [];

    /// <summary>The center of this place on the body, as "x,y" in pixels from the feet.</summary>
    public string CenterCoordinates { get; init; } = Bone is "head" or "look" ? "0,700" : "0,400";

    public bool Accepts(Slot slot) => slot.Name == null ? ShownParts.Contains((slot.Layer, slot.Bone)) : slot.Name == Name;
}

/// <summary>All images that a figure has for one place, for example open and closed eyes.</summary>
public sealed class FigurePart
{
    public const uint White = 0xFFFFFF;

    readonly SkeletonPlace place;

    FigurePart(SkeletonPlace place, List<Slot> slots)
    {
        this.place = place;
        Tint = slots.Find(static slot => slot.Sprite?.Below != null)?.Tint ?? White;
        if (slots.Count == 0)
            return;
        // The first image has the default look. Each further image changes one detail, such as closed eyes.
        Looks =
        [
            new(Name, slots),
            .. slots.SelectMany(slot => slot.AlternativeLooks.Select(look =>
                new FigureLook(Name + look.Name, [.. slots.Select(other => other == slot ? look.Slot : other)]))),
        ];
    }

    public string Name => place.Name;
    public string Bone => place.Bone;
    public string MeshText => place.MeshText;
    public string CenterCoordinates => place.CenterCoordinates;

    /// <summary>The color in which the game tints the images, as 0xRRGGBB. White leaves them unchanged.</summary>
    public uint Tint { get; }

    /// <summary>The images of this body part, with the default one first. Empty if the part only exists for clothes.</summary>
    public IReadOnlyList<FigureLook> Looks { get; } = [];

    /// <summary>Returns the color of highlights on dyed hair, as in the engine. Dark hair gets weaker ones, so that it doesn't look gray.</summary>
    public static uint GetHighlightColor(uint dye)
    {
        uint red = dye >> 16 & 255, green = dye >> 8 & 255, blue = dye & 255;
        var most = Math.Max(Math.Max(red, green), Math.Max(blue, 1));
        var strength = .40f + .60f * Math.Min(most / 205f, 1);
        uint Half(uint channel) => (uint)(strength * (255 + 255 * channel / most) / 2);
        return Half(red) << 16 | Half(green) << 8 | Half(blue);
    }

    /// <summary>Creates a part for each place on the skeleton, from back to front. Each part contains the figure's images for its place.</summary>
    internal static IReadOnlyList<FigurePart> Of(FigureModel model, IReadOnlyList<SkeletonPlace> places)
    {
        foreach (var slot in model.Slots)
            if (!places.Any(place => place.Accepts(slot)))
                throw new InvalidOperationException($"The game's figures have no place for {slot.Name ?? $"{slot.Layer} on {slot.Bone}"}");
        return [.. places.Select(place => new FigurePart(place, [.. model.Slots.Where(place.Accepts).OrderBy(static slot => slot.Layer)]))];
    }
}

/// <summary>
/// One image of a part of the body, such as closed eyes. The origin of the canvas is between the figure's feet, and the y axis points down.
/// </summary>
public sealed class FigureLook
{
    readonly IReadOnlyList<Slot> slots;

    internal FigureLook(string name, IReadOnlyList<Slot> slots) => (Name, this.slots) = (name, slots);

    public string Name { get; }

    /// <summary>Whether the part shines, like hair. Its highlights are in a separate image on top of the colored one.</summary>
    public bool HasHighlights => slots.Any(static slot => slot.Sprite is { HasHighlights: true });

    public bool HasShadow => slots.Any(static slot => slot.Lift > 0 && slot.Sprite != null);

    /// <summary>Draws the part without its trim (details that can't be dyed).</summary>
    public void Draw(SKCanvas canvas)
    {
        foreach (var slot in slots)
            if (slot.Sprite is { } sprite)
                sprite.DrawBaseLayer(canvas);
            else
            {
                canvas.Save();
                slot.Paint(canvas);
                canvas.Restore();
            }
    }

    /// <summary>Draws the details that keep their own colors when the part is dyed.</summary>
    public void DrawTrim(SKCanvas canvas)
    {
        foreach (var slot in slots)
            if (slot.Sprite is { Below: not null } sprite)
                sprite.DrawTopLayer(canvas);
    }

    public void DrawShadow(SKCanvas canvas)
    {
        foreach (var slot in slots)
            slot.DrawShadow(canvas, SKBlendMode.SrcOver);
    }
}
