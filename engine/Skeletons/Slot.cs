namespace Casolet.Engine;

/// <summary>One place for a picture on one figure.</summary>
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

    /// <summary>What it shows now.</summary>
    public Attachment? Attachment
    {
        get => attachment;
        set
        {
            attachment = value;
            skeleton.IsMeasured = false;
            Scene.Changed();
        }
    }

    /// <summary>Comes before the attachment's own.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            Scene.Changed();
        }
    }

    /// <summary>What the running animation does to the color.</summary>
    internal Color Tint { get; set; } = Color.White;

    /// <summary>Its first color, and what the skin has now under the name of its first attachment.</summary>
    public void SetToSetupPose()
    {
        Color = Data.Color;
        SetToSetupAttachment();
    }

    internal void SetToSetupAttachment() => Attachment = skeleton.FindAttachment(Index, Data.AttachmentName);
}
