using Casolet.State;

namespace Casolet.DressUp;

// The part of DressUpSystem that displays clothes on the characters.
public sealed partial class DressUpSystem
{
    const string BackgroundSlot = "BG", EffectSlot = "Effect";
    const string NoTint = "#FFFFFF";
    const string Pictures = "Atlas/DressUp/DressUpSlotImagePath/";

    internal const string DefaultBackgroundPath = "Atlas/DressUp/DressUpSlotImagePath/Role/images/BG/cloth000_BG.dyn";

    /// <summary>Returns the images and colors that a garment adds to the character.</summary>
    public List<DressUpChangeData> ConversionDressUpData(DressUpSystemInfo? item, bool isPlayer)
    {
        if (item == null || dressUpCacheDataModel.cacheDressTypeSlots.GetValueOrDefault(item.belongTabId) is not { } slots)
            return [];
        var (number, tint) = (Number(item.assetId), GetTint(item));
        var strength = dressUpCacheDataModel.colorValues.GetValueOrDefault(item.assetId);
        return slots.ConvertAll(slot =>
        {
            var (front, back) = GetImagePaths(slot, number);
            return new DressUpChangeData(isPlayer, slot, front, back, tint, item.color ?? "", strength);
        });
    }

    /// <summary>Returns the changes that take a garment off the character.</summary>
    public List<DressUpChangeData> UnDressUpChangeInfos(DressUpSystemInfo? item) =>
        (item == null ? null : dressUpCacheDataModel.cacheDressTypeSlots.GetValueOrDefault(item.belongTabId))?.ConvertAll(Empty) ?? [];

    /// <summary>Displays an outfit. Images that are already in other slots of the skeleton stay visible.</summary>
    /// <returns>The slots that the outfit uses. Null if the outfit is empty or <paramref name="collect"/> is false.</returns>
    public HashSet<string>? DressUpSet(DressUpData? outfit, bool isPlayer, bool collect)
    {
        if (outfit?.dressAsset is not { Count: > 0 } worn)
            return null;
        // If the outfit contains several garments of one catalogue tab, only the last one is displayed.
        var shown = new OrderedDictionary<int, List<DressUpChangeData>>();
        foreach (var item in worn)
            if (this.SendQuery(new DressUpConversionDataQuery(item, isPlayer)) is { Count: > 0 } changes)
                shown[item.belongTabId] = changes;
        var slots = collect ? new HashSet<string>() : null;
        foreach (var change in shown.Values.SelectMany(static changes => changes))
        {
            this.SendEvent(change);
            slots?.Add(change.slot);
        }
        this.SendEvent<RefreshSelectItemInfo>();
        return slots;
    }

    public void DressUpSetPlayerData() => DressUpSet(dressUpPlayerDataClone, isPlayer: true, collect: false);

    public void DressUpSetPartnerData() => DressUpSet(dressUpPartnerDataClone, isPlayer: false, collect: false);

    /// <summary>
    /// Displays the complete outfit of the character that is being dressed. Removes the images of clothes that the outfit doesn't contain.
    /// </summary>
    public void DressUpSetBaseAndClearUnSlot() => ShowOutfitAndClearRest(CurrentOutfit, playerDressDataChange);

    /// <summary>Shows the background and the particle effect that the player has chosen for the outfit.</summary>
    public void RefreshDressUpAndBg()
    {
        if (CurrentOutfit?.dressAsset is not { Count: > 0 } worn)
            return;
        var changes = worn.Where(static item => item.belongTabId is DressUpTabs.Background or DressUpTabs.Effects)
            .SelectMany(item => ConversionDressUpData(item, playerDressDataChange)).ToList();
        changes.ForEach(this.SendEvent);
        if (!changes.Exists(static change => change.slot == BackgroundSlot))
            this.SendEvent(new DressUpImageChange(DefaultBackgroundPath));
        if (!changes.Exists(static change => change.slot == EffectSlot))
            this.SendEvent(new DressUpEffectsChange(null));
    }

    /// <summary>Shows the available colors of the garment that the character is wearing.</summary>
    public void DressUpTabItemRefreshSelectState(int tab)
    {
        var worn = CurrentOutfit?.dressAsset.Find(item => item.belongTabId == tab);
        this.SendEvent(worn != null && DressUpItemCheckCanChangeColor(tab, worn.assetId)
            ? new DressUpClothTabType(worn, true)
            : new DressUpClothTabType(new(tab, 0, ""), false));
    }

    public bool DressUpItemCheckCanChangeColor(int tab, int assetId) => GetColors(tab, assetId) != null;

    /// <summary>Returns the colors of a garment, or null if it can't be recolored.</summary>
    internal DressColorChangeData? GetColors(int tab, int assetId) =>
        dressUpCacheDataModel.cacheCanChangeColorTypeData.Contains(tab) ? dressUpCacheDataModel.cacheColorDic.GetValueOrDefault(assetId) : null;

    /// <summary>Returns the paths of the images that a garment shows in a slot of the skeleton, from the front and from behind.</summary>
    /// <param name="number">The last three digits of the garment's id.</param>
    internal (string Front, string Back) GetImagePaths(string slot, string number)
    {
        if (slot == EffectSlot)
        {
            var effect = $"Particles/NonUI/DressUp/Gfx_Fashion_Vibe{number}";
            return (effect, effect);
        }
        var (front, back) = dressUpCacheDataModel.cacheSlotPath.TryGetValue(slot, out var folder)
            ? ($"{Pictures}Role/images/{folder}", $"{Pictures}Role_B/images/{folder}")
            : ("", "");
        front += $"cloth{number}_{slot}.dyn";
        return (front, slot == BackgroundSlot ? front : $"{back}cloth{number}_B_{slot}.dyn");
    }

    void ShowOutfitAndClearRest(DressUpData? outfit, bool isPlayer)
    {
        if (DressUpSet(outfit, isPlayer, collect: true) is not { } used)
            return;
        foreach (var slot in dressUpCacheDataModel.cacheDressType)
            if (!used.Contains(slot))
                this.SendEvent(Empty(slot) with { isPlayer = isPlayer });
    }

    DressUpChangeData Empty(string slot) => new(playerDressDataChange, slot, "", "", "", "", 0);

    // Returns the color that tints a garment's images, or white if the images already have this color.
    string GetTint(DressUpSystemInfo item)
    {
        var isDrawnWhite = item.belongTabId == DressUpTabs.Skin || GameConst.hairIntTabNames.Contains(item.belongTabId);
        return !isDrawnWhite && GetColors(item.belongTabId, item.assetId) is { } colors && colors.baseColor == item.color ? NoTint : item.color ?? "";
    }

    static string Number(int assetId) => $"{Math.Abs(assetId)}" is { Length: > 3 } digits ? digits[^3..] : $"{Math.Abs(assetId)}";
}
