using Casolet.App;
using Casolet.Base;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Content;

/// <summary>
/// Checks the user interface in all tests that use a <see cref="GameFixture"/>. Problems that last about a second are logged as errors, which fail
/// the test.
/// </summary>
static class ScreenWatch
{
    const int FramesPerCheck = 20, ChecksUntilError = 3;

    /// <summary>The problems that the last check found, and the number of consecutive checks that have found each of them.</summary>
    static Dictionary<(Graphic, string), int> problems = [];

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
        foreach (var part in Engine.Pages.GetAll<Graphic>().Where(IsVisible))
            if (FindProblem(part) is { } problem
                && (problems[(part, problem)] = previous.GetValueOrDefault((part, problem)) + 1) == ChecksUntilError)
                Log.UnexpectedError($"The player sees {problem}: {part.Object.Path}");
    }

    static string? FindProblem(Graphic part) => part switch
    {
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

    static int Diamonds => Architecture.Current.GetModel<GameModel>().Diamond.Value - Architecture.Current.GetSystem<UnshownRewards>()["Diamond"];

    // Counters behind a popup are only updated when it closes, so nothing behind a popup is checked.
    public static bool IsVisible(Graphic part) =>
        part.Object.GetInParents<BasePopup>() == Architecture.Current.GetSystem<PopupSystem>().Top && IsDrawn(part);

    /// <summary>Whether the part is visible or behind a popup.</summary>
    public static bool IsDrawn(Graphic part)
    {
        var opacity = part.Color.A;
        for (var at = part.Object; at != null; at = at.Parent)
            opacity *= at.Group?.Alpha ?? 1;
        return opacity > .1f && part.IsActiveAndEnabled && !part.Object.IsFlat && Camera.IsInView(part)
            && part.Object.GetLiveInParents<RectMask>()?.VisibleArea.Overlaps(part.WorldBounds) != false;
    }

    static bool CanClick(StageObject? button) => button != null && (CanClick(button.Parent) || button.Components.Any(static component =>
        component is EventTriggerListener listener ? (listener.OnClick ?? listener.OnDown ?? listener.OnUp) != null : component is IPointerClick));
}
