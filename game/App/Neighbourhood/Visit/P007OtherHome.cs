using System.Collections;
using Casolet.Community;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>Somebody else's home. Its rooms were sent and looked through; the player's own never leave their model.</summary>
public sealed class P007OtherHome : NeedListenerScene
{
    static readonly GameCharacterName[] people = [GameCharacterName.Main, GameCharacterName.MainSelf];

    public static readonly PageDescription Description = new(PageNumber.P007OtherHome)
    {
        Interface = "UI/OtherHomeUI",
        Tune = "BGM_P001Home",
        Tap = ThingTap.Switches,
    };

    /// <summary>A developers' switch: owners then wear something that doesn't exist here.</summary>
    public static bool TestNotFindDressUpAsset { get; set; }

    public override PageDescription Page => Description;

    OtherHomeModel Visit => this.GetModel<OtherHomeModel>();

    protected override IEnumerator SuperStart()
    {
        Decor.RefreshNowPage(Visit.GetOtherHomeData().Rooms);
        yield return base.SuperStart();
        CreateCharacters();
        this.RegisterEvent<BeforeChangeRoomEvent>(_ => RemoveCharacters()).EndWith(this);
        this.RegisterEvent<ChangeRoomEvent>(_ => CreateCharacters()).EndWith(this);
        Visit.SetLastPageNum(this.GetSystem<GameSystem>().LastGameNumber);
    }

    protected override void OnFinishLoading()
    {
        base.OnFinishLoading();
        this.LogInformation(nameof(OnFinishLoading));
        this.GetSystem<OtherHomeSystem>().SendEnterTimeBv();
    }

    protected override void OnClickHomeBtnEvent() => LoadingScene.GotoScene($"{Visit.GetLastPageNum()}");

    protected override void SuperDestroy()
    {
        base.SuperDestroy();
        this.SendEvent<DressUpClearSkin>();
    }

    void CreateCharacters()
    {
        var visited = Visit.GetOtherHomeData();
        var look = visited.Look ?? new(this.GetSystem<DressUpSystem>().dressUpCacheDataModel.dressUpBaseData, [], [], "");
        this.SendCommand(new CreateSkeletonPutItemOtherSceneCommand(GameCharacterName.Main, look, $"visit {visited.deviceId}"));
        this.SendCommand(new CreateSkeletonPutItemSelfOtherSceneCommand(GameCharacterName.MainSelf));
    }

    void RemoveCharacters()
    {
        foreach (var person in people)
            Decor.GetSkeletonItem(person)?.Item.Remove(Cause.Walking);
    }
}

/// <summary>Brings the owner into the selected room, as they have dressed.</summary>
/// <param name="id">Names the owner's skin while one is there. It must be nobody else's, whatever the owner is called.</param>
public sealed class CreateSkeletonPutItemOtherSceneCommand(GameCharacterName characterName, OwnerLook look, string id) : Command
{
    protected override void OnExecute()
    {
        if (this.SendCommand(new CreateSkeletonPutItemCommand(characterName, isGuide: false, isVisit: true)))
            this.GetSystem<DecorSystem>().GetSkeletonItem(characterName)?.Object.Get<DressUpOtherPlayerShowSceneController>()
                ?.DataSet(look.Outfit, look.Atlas, look.Layout, id, look.Version);
    }
}

/// <summary>Brings the player along.</summary>
public sealed class CreateSkeletonPutItemSelfOtherSceneCommand(GameCharacterName characterName) : Command
{
    protected override void OnExecute() => this.SendCommand(new CreateSkeletonPutItemCommand(characterName, isGuide: false, isVisit: true));
}
