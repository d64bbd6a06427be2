/*
 * Sorts the rows of the item tables into lists by how each item is obtained. On initialization,
 * each row's getType selects its target lists, and the row is added to them. Lists whose order
 * matters are then sorted, and the pet names are derived from the sorted furniture. A missing
 * table leaves its lists empty.
 */
using Casolet.Config;

namespace Casolet.Progression;

/// <summary>
/// Lists of the items and events from which the game chooses gifts, rewards and visitors on the main page. Read from the game's data tables, and
/// never saved.
/// </summary>
public sealed class MainRunTimeModel : AbstractModel
{
    public List<PutItemTemplate> MainOnlineGetHomeDecorGetFreeItems { get; } = [];
    public List<PutItemTemplate> MainAdGetHomeDecorItems { get; } = [];
    public List<PutItemTemplate> MainOnlineGetHomeDecorItems { get; } = [];
    public List<PutItemTemplate> MainRandomEventGetHomeDecorItems { get; } = [];
    public List<PutItemTemplate> MarchTaskAwardItems { get; } = [];
    public List<PutItemTemplate> MainSceneGetPetCasoletConfigs { get; } = [];
    public List<GameCharacterName> MainSceneGetPetList { get; } = [];
    public List<DressAssetsTemplate> MainOnlineGetDressUpGetFreeItems { get; } = [];
    public List<DressAssetsTemplate> MainAdGetHomeDressUpItems { get; } = [];
    public List<DressAssetsTemplate> MainOnlineGetDressUpItems { get; } = [];
    public List<DressAssetsTemplate> DailySignConfigs { get; } = [];
    public List<DressAssetsTemplate> MainSceneGetPetDressUpConfigs { get; } = [];
    public List<EventConfigTemplate> MainRandomEventConfigs { get; set; } = [];
    public List<EventCharacterConfigTemplate> MainEventCharacterConfigs { get; set; } = [];

    protected override void OnInit()
    {
        MainRandomEventConfigs = EventConfigTemplateByte.Instance?.Lis("") ?? [];
        MainEventCharacterConfigs = EventCharacterConfigTemplateByte.Instance?.Lis("") ?? [];
        // A row is appended to each selected list, so running this twice would duplicate entries.
        foreach (var row in PutItemTemplateByte.Instance?.Lis("") ?? [])
            foreach (var list in GetFurnitureListsBySource(row.getType))
                list.Add(row);
        foreach (var row in DressAssetsTemplateByte.Instance?.Lis("") ?? [])
            foreach (var list in GetClothesListsBySource(row.getType))
                list.Add(row);
        // SignInRewardsQuery moves owned gifts to the front but otherwise keeps this order: with
        // orders 1, 2, 3 and only 2 owned, the days bring 2, 1, 3.
        DailySignConfigs.Sort(static (a, b) => a.RewardOrder.CompareTo(b.RewardOrder));
        MainSceneGetPetCasoletConfigs.Sort(static (a, b) => a.RewardOrder.CompareTo(b.RewardOrder));
        // Must follow the sort, so that each name has the same index as its row in
        // MainSceneGetPetCasoletConfigs.
        MainSceneGetPetList.AddRange(MainSceneGetPetCasoletConfigs.Select(static row => (GameCharacterName)row.useKey));
    }

    /// <summary>
    /// Returns the model's own lists, not copies, so adding to them fills the properties. A video
    /// row lands in two lists; a source without a case, such as SignIn, puts furniture in none.
    /// </summary>
    List<PutItemTemplate>[] GetFurnitureListsBySource(int getType) => getType switch
    {
        WayToObtain.Video => [MainOnlineGetHomeDecorGetFreeItems, MainAdGetHomeDecorItems],
        WayToObtain.Visitor => [MainRandomEventGetHomeDecorItems],
        WayToObtain.GiftBox => [MainOnlineGetHomeDecorItems],
        WayToObtain.PetVisit => [MainSceneGetPetCasoletConfigs],
        WayToObtain.Friend => [MarchTaskAwardItems],
        _ => [],
    };

    /// <summary>
    /// Clothes have a SignIn case, but Visitor and Friend rows fall through to the empty array and
    /// are left out.
    /// </summary>
    List<DressAssetsTemplate>[] GetClothesListsBySource(int getType) => getType switch
    {
        WayToObtain.Video => [MainOnlineGetDressUpGetFreeItems, MainAdGetHomeDressUpItems],
        WayToObtain.GiftBox => [MainOnlineGetDressUpItems],
        WayToObtain.SignIn => [DailySignConfigs],
        WayToObtain.PetVisit => [MainSceneGetPetDressUpConfigs],
        _ => [],
    };
}
