using Casolet.App;
using Casolet.Assets;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Config;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Friends;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Store;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Wearers;
using Casolet.Widgets;

namespace Casolet;

/// <summary>The game's models and systems. They are registered when <c>Casolet.Interface</c> is used for the first time.</summary>
public sealed class Casolet : ArchitectureModule<Casolet>
{
    const double TableLoadSecondsPerFrame = .1;

    /// <summary>Whether the configuration tables are loaded and all models and systems are registered. Pages wait for this.</summary>
    public static bool isReady { get => AppEnvironment.IsReady; set => AppEnvironment.IsReady = value; }

    protected override void Init()
    {
        isReady = false;
        // Sorting layers from back to front. The loading page covers everything else.
        SortingLayers.Names = ["Default", "MainScene", "Light", BasePutItemController.DragLayer, "GameUI", "PopupUI", "Loading"];
        InitAppEnvironment();
        Architecture.Current.Register(new ArchiveManager());
        Engine.Timer.RunInNextFrame(static () => Coroutines.Run(Start()));
    }

    static IEnumerator Start()
    {
        // If this throws an exception, the engine logs it and continues with the next line.
        yield return InitFramework();
        if (!ArchiveManager.Instance!.isSaveEnabled)
            HotUpdateUtil.Show(FatalErrorMessages.Folder, Stage.Quit);
        else if (!isReady)
            HotUpdateUtil.ShowStartError();
    }

    static void InitAppEnvironment()
    {
        AppEnvironment.Language = static () => LocaleUtil.GetLanguage();
        AppEnvironment.ResourceVersion = AddressableHelper.GetLastValidResourceVersion;
        AppEnvironment.ReadAsset = static path => ResourceUtil.LoadAsset<TextAsset>(path)?.Bytes;
        TableFiles.ReadBundled = static path => ResourceUtil.LoadAsset<TextAsset>(path)?.Bytes;
        ImageCacheSystem.Ask = CommunityAccount.CreateImageRequest;
    }

    static IEnumerator InitFramework()
    {
        yield return Engine.Timer.RunInSlices(ExcelConfig.GetActionList(), TableLoadSecondsPerFrame);
        RegisterModels();
        // Saving is disabled if existing saves can't be read.
        if (!ArchiveManager.Instance!.isSaveEnabled)
            yield break;
        RegisterSystems();
        SaveAllModelsVersionData();
        isReady = true;
    }

    // The order of models and systems matters: each one can only use earlier ones.
    static void RegisterModels()
    {
        var container = Architecture.Current;
        container.Register(new SettingModel());
        container.Register(new LocaleSystem());
        container.Register(new ClBrimvaleCustomModel());
        container.Register(new MainRunTimeModel());
        container.Register(new DailyTaskModel());
        container.Register(new DecorModel());
        container.Register(new GameModel());
        container.Register(new PlayerModel());
        container.Register(new PetModel());
        container.Register(new UnlockedItemModel());
        container.Register(new CommunityModel());
        container.Register(new VoteModel());
        container.Register(new TownMapModel());
        container.Register(new IapStoreModel());
        container.Register(new TabCacheIngModel());
        container.Register(new FriendWishModel());
        container.Register(new FriendRoomCatalogueModel());
        container.Register(new DressUpCacheDataModel());
        container.Register(new OtherHomeModel());
        container.Register(new StyleStoreModel());
        container.Register(new ImageCacheModel());
    }

    static void RegisterSystems()
    {
        var container = Architecture.Current;
        container.Register(new ParticlePoolSystem());
        container.Register(new InputMultiTouchSystem());
        container.Register(new WebDataSystem());
        container.Register(new BrimvaleSystem());
        container.Register(new AttrixEventSystem());
        container.Register(new GuideSystem());
        // Register these two before DailyTaskSystem, which reports analytics events while it is being initialized.
        container.Register(new GameSystem());
        container.Register(new DataAnalysisSystem());
        container.Register(new DailyTaskSystem());
        container.Register(new DecorSystem());
        container.Register(new FurnishingSounds());
        container.Register(new DecorAnalytics());
        container.Register(new CheckDressUpDataSystem());
        container.Register(new DressUpSystem());
        container.Register(new MatchTaskSystem());
        container.Register(new PopupSystem());
        container.Register(new MainRandomEventSystem());
        container.Register(new SocialServiceSystem());
        container.Register(new UpgradeSystem());
        container.Register(new VotingServiceSystem());
        container.Register(new WeatherSystem());
        container.Register(new FindPathSystem());
        container.Register(new UndoSystem());
        container.Register(new CharacterFsmSystem());
        container.Register(new DressUpTabSystem());
        container.Register(new DialogueSystem());
        container.Register(new CommunitySystem());
        container.Register(new ScheduleSystem());
        container.Register(new UnlockedItemSystem());
        container.Register(new VoteSystem());
        container.Register(new ClAdSystem());
        container.Register(new MainAdSystem());
        container.Register(new MainOnlineSystem());
        container.Register(new HttpServerSystem());
        container.Register(new CommunityUploadSystem());
        container.Register(new DressUpStyleStoreSystem());
        container.Register(new DecorStyleStoreSystem());
        container.Register(new TownMapSystem());
        container.Register(new ObjectPoolSystem());
        container.Register(new BvSystem());
        container.Register(new IapStoreSystem());
        container.Register(new NormalRedDotSystem());
        container.Register(new IOSystem());
        container.Register(new GMVisitSystem());
        container.Register(new OtherHomeSystem());
        container.Register(new ImageCacheSystem());
        container.Register(new PostCacheSystem());
        container.Register(new VoteImageCash());
        container.Register(new ASTCTaskSystem());
    }

    static void SaveAllModelsVersionData()
    {
        foreach (var model in Architecture.Current.Models.OfType<IVersionManagedModel>())
            model.SaveVersionData();
    }
}
