namespace Casolet.Engine;

/// <summary>A place on a skeleton, such as the hair or a hat. It shows one image (attachment) at a time.</summary>
public sealed class Slot(Skeleton skeleton, SkeletonSlotData data)
{
    public SkeletonSlotData Data => data;
    public string Name => Data.Name;
    public int Index => Data.Index;

    public Color Color { get; set => Scene.Set(ref field, value); } = data.Color;

    /// <summary>The image that the slot shows. Null for none.</summary>
    public Attachment? Attachment
    {
        get;
        set
        {
            field = value;
            skeleton.AreBoundsValid = false;
            // Animations replace images while a frame is being drawn, and that frame already shows them.
            if (!Camera.IsDrawing)
                Scene.Changed();
        }
    }

    /// <summary>Material for drawing the slot's image. Null for the image's own material.</summary>
    public Material? Material { get; set => Scene.Set(ref field, value); }

    /// <summary>A color set by the running animation. It is multiplied with <see cref="Color"/>.</summary>
    internal Color Tint { get; set; } = Color.White;

    /// <summary>Resets the slot to its initial color and attachment. The attachment comes from the current skin.</summary>
    public void ResetToSetupPose()
    {
        Color = Data.Color;
        ResetAttachment();
    }

    internal void ResetAttachment() => Attachment = skeleton.FindAttachment(Index, Data.AttachmentName);
}
