using Casolet.Tabs;

namespace Casolet.DressUp;

// The part of DressUpSystem that creates random outfits. Developers use them to check whether all clothes fit together.
public sealed partial class DressUpSystem
{
    const int TopsTabId = 111004, BottomsTabId = 111005;

    static readonly int[] mustRandomTab = [DressUpTabs.Skin, 111003, 112004, 112005];
    static readonly int[] selectOneTabTop = [TopsTabId, 111006];
    static readonly int[] selectOneTabFair = [112001, 112003];
    static readonly int[] realRandomTab = [DressUpTabs.Background, 111008, 112008, 112009];

    Routine? petDressStepwork;

    static bool RandomBool => Random.Shared.Next(2) == 1;

    /// <summary>First step of a random outfit: puts on the default clothes. <see cref="ChangeData"/> then adds the random clothes.</summary>
    public void RandomDressUp() => DressUpDeleteCurrentPerson();

    /// <summary>Dresses the selected character in random clothes. Resets all other outfits.</summary>
    public void ChangeData()
    {
        SetPetSelected(currentPetId, false);
        dressUpPlayerDataClone = dressUpCacheDataModel.dressUpBaseData.DeepClone();
        dressUpPartnerDataClone = dressUpCacheDataModel.dressUpPartnerBaseData.DeepClone();
        dressUpPetDataClone = GetClonePetDataBase();
        currentPetId.Value = 0;
        ShowOutfitAndClearRest(playerDressDataChange ? dressUpPartnerDataClone : dressUpPlayerDataClone, !playerDressDataChange);
        foreach (var piece in Draw(PickRandomTabs()))
            this.SendCommand(new DressUpSystemClickGetItemCommand(piece, randomColor: false, addChange: true));
        petDressStepwork?.Stop();
        petDressStepwork = Coroutines.Run(WaitForPetStart());
    }

    internal static IEnumerable<int> PickRandomTabs()
    {
        var top = selectOneTabTop[Random.Shared.Next(2)];
        var tabs = new List<int>(mustRandomTab);
        if (top == TopsTabId)
            tabs.Add(BottomsTabId);
        tabs.AddRange([top, selectOneTabFair[Random.Shared.Next(2)], .. realRandomTab.Where(static _ => RandomBool)]);
        return tabs.Distinct();
    }

    List<BaseTabSystemItemInfo> Draw(IEnumerable<int> tabs)
    {
        var catalogue = this.GetSystem<DressUpTabSystem>();
        return
        [
            .. tabs.SelectMany(tab => new[] { catalogue.GetTabData(tab), catalogue.GetSubTabData(tab) })
                .Where(static node => node.subtabs is { Count: > 0 })
                .Select(static node => node.subtabs![Random.Shared.Next(node.subtabs.Count)]),
        ];
    }

    // Adds a random pet in half of all cases. The pet must be on the screen when it is dressed.
    IEnumerator WaitForPetStart()
    {
        if (RandomBool)
            yield break;
        var isDressed = RandomBool;
        Put(DressUpTabs.Pets);
        if (!isDressed)
            yield break;
        yield return Wait.Seconds(1);
        Put(DressUpTabs.PetOutfits);

        void Put(int tab)
        {
            foreach (var piece in Draw([tab]))
                this.SendCommand(new DressUpSystemClickGetItemCommand(piece, randomColor: true, addChange: false));
        }
    }
}
