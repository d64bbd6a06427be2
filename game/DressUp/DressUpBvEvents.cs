using Casolet.State;

namespace Casolet.DressUp;

/// <summary>Query for the place from which the player opened the dress-up page, as a number for analytics.</summary>
public sealed class DressUpBvEventGetEnterSceneSource : Query<int>
{
    protected override int OnDo()
    {
        var run = this.GetSystem<GameSystem>();
        return run.IsFirstLaunchDressUp ? 1 : run.EnterSceneSource switch
        {
            EnterSceneSource.Community => 4,
            EnterSceneSource.Vote => 7,
            EnterSceneSource.DailyTask => 5,
            EnterSceneSource.FirstLoading => 1,
            EnterSceneSource.MainHead => 3,
            EnterSceneSource.OnlineReward => 6,
            _ => 2,
        };
    }
}

/// <summary>Query for the character that is being dressed, as a number for analytics: 0 for the player, 1 for the partner.</summary>
public sealed class DressUpBvEventGetCurrentChangePerson : Query<int>
{
    protected override int OnDo() => this.SendQuery(new DressUpCurrentChangeQuery()) ? 0 : 1;
}

/// <summary>What the player does on the dress-up page. Analytics receives the numbers of these values.</summary>
public enum DressUpAction
{
    OpenPage = 1, OpenStore,
    SelectCharacter = 4, TakePhoto, TurnCharacter, DeleteAll, SaveOutfits, OpenTab, OpenSubTab, ChooseItem, ChangeColor,
}

/// <summary>Analytics event for an action on the dress-up page. The type of action determines which values are reported.</summary>
public sealed class DressUpBvEvent(DressUpAction enterBehaviorType) : IClBvEvent
{
    public int personId;
    public int btnId;
    public string? dressTypeId;
    public string? dressAssetId;
    public string? dressupColorId;
    public string? petId;
    public string? jsonData;

    public string GetEventName() => "dressup";

    public object?[] GetParam()
    {
        var source = Architecture.Current.SendQuery(new DressUpBvEventGetEnterSceneSource());
        var person = Architecture.Current.SendQuery(new DressUpBvEventGetCurrentChangePerson());
        var type = $"{(int)enterBehaviorType}";
        object?[] worn = [type, source, $"{personId}", "", dressTypeId, dressAssetId, dressupColorId, petId];
        return enterBehaviorType switch
        {
            DressUpAction.SaveOutfits => [.. worn, jsonData],
            DressUpAction.ChooseItem or DressUpAction.ChangeColor => worn,
            DressUpAction.OpenTab or DressUpAction.OpenSubTab => [type, source, person, $"{btnId}"],
            _ => [type, source, person],
        };
    }
}
