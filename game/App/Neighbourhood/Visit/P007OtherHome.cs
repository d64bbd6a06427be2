using Casolet.Community;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>The home of another player. Its rooms were validated after the download, and don't replace the player's own rooms in memory.</summary>
public sealed class P007OtherHome : NeedListenerScene
{
    static readonly GameCharacterName[] people = [GameCharacterName.Main, GameCharacterName.MainSelf];

    public static readonly PageDescription Description = new(PageNumber.P007OtherHome)
    {
        Interface = "UI/OtherHomeUI",
        Tap = ItemTapAction.SwitchState,
    };

    /// <summary>Whether the owners of visited homes wear an item that doesn't exist. Developers use this to test missing items.</summary>
    public static bool TestNotFindDressUpAsset { get; set; }

    public override PageDescription Page => Description;

    OtherHomeModel Visit => this.GetModel<OtherHomeModel>();

    protected override IEnumerator SuperStart()
    {
        this.GetSystem<DressUpSystem>().VisitedPetOutfits = Visit.GetOtherHomeData().PetOutfits;
        Decor.RefreshNowPage(Visit.GetOtherHomeData().Rooms);
        yield return base.SuperStart();
        CreateCharacters();
        this.RegisterEvent<BeforeChangeRoomEvent>(_ => Decor.RemoveCharacters(people)).DisposeWith(this);
        this.RegisterEvent<ChangeRoomEvent>(_ => CreateCharacters()).DisposeWith(this);
        Visit.SetLastPageNum(this.GetSystem<GameSystem>().LastGameNumber);
    }

    protected override void OnFinishLoading()
    {
        this.LogInformation(nameof(OnFinishLoading));
        this.GetSystem<OtherHomeSystem>().SendEnterTimeBv();
    }

    protected override void OnClickHomeBtnEvent() => LoadingScene.GotoScene($"{Visit.GetLastPageNum()}");

    protected override void SuperDestroy()
    {
        base.SuperDestroy();
        this.GetSystem<DressUpSystem>().VisitedPetOutfits = null;
        this.SendEvent<DressUpClearSkin>();
    }

    void CreateCharacters()
    {
        var visited = Visit.GetOtherHomeData();
        var look = visited.Look ?? new(this.GetSystem<DressUpSystem>().dressUpCacheDataModel.dressUpBaseData, [], [], "");
        this.SendCommand(new CreateSkeletonPutItemOtherSceneCommand(GameCharacterName.Main, look, $"visit {visited.deviceId}"));
        this.SendCommand(new CreateSkeletonPutItemSelfOtherSceneCommand(GameCharacterName.MainSelf));
    }
}

/// <summary>Adds the owner of the home to the selected room, in the outfit that <paramref name="look"/> describes.</summary>
/// <param name="id">Id for the owner's skin during the visit. It must differ from the ids of all other skins.</param>
public sealed class CreateSkeletonPutItemOtherSceneCommand(GameCharacterName characterName, HomeOwnerAppearance look, string id) : Command
{
    protected override void OnExecute()
    {
        if (this.SendCommand(new CreateSkeletonPutItemCommand(characterName, isGuide: false, isVisit: true)))
            this.GetSystem<DecorSystem>().GetSkeletonItem(characterName)?.Object.Get<DressUpOtherPlayerShowSceneController>()
                ?.DataSet(look.Outfit, look.Atlas, look.Layout, id, look.Version);
    }
}

/// <summary>Adds the visiting player's own character to the selected room of another player's home.</summary>
public sealed class CreateSkeletonPutItemSelfOtherSceneCommand(GameCharacterName characterName) : Command
{
    protected override void OnExecute() => this.SendCommand(new CreateSkeletonPutItemCommand(characterName, isGuide: false, isVisit: true));
}
