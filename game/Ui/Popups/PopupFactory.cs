namespace Casolet.Ui;

/// <summary>Creates popups from blueprints, the files that describe their objects. Each popup type has its own blueprint.</summary>
public static class PopupFactory
{
    public const string OpenSound = "SFX_Common_UI_Popup";

    public static Dictionary<string, string> WindowBlueprints { get; } = [];

    public static void Register()
    {
        WindowBlueprints.Clear();
        foreach (var (type, path) in (ReadOnlySpan<(string, string)>)[
            ("PopupDailySignRewardController", "Popup/PopupDailySignReward"),
            ("PopupDialogue", "Popup/PopupDialogue"),
            ("CommunityView", "Community/PostView"),
            ("PopupCommonDialog", "Popup/PopupCommonDialog"),
            ("PopupVote", "Vote/PopupVote"),
            ("PopupCommonSure", "Popup/PopupCommonSure"),
            ("MatchTaskUIController", "UI/MarchTaskUI"),
            ("MatchTaskTaskInfoController", "UI/MarchTaskInfoUI"),
            ("MatchTaskGetAwardController", "UI/MarchTaskResultUI"),
            ("PopupUpgradeCongratulationGet", "Popup/PopupUpgradeCongratulationGet"),
            ("PopupSetting", "Popup/PopupSetting"),
            ("PopupOnlineGet", "Popup/PopupOnlineGet"),
            ("PopupVoteTicket", "Vote/PopupVoteTicket"),
            ("PopupIapStore", "IapStore/PopupIapStore"),
            ("PopupGetListRewards", "Popup/PopupGetListRewards"),
            ("PopupTakePhoto", "Popup/PopupTakePhoto"),
            ("PopupPhotoShow", "Popup/PopupPhotoShow"),
            ("PopUpStyleStorePacksController", "SuitStore/MainBlueprints"),
            ("PopUpDecorBuyPackPreviewController", "SuitStore/ConfirmPop"),
            ("PopUpDecorPackPreviewController", "SuitStore/PreviewPop"),
            ("PopupModifyPlayerName", "Popup/PopupModifyPlayerName"),
            ("PopAdsDiamond", "IapStore/PopupAdsDiamond"),
            ("CheatUIController", "UI/ChestUI"),
            ("PopUpDailyTaskMainUIController", "DailyTaskBlueprint/PopupDailyTask"),
            ("PopupNextLevelAward", "Popup/PopupNextLevelAward"),
            ("PopupJoinContestSuccess", "Popup/PopupJoinContestSuccess"),
            ("PopupTaskDialogue", "Popup/PopupTaskDialogue"),
            ("PopupExitTask", "Popup/PopupExitTask")])
            WindowBlueprints.TryAdd(type, $"Blueprints/{path}.blueprint");
    }

    /// <summary>Registers the blueprint of a popup type. Does nothing if the type already has one.</summary>
    public static void AddBlueprint(Type type, string path) => WindowBlueprints.TryAdd(type.Name, path);

    public static string TryGetAssetPath<T>() => WindowBlueprints.GetValueOrDefault(typeof(T).Name, "");

    /// <exception cref="ArgumentException">The popup type has no blueprint, or its blueprint doesn't contain the popup's component.</exception>
    public static T Create<T>(string blueprintPath = "", StageObject? parent = null) where T : BasePopup
    {
        if (blueprintPath.Length == 0)
            blueprintPath = TryGetAssetPath<T>();
        if (blueprintPath.Length == 0)
            throw new ArgumentException($"Not Found PopupWindow: {typeof(T).Name}");
        var template = ResourceUtil.LoadAsset<Blueprint>(blueprintPath)
            ?? throw new ArgumentException($"Create PopupWindow Error: {typeof(T).Name}, {blueprintPath}");
        var made = template.Instantiate(parent ?? Engine.Pages.Find("PopupUI"));
        if (made.Get<T>() is not { } popup)
        {
            made.Destroy();
            throw new ArgumentException($"Get BasePopupWindow Error: {typeof(T).Name}, {blueprintPath}");
        }
        made.LocalPosition = Vector3.Zero;
        made.SizeDelta = Vector2.Zero;
        return popup;
    }

    public static T CreateAndPopup<T>(string blueprintPath = "", StageObject? parent = null) where T : BasePopup
    {
        var popup = Create<T>(blueprintPath, parent);
        popup.Show(OpenSound);
        return popup;
    }
}
