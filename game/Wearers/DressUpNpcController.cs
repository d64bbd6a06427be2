using System.Text.RegularExpressions;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Wearers;

/// <summary>A character, and whether it is seen from the front or from behind.</summary>
[DataInclude]
public sealed class NpcAnimType
{
    public NpcType npcType;
    public bool head = true;
}

/// <summary>Dresses one view of a character (front or back) when its outfit changes. Ignores events for other characters.</summary>
public sealed partial class DressUpNpcController : BaseStagehandBehaviourController
{
    public DressUpSwitchController? dressUpSwitchController;
    public NpcAnimType npcAnim = new();

    protected override void Enabled()
    {
        this.RegisterEvent<DressUpChangeData>(ChangeTexture).DisposeWhenDisabled(this);
        this.RegisterEvent<DressUpColorChange>(ChangeColor).DisposeWhenDisabled(this);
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
                this.SendEvent(new DressUpEffectsChange(path));
                break;
            default:
                ShowGarment(figure, data, path);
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
            figure.ChangeGarmentColor(data.slotName, GetColor(data.hex), data.colorValue);
    }

    /// <summary>Colors the hair. If the text contains several colors, the hair gets a gradient.</summary>
    /// <param name="texture">Null if only the color changes.</param>
    public void HairSlotChange(string slotName, string colorText, DynamicTexture? texture)
    {
        if (dressUpSwitchController is { } character)
            HairSlotChange(character, slotName, colorText, texture, LoadHairMaterial(colorText));
    }

    /// <param name="behind">Whether the character is shown from behind.</param>
    public static void Dress(DressUpSwitchController character, IEnumerable<DressUpSystemInfo> outfit, bool behind)
    {
        var wardrobe = Architecture.Current.GetSystem<DressUpSystem>();
        foreach (var change in outfit.SelectMany(item => wardrobe.ConversionDressUpData(item, isPlayer: true)))
            if (change.slot is not ("BG" or "Effect"))
                ShowGarment(character, change, behind ? change.bgImagePath : change.imagePath);
    }

    public static void ShowGarment(DressUpSwitchController character, DressUpChangeData data, string path)
    {
        ShowGarment(character, data.slot, GarmentSprites.Load(path), data.hex, data.colorValue,
            GameConst.hairSlots.Contains(data.slot) ? LoadHairMaterial(data.hex) : null);
    }

    /// <summary>Shows a garment, hair or a skin color in a slot of a character's skeleton.</summary>
    /// <param name="hairMaterial">Only needed for hair.</param>
    public static void ShowGarment(
        DressUpSwitchController character, string slotName, DynamicTexture? pictures, string hex, float colorValue, Material? hairMaterial)
    {
        if (GameConst.bodySlots.Contains(slotName))
            character.ChangeBodyColor(slotName, GetColor(hex));
        else if (GameConst.hairSlots.Contains(slotName))
        {
            character.ChangeTexture(slotName, pictures, GetColor(hex), MaskUse.None, false, 1);
            HairSlotChange(character, slotName, hex, pictures, hairMaterial);
        }
        else if (GameConst.hairDecorationSlot.Contains(slotName))
            character.ChangeTexture(slotName, pictures, Color.White, MaskUse.None, false, 1);
        else
            character.ChangeTexture(slotName, pictures, GetColor(hex), MaskUse.None, false, colorValue);
    }

    static void HairSlotChange(DressUpSwitchController character, string slotName, string colorText, DynamicTexture? texture, Material? material)
    {
        if (material == null || character.Skeleton?.FindSlot(slotName) is not { } slot)
            return;
        var limits = new Vector4(0, 0, 1, 1);
        if (texture == null && slot.Attachment?.Material is { } worn && worn.HasValue(SkinColoring.UvLimitProperty))
            limits = worn.GetVector(SkinColoring.UvLimitProperty);
        else if (texture?.RectAt(0) is { } first)
            limits = new(first.border.X / texture.width, first.border.Y / texture.height,
                (texture.width - first.border.Z) / texture.width, (texture.height - first.border.W) / texture.height);
        var colors = GetListColors(colorText);
        material.Set(SkinColoring.UvLimitProperty, limits);
        material.Set(SkinColoring.ColorGroupProperty, GraphicUtil.ColorArrayMap(colors.Count > 0 ? colors : [Color.White]));
        material.Set(SkinColoring.ColorGroupCountProperty, Math.Max(colors.Count, 1));
        character.ChangeSlotMaterial(slot, material, keepTexture: true, followProperties: true);
    }

    static Material? LoadHairMaterial(string colorText)
    {
        // Access the hair shader first, so that it is registered when the material that uses it is loaded.
        _ = SkinColoring.Hair;
        return ResourceUtil.LoadAsset<Material>(Architecture.Current.SendQuery(new DressUpGetColorsMaterialPathQuery(colorText)));
    }

    /// <summary>Parses a color. Returns white if the text is invalid.</summary>
    public static Color GetColor(string text) => Color.TryParse(text, out var color) ? color : Color.White;

    /// <summary>Splits a text that contains several colors, such as "#FF0000#00FF00".</summary>
    public static List<string> SplitColorHexStrings(string text) => [.. ColorPattern().Matches(text).Select(static match => match.Value)];

    public static List<Color> GetColors(IEnumerable<string> texts) => [.. texts.Select(GetColor)];

    public static List<Color> GetListColors(string text) => GetColors(SplitColorHexStrings(text));

    // Try eight digits before six. Otherwise, a color with alpha would lose its alpha.
    [GeneratedRegex("#([0-9A-Fa-f]{8}|[0-9A-Fa-f]{6})")]
    private static partial Regex ColorPattern();
}
