using Casolet.App;
using Casolet.Base;
using Casolet.Core;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Content;

/// <summary>
/// Checks the user interface in all tests that use a <see cref="GameFixture"/>. Problems that last about a second are logged as errors, which fail
/// the test.
/// </summary>
static class ScreenWatch
{
    const int FramesPerCheck = 20, ChecksUntilError = 3;

    /// <summary>The problems that the last check found, and the number of consecutive checks that have found each of them.</summary>
    static Dictionary<(StageObject, string), int> problems = [];

    static int frame;

    /// <summary>Starts the checks. They end when the game is reset.</summary>
    public static void Start() => Events<FrameEvent>.Register(static _ =>
    {
        if (++frame % FramesPerCheck == 0 && CanCheck)
            Check();
    });

    // The texts of the loading screen belong to the launcher, which the tests don't start. The page for random rooms is only for developers.
    static bool CanCheck =>
        !LoadingScene.IsLoading && Architecture.Current.GetSystem<GameSystem>().CurRunGameNumber != PageNumber.P008RoomRandom;

    static void Check()
    {
        var previous = problems;
        problems = [];
        Graphic[] parts = [.. Engine.Pages.GetAll<Graphic>().Where(IsVisible)];
        foreach (var part in parts)
            if (FindProblem(part) is { } problem)
                Report(part, problem);
        // Find images that were created twice.
        foreach (var same in parts.OfType<Image>().GroupBy(static image => (image.Sprite, image.Object.Parent, image.WorldBounds)))
            if (same.Count() > 1)
                Report(same.Last(), "the same image twice at the same place");
        foreach (var list in Engine.Pages.GetAll<ScrollAdaptorBase>())
            if (list.GetDatasCopy().CountBy(GetId).Any(static row => row.Value > 1))
                Report(list, "an item twice in a list");

        void Report(Component part, string problem)
        {
            if ((problems[(part.Object, problem)] = previous.GetValueOrDefault((part.Object, problem)) + 1) == ChecksUntilError)
                Log.UnexpectedError($"The player sees {problem}: {part.Object.Path}");
        }
    }

    static object GetId(ScrollItemDataBase row) => row switch
    {
        TabScrollItemDataInfo item => item.baseTabSystemItemInfo.id,
        StorePackCellData pack => pack.packId,
        PreviewItemDataInfo piece => piece.assetDataInfo.assetId,
        PostScrollData post => post.PostId,
        _ => row,
    };

    static string? FindProblem(Graphic part) => part switch
    {
        Image { Sprite.Name: ['B', 't', 'n', '_', ..], IsHitTarget: true } when FindCover(part) is { } cover => $"a button behind {cover.Path}",
        Text { Value: "" } => "an empty text",
        Text text when text.Value.Contains('_') => $"the key {text.Value} instead of a text",
        Text text when text.Layout.Extent.X > text.Object.Size.X + 1 => $"the text \"{text.Value}\", which is too long",
        // Windows with rewards have their own counters, which are animated.
        Text { Object: { Name: "Count", Parent: { Name: "DiamondCounter", Parent.Name: not "Counters" } } } text when text.Value != $"{Diamonds}" =>
            $"{text.Value} diamonds instead of {Diamonds}",
        Image { Sprite: null } or RawImage { Texture: null } when part.Color == Color.White => "a white rectangle instead of an image",
        Image { Sprite.Name: ['B', 't', 'n', '_', ..], IsHitTarget: true } when !CanClick(part.Object) => "a button that does nothing",
        _ => null,
    };

    static bool IsTutorialOpen => Engine.Pages.GetAll<PopupGuide>().Any() || Engine.Pages.GetAll<PopupGuideDialogue>().Any();

    static int Diamonds => Architecture.Current.GetModel<GameModel>().Diamond.Value;

    // Counters behind a popup are only updated when it closes, so nothing behind a popup is checked.
    public static bool IsVisible(Graphic part) =>
        part.Object.GetInParents<BasePopup>() == Architecture.Current.GetSystem<PopupSystem>().Top && IsDrawn(part);

    /// <summary>Like <see cref="IsVisible"/>, but also true for parts behind a popup.</summary>
    public static bool IsDrawn(Graphic part)
    {
        var opacity = part.Color.A;
        for (var at = part.Object; at != null; at = at.Parent)
            opacity *= at.Group?.Alpha ?? 1;
        return opacity > .1f && part.IsActiveAndEnabled && !part.Object.IsFlat && Camera.IsInView(part)
            && part.Object.GetLiveInParents<RectMask>()?.VisibleArea.Overlaps(part.WorldBounds) != false;
    }

    /// <summary>
    /// Returns the object that covers the middle of a button and receives its taps. Null if there is none. Ignores buttons in lists, which can be
    /// scrolled, and tutorials, which cover buttons on purpose.
    /// </summary>
    static StageObject? FindCover(Graphic button)
    {
        var (hits, camera) = (new List<PointerHit>(), button.Object.GetInParents<Canvas>()?.WorldCamera);
        if (camera == null || button.Object.GetInParents<ScrollView>() != null)
            return null;
        Pointer.CollectHits(camera.WorldToScreen(button.Object.ToWorld(new(button.Object.Rect.Center, 0))), hits);
        var isCovered = hits is [{ Object: var first }, ..] && FindButton(button.Object) is { } own && FindButton(first) != own;
        return isCovered && !IsTutorialOpen ? hits[0].Object : null;
    }

    /// <summary>Returns the object that receives a tap on this one, or null.</summary>
    public static StageObject? FindButton(StageObject? at)
    {
        while (at != null && !at.Components.Any(static component => component is EventTriggerListener { IsActiveAndEnabled: true } listener
            ? (listener.OnClick ?? listener.OnDown ?? listener.OnUp) != null : component is IPointerClick))
            at = at.Parent;
        return at;
    }

    static bool CanClick(StageObject? button) => button != null && (CanClick(button.Parent) || button.Components.Any(static component =>
        component is EventTriggerListener listener ? (listener.OnClick ?? listener.OnDown ?? listener.OnUp) != null : component is IPointerClick));
}
