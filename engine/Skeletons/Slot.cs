namespace Casolet.Engine;

/// <summary>A slot of one skeleton. It shows one attachment at a time.</summary>
public sealed class Slot
{
    readonly Skeleton skeleton;
    Color color;
    Attachment? attachment;
    Material? material;

    internal Slot(Skeleton skeleton, SlotData data)
    {
        this.skeleton = skeleton;
        Data = data;
        color = data.Color;
    }

    public SlotData Data { get; }
    public string Name => Data.Name;
    public int Index => Data.Index;

    public Color Color
    {
        get => color;
        set
        {
            color = value;
            Scene.Changed();
        }
    }

    /// <summary>The attachment that is shown; null for none.</summary>
    public Attachment? Attachment
    {
        get => attachment;
        set
        {
            attachment = value;
            skeleton.AreBoundsValid = false;
            Scene.Changed();
        }
    }

    /// <summary>Overrides the attachment's material if it isn't null.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            Scene.Changed();
        }
    }

    /// <summary>The color that the running animation gives the slot. Multiplied with <see cref="Color"/>.</summary>
    internal Color Tint { get; set; } = Color.White;

    /// <summary>Resets the slot to its initial color and attachment. The attachment comes from the current skin.</summary>
    public void SetToSetupPose()
    {
        Color = Data.Color;
        SetToSetupAttachment();
    }

    internal void SetToSetupAttachment() => Attachment = skeleton.FindAttachment(Index, Data.AttachmentName);
}
