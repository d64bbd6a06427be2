using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

// What a piece shows, place by place.
public sealed partial class DressUpSystem
{
    const string BackgroundSlot = "BG", EffectSlot = "Effect";
    const string Undyed = "#FFFFFF";
    const string Pictures = "Atlas/DressUp/DressUpSlotImagePath/";

    internal const string UsualBackground = "Atlas/DressUp/DressUpSlotImagePath/Role/images/BG/cloth000_BG.dyn";

    /// <summary>The pictures and colors of a piece, place by place.</summary>
    public List<DressUpChangeData> ConversionDressUpData(DressUpSystemInfo? item, bool isPlayer)
    {
        if (item == null || dressUpCacheDataModel.cacheDressTypeSlots.GetValueOrDefault(item.belongTabId) is not { } slots)
            return [];
        var (number, tint) = (Number(item.assetId), TintOf(item));
        var strength = dressUpCacheDataModel.colorValues.GetValueOrDefault(item.assetId);
        return slots.ConvertAll(slot =>
        {
            var (front, back) = PathsOf(slot, number);
            return new DressUpChangeData(isPlayer, slot, front, back, tint, item.color ?? "", strength);
        });
    }

    /// <summary>Clears all places that pieces of that tab take.</summary>
    public List<DressUpChangeData> UnDressUpChangeInfos(DressUpSystemInfo? item) =>
        (item == null ? null : dressUpCacheDataModel.cacheDressTypeSlots.GetValueOrDefault(item.belongTabId))?.ConvertAll(Empty) ?? [];

    /// <summary>Shows a whole outfit. What it doesn't use stays as it is.</summary>
    /// <returns>The places that it uses, if they are asked for.</returns>
    public HashSet<string>? DressUpSet(DressUpData? outfit, bool isPlayer, bool collect)
    {
        if (outfit?.dressAsset is not { Count: > 0 } worn)
            return null;
        // Of two pieces of one tab only the later one shows.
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

    /// <summary>Shows what the person who is being dressed wears, and nothing else.</summary>
    public void DressUpSetBaseAndClearUnSlot() => ShowOnly(CurrentOutfit, playerDressDataChange);

    /// <summary>Shows the background and the effect that the person who is being dressed has chosen, or the usual ones.</summary>
    public void RefreshDressUpAndBg()
    {
        if (CurrentOutfit?.dressAsset is not { Count: > 0 } worn)
            return;
        var changes = worn.Where(static item => item.belongTabId is DressUpTabs.Background or DressUpTabs.Effects)
            .SelectMany(item => ConversionDressUpData(item, playerDressDataChange)).ToList();
        changes.ForEach(this.SendEvent);
        if (!changes.Exists(static change => change.slot == BackgroundSlot))
            this.SendEvent(new DressUpImageChange(UsualBackground));
        if (!changes.Exists(static change => change.slot == EffectSlot))
            this.SendEvent(new DressUpEffectsChange(null));
    }

    /// <summary>Tells the catalogue which piece of a tab can be dyed now.</summary>
    public void DressUpTabItemRefreshSelectState(int tab)
    {
        var worn = CurrentOutfit?.dressAsset.Find(item => item.belongTabId == tab)
            ?? (tab == DressUpTabs.Hairdos ? FirstHairdo(playerDressDataChange) : null);
        this.SendEvent(worn != null && DressUpItemCheckCanChangeColor(tab, worn.assetId)
            ? new DressUpClothTabType(worn, true)
            : new DressUpClothTabType(new(tab, 0, ""), false));
    }

    public bool DressUpItemCheckCanChangeColor(int tab, int assetId) => ColorsOf(tab, assetId) != null;

    /// <summary>The colors that a piece can have; null if it can't be dyed.</summary>
    internal DressColorChangeData? ColorsOf(int tab, int assetId) =>
        dressUpCacheDataModel.cacheCanChangeColorTypeData.Contains(tab) ? dressUpCacheDataModel.cacheColorDic.GetValueOrDefault(assetId) : null;

    /// <summary>How many colors the pieces of a tab offer; 0 where nothing can be dyed.</summary>
    internal int ColorsIn(int tab) =>
        dressUpCacheDataModel.dressUpSlotAssetIdDic.GetValueOrDefault(tab)?.Max(piece => ColorsOf(tab, piece)?.canSelectColor.Count ?? 0) ?? 0;

    /// <summary>The front and the back picture of a piece for a place.</summary>
    /// <param name="number">The last three digits of the piece's own.</param>
    internal (string Front, string Back) PathsOf(string slot, string number)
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

    void ShowOnly(DressUpData? outfit, bool isPlayer)
    {
        if (DressUpSet(outfit, isPlayer, collect: true) is not { } used)
            return;
        foreach (var slot in dressUpCacheDataModel.cacheDressType)
            if (!used.Contains(slot))
                this.SendEvent(Empty(slot) with { isPlayer = isPlayer });
    }

    DressUpChangeData Empty(string slot) => new(playerDressDataChange, slot, "", "", "", "", 0);

    // A piece in the color in which it comes is shown as it was drawn. Skin and hair are drawn white.
    string TintOf(DressUpSystemInfo item)
    {
        var isDrawnWhite = item.belongTabId == DressUpTabs.Skin || GameConst.hairIntTabNames.Contains(item.belongTabId);
        return !isDrawnWhite && ColorsOf(item.belongTabId, item.assetId) is { } colors && colors.baseColor == item.color ? Undyed : item.color ?? "";
    }

    static string Number(int assetId) => $"{Math.Abs(assetId)}" is { Length: > 3 } digits ? digits[^3..] : $"{Math.Abs(assetId)}";
}
