using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// The part of DressUpSystem that puts clothes on and takes them off.
public sealed partial class DressUpSystem
{
    /// <summary>Handles a tap on an item in the catalogue: puts the item on, or takes it off if it is already worn.</summary>
    /// <param name="randomColor">Whether to use a random color, if the garment can be recolored.</param>
    /// <param name="addChange">Whether this counts as one of the changes that a contest requires.</param>
    public void DressTabInfoToAssetInfo(BaseTabSystemItemInfo item, bool randomColor, bool addChange)
    {
        if (addChange)
            dressUpChangeTimes.Value++;
        if (CurrentOutfit is not { } outfit)
            return;
        var colors = GetColors(item.belongTabIntId, item.id);
        var color = randomColor && colors is { canSelectColor: { Count: > 0 } all } ? all[Random.Shared.Next(all.Count)] : colors?.baseColor;
        TryChangeDressAssetsData(outfit, new(item.belongTabIntId, item.id, color ?? ""));
    }

    /// <summary>Puts a garment on, and takes off whatever can't be worn with it. If the garment is already worn, it is taken off.</summary>
    public void TryChangeDressAssetsData(DressUpData outfit, DressUpSystemInfo item)
    {
        if (item.belongTabId is DressUpTabs.Pets or DressUpTabs.PetOutfits)
        {
            TryChangePetDressUpData(item);
            this.SendEvent<DressUpTabRefreshDelete>();
            return;
        }
        var worn = outfit.dressAsset;
        var same = worn.FindIndex(other => other.assetId == item.assetId);
        // Default clothes can't be taken off.
        if (same >= 0 && currentBaseDressInfoDictionary.GetValueOrDefault(item.belongTabId)?.assetId == item.assetId)
            return;
        MarkChanged();
        var ofTab = worn.FindIndex(other => other.belongTabId == item.belongTabId);
        if (same >= 0)
            TakeOff(worn, same);
        else if (ofTab >= 0)
            Replace(worn, ofTab, item);
        else
            PutOnAndRemoveConflicting(worn, item);
        Report(item, item.color, "");
        this.SendEvent<DressUpTabRefreshDelete>();
        this.SendEvent<RefreshSelectItemInfo>();
        this.SendEvent<ChangeCurrentShowNpcAnim>();
    }

    /// <summary>Plays the effect for a change of clothes. Its size and position depend on the catalogue tab of the clothes.</summary>
    public void SendEffectEvent(int tab)
    {
        if (GameConst.DressUpNeedBigEffectTab.Contains(tab))
            this.SendEvent<ChangeDressShowBigEffect>();
        else if (GameConst.DressUpNeedBottomEffectTab.Contains(tab))
            this.SendEvent<ChangeDressShowBottomSmallEffect>();
        else
            this.SendEvent<ChangeDressShowTopSmallEffect>();
    }

    void MarkChanged()
    {
        dressUpChange.Value = true;
        if (playerDressDataChange)
            dressUpHasChange = true;
        else
            dressUpPartnerHasChange = true;
    }

    // Takes off a garment and, if necessary, replaces the garment with default clothes.
    void TakeOff(List<DressUpSystemInfo> worn, int index)
    {
        var item = worn[index];
        RemoveGarment(worn, index, clearSlots: true);
        if (PutOnDefault(worn, item.belongTabId))
            return;
        foreach (var excluded in GetConflictingTabs(item.belongTabId).Where(IsDefaultType))
        {
            RemoveGarments(worn, other => other.belongTabId == excluded);
            PutOnDefault(worn, excluded);
        }
    }

    // Replaces a garment with another one of the same type, for example a dress with a dress. The old images don't have to be cleared,
    // because the new garment uses the same slots.
    void Replace(List<DressUpSystemInfo> worn, int index, DressUpSystemInfo item)
    {
        RemoveGarment(worn, index, clearSlots: false);
        PutOn(worn, item);
    }

    void PutOnAndRemoveConflicting(List<DressUpSystemInfo> worn, DressUpSystemInfo item)
    {
        var conflicting = GetConflictingTabs(item.belongTabId);
        RemoveGarments(worn, other => conflicting.Contains(other.belongTabId));
        PutOn(worn, item);
        // When a top replaces a dress, for example, also put on the default bottom.
        foreach (var bared in conflicting.SelectMany(GetConflictingTabs))
            if (!worn.Exists(other => other.belongTabId == bared))
                PutOnDefault(worn, bared);
    }

    void PutOn(List<DressUpSystemInfo> worn, DressUpSystemInfo item)
    {
        worn.Add(item);
        this.SendEvent(new DressUpClothTabType(item, true));
        foreach (var change in this.SendQuery(new DressUpConversionDataQuery(item, playerDressDataChange)))
            this.SendEvent(change);
        SoundManager.ExecuteEvent("SFX_P004DressUp_Choose");
        this.SendEvent(new ChangeSelectIcon(true, item.assetId));
        SendEffectEvent(item.belongTabId);
    }

    void RemoveGarment(List<DressUpSystemInfo> worn, int index, bool clearSlots)
    {
        var item = worn[index];
        worn.RemoveAt(index);
        this.SendEvent(new DressUpClothTabType(item, false));
        this.SendEvent(new ChangeSelectIcon(false, item.assetId));
        if (!clearSlots)
            return;
        foreach (var change in UnDressUpChangeInfos(item))
            this.SendEvent(change);
    }

    void RemoveGarments(List<DressUpSystemInfo> worn, Predicate<DressUpSystemInfo> predicate)
    {
        for (var i = worn.Count - 1; i >= 0; i--)
            if (predicate(worn[i]))
                RemoveGarment(worn, i, clearSlots: true);
    }

    bool PutOnDefault(List<DressUpSystemInfo> worn, int tab)
    {
        if (!currentBaseDressInfoDictionary.TryGetValue(tab, out var item))
            return false;
        // Use a copy. Otherwise recoloring the garment would change the default clothes.
        PutOn(worn, item.Clone());
        return true;
    }

    List<int> GetConflictingTabs(int tab) => dressUpCacheDataModel.mutualExclusionData.GetValueOrDefault(tab) ?? [];

    void Report(DressUpSystemInfo item, string? color, string pet) => this.Report(new DressUpBvEvent(DressUpAction.ChooseItem)
    {
        personId = this.SendQuery(new DressUpBvEventGetCurrentChangePerson()),
        dressTypeId = $"{item.belongTabId}",
        dressAssetId = $"{item.assetId}",
        dressupColorId = color,
        petId = pet,
        jsonData = "",
    });
}
