using System.Numerics;
using System.Text.RegularExpressions;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>Which person a figure is, and from which side one sees it.</summary>
[Wired]
public sealed class NpcAnimType
{
    public NpcType npcType;
    public bool head = true;
}

/// <summary>Shows on one figure what the wardrobe tells: everybody hears all of it, and takes what is meant for them.</summary>
public sealed partial class DressUpNpcController : BaseStagehandBehaviourController
{
    public DressUpSwitchController? dressUpSwitchController;
    public NpcAnimType npcAnim = new();

    protected override void Enabled()
    {
        this.RegisterEvent<DressUpChangeData>(ChangeTexture).EndWhenDisabled(this);
        this.RegisterEvent<DressUpColorChange>(ChangeColor).EndWhenDisabled(this);
    }

    public void ChangeTexture(DressUpChangeData data)
    {
        if (dressUpSwitchController is not { } figure || npcAnim.npcType != (data.isPlayer ? NpcType.Player : NpcType.Partner))
            return;
        var path = npcAnim.head ? data.imagePath : data.bgImagePath;
        switch (data.slot)
        {
            case "BG":
                this.SendEvent(new DressUpImageChange(path));
                break;
            case "Effect":
                // Both sides of a person hear of it; one effect is enough.
                if (npcAnim.head)
                    this.SendEvent(new DressUpEffectsChange(path));
                break;
            default:
                Wear(figure, data, path);
                break;
        }
    }

    public void ChangeColor(DressUpColorChange data)
    {
        if (dressUpSwitchController is not { } figure
            || !(data.isPlayer
                ? figure.npcSaveType is NpcSaveType.PlayerHead or NpcSaveType.PlayerBack
                : figure.npcSaveType is NpcSaveType.PartnerHead or NpcSaveType.PartnerBack))
            return;
        if (GameConst.hairSlots.Contains(data.slotName))
            HairSlotChange(data.slotName, data.hex, null);
        else if (GameConst.hairDecorationSlot.Contains(data.slotName))
            figure.ChangeSlotColor(data.slotName, Color.White);
        else
            figure.ChangeDye(data.slotName, GetColor(data.hex), data.colorValue);
    }

    /// <summary>Dyes hair, in several colors if the text has them.</summary>
    /// <param name="texture">None when the hair stays and only its color changes.</param>
    public void HairSlotChange(string slotName, string colorText, DynamicTexture? texture)
    {
        if (dressUpSwitchController is { } figure)
            HairSlotChange(figure, slotName, colorText, texture, HairMaterial(colorText));
    }

    /// <summary>Puts a whole outfit on.</summary>
    public static void Dress(DressUpSwitchController figure, IEnumerable<DressUpSystemInfo> outfit, bool behind)
    {
        var wardrobe = Architecture.Current.GetSystem<DressUpSystem>();
        foreach (var change in outfit.SelectMany(item => wardrobe.ConversionDressUpData(item, isPlayer: true)))
            if (change.slot is not ("BG" or "Effect"))
                Wear(figure, change, behind ? change.bgImagePath : change.imagePath);
    }

    public static void Wear(DressUpSwitchController figure, DressUpChangeData data, string path)
    {
        Wear(figure, data.slot, SlotPictures.Load(path), data.hex, data.colorValue,
            GameConst.hairSlots.Contains(data.slot) ? HairMaterial(data.hex) : null);
    }

    /// <summary>Puts the pictures of a piece on a person's figure, as the kind of the place asks for.</summary>
    /// <param name="hairMaterial">Needed for hair only.</param>
    public static void Wear(
        DressUpSwitchController figure, string slotName, DynamicTexture? pictures, string hex, float colorValue, Material? hairMaterial)
    {
        if (GameConst.bodySlots.Contains(slotName))
            figure.ChangeBodyColor(slotName, GetColor(hex));
        else if (GameConst.hairSlots.Contains(slotName))
        {
            figure.ChangeTexture(slotName, pictures, GetColor(hex), MaskUse.None, false, 1);
            HairSlotChange(figure, slotName, hex, pictures, hairMaterial);
        }
        else if (GameConst.hairDecorationSlot.Contains(slotName))
            figure.ChangeTexture(slotName, pictures, Color.White, MaskUse.None, false, 1);
        else
            figure.ChangeTexture(slotName, pictures, GetColor(hex), MaskUse.None, false, colorValue);
    }

    static void HairSlotChange(DressUpSwitchController figure, string slotName, string colorText, DynamicTexture? texture, Material? material)
    {
        if (material == null || figure.Skeleton?.FindSlot(slotName) is not { } slot)
            return;
        var limits = new Vector4(0, 0, 1, 1);
        if (texture == null && slot.Attachment?.Material is { } worn && worn.Has(SkinPaint.UvLimit))
            limits = worn.GetVector(SkinPaint.UvLimit);
        else if (texture?.RectAt(0) is { } first)
            limits = new(first.border.X / texture.width, first.border.Y / texture.height,
                (texture.width - first.border.Z) / texture.width, (texture.height - first.border.W) / texture.height);
        var colors = GetListColors(colorText);
        material.Set(SkinPaint.UvLimit, limits);
        material.Set(SkinPaint.ColorGroup, GraphicUtil.ColorArrayMap(colors.Count > 0 ? colors : [Color.White]));
        material.Set(SkinPaint.ColorGroupCount, Math.Max(colors.Count, 1));
        figure.ChangeSlotMaterial(slot, material, keepTexture: true, followProperties: true);
    }

    static Material? HairMaterial(string colorText)
    {
        // Its shader must be known before the material is read.
        _ = SkinPaint.Hair;
        return ResourceUtil.LoadAsset<Material>(Architecture.Current.SendQuery(new DressUpGetColorsMaterialPathQuery(colorText)));
    }

    /// <summary>White for what is no color.</summary>
    public static Color GetColor(string text) => Color.TryParse(text, out var color) ? color : Color.White;

    /// <summary>The colors that stand in a row, each with its "#".</summary>
    public static List<string> SplitColorHexStrings(string text) => [.. ColorText().Matches(text).Select(static match => match.Value)];

    public static List<Color> GetColors(IEnumerable<string> texts) => [.. texts.Select(GetColor)];

    public static List<Color> GetListColors(string text) => GetColors(SplitColorHexStrings(text));

    // Eight digits first: else a color with alpha would lose it.
    [GeneratedRegex("#([0-9A-Fa-f]{8}|[0-9A-Fa-f]{6})")]
    private static partial Regex ColorText();
}
