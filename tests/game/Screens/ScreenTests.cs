using System.Numerics;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Core;
using Casolet.Friends;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.Pages;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Wearers;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Screens;

/// <summary>
/// Compares what the player sees with the text files in this folder: one for each page and popup. The test finds them by tapping every button.
/// To accept changes, run "SCREENS=accept ./test game" and check them with "git diff".
/// </summary>
/// <remarks>
/// Each line of a file is a button, or a group of texts and images, with the center and the size of its area in pixels. An arrow shows what happens
/// when the player taps the button:
/// <code>
/// → PopupVote "…"   A page or popup opens. Texts and icons follow only if the popup's own file doesn't contain them.
/// → −3 ⇄2           Three lines disappear, and two parts move or change their size. New lines follow with a "+".
/// ♪Popup            Sounds, unless only the usual sound of buttons is played
/// ✦Phone_Like       Particle effects
/// (saves …)         Values that the game saves
/// (writes …)        Images of dressed characters that the game saves
/// (lasting)         The change is still there after the page has been opened again.
/// ~                 The part pulses.
/// (once)            The button doesn't open the popup a second time.
/// , then −1         What has changed when the popup has closed
/// then back: −1 +0  What is different after choosing the previous tab again
/// </code>
/// The last lines show how the player leaves the page after choosing an item in a list, what is different at the second visit, the ends of lists, and
/// countdowns. Buttons that appear after a tap on another button have their own file, for example "P001Main after Collapse".
/// </remarks>
public sealed partial class ScreenTests : IDisposable
{
    static readonly string folder = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../tests/game/Screens"));

    static readonly bool accepts = Environment.GetEnvironmentVariable("SCREENS") == "accept";

    /// <summary>The screens that are known so far. At first, these are some pages, and popups that no button opens.</summary>
    readonly List<Screen> screens =
    [
        new(PageNumber.P001Main),
        new(PageNumber.P005TownMap),
        new(PageNumber.P004MatchTask),
        new(PageNumber.P001Main) { Event = static () => PopupFactory.CreateAndPopup<PopAdsDiamond>() },
        new(PageNumber.P001Main) { Event = static () => Game.SendCommand(new PopupShowGetItemListCommand([GetItemData.Experience(250)])) },
        new(PageNumber.P001Main) { Event = static () => Meet(RandomEventType.Task) },
        new(PageNumber.P001Main) { Event = static () => Meet(RandomEventType.Pet) },
        new(PageNumber.P004MatchTask) { Event = static () => PopupFactory.CreateAndPopup<MatchTaskGetAwardController>() },
        new(PageNumber.P006LikesVote) { Event = static () => PopupFactory.CreateAndPopup<PopupVoteTicket>() },
    ];

    /// <summary>The texts and icons of each popup when it was found.</summary>
    readonly Dictionary<string, string[]> summaries = [];

    /// <summary>The kinds of parts that were found so far.</summary>
    readonly HashSet<string> kinds = [];

    /// <summary>The tabs that were tapped so far.</summary>
    readonly HashSet<(string Kind, int Number)> tabs = [];

    readonly List<string> changes = [];
    bool hasMoney = true;
    KnownGame? game;
    PageDriver? page;

    /// <summary>A page or popup, and the way to it from the start of the game.</summary>
    sealed record Screen(PageNumber Start)
    {
        public string Name { get; init; } = "";

        public Action? Event { get; init; }

        public (string Kind, int Number)[] Buttons { get; init; } = [];

        /// <summary>If the last button has revealed others on the same page or popup, its name. Only the revealed buttons are described.</summary>
        public string Revealer { get; init; } = "";

        public HashSet<string> RevealedKinds { get; init; } = [];

        public string Title => Revealer == "" ? Name : $"{Name} after {Revealer}";
    }

    static Architecture Game => Architecture.Current;

    static MainRandomEventSystem Visits => Game.GetSystem<MainRandomEventSystem>();

    static PopupGuide? Guide => Engine.Pages.GetAll<PopupGuide>().FirstOrDefault(static guide => guide.IsActiveAndEnabled);

    static GameSystem Run => Game.GetSystem<GameSystem>();

    static BasePopup? Popup => Game.GetSystem<PopupSystem>().Top;

    static string Name => Popup switch
    {
        PopupDialogue { mButtonParent.IsActive: true } => $"{nameof(PopupDialogue)} {Visits.CurrentSelectedEvent?.EventType}",
        { } popup => popup.GetType().Name,
        _ => Run.EnterSceneSource switch
        {
            EnterSceneSource.Community => $"{Run.CurRunGameNumber} from phone",
            EnterSceneSource.Vote => $"{Run.CurRunGameNumber} for contest",
            _ => $"{Run.CurRunGameNumber}",
        },
    };

    static bool IsBusy => LoadingScene.IsLoading || !KnownGame.IsTownSilent && Game.GetSystem<PostCacheSystem>().IsRequesting
        || !MissingSkinRestorer.IsFinished;

    public void Dispose() => EndGame();

    [Fact]
    public void Player_sees_the_recorded_screens()
    {
        var names = new HashSet<string>();
        for (var i = 0; i < screens.Count; i++)
            if (screens[i].Name == "" || !names.Contains(screens[i].Title))
            {
                EndGame();
                Open(screens[i]);
                // The tapped buttons only lead to a contest for outfits.
                var screen = screens[i] with { Name = Name };
                if (names.Add(screen.Title) && Name == $"{PageNumber.P006LikesVote}")
                    screens.Add(new(PageNumber.P006LikesVote) { Event = JoinContestForRooms });
                summaries.TryAdd(Name, SeenScreen.Summary);
                Compare(screen.Title, Describe(screen));
            }
        names.UnionWith(["Tutorials", "Dialogues", "Tasks"]);
        Compare("Tutorials", FollowTutorials());
        Compare("Dialogues", FollowDialogues());
        Compare("Tasks", PlayTasks());
        foreach (var name in Directory.GetFiles(folder, "*.txt").Select(Path.GetFileNameWithoutExtension).Except(names))
            Compare(name!, []);
        Assert.True(changes.Count == 0, $"""
            Players see something else than before:
            {string.Join('\n', changes)}
            If you want these changes, run "SCREENS=accept ./test game" and commit the changed files in tests/game/Screens.
            """);
    }

    void Compare(string name, string[] seen)
    {
        var path = $"{folder}/{name}.txt";
        var known = File.Exists(path) ? File.ReadAllLines(path) : [];
        // Keep the recorded numbers of parts that have hardly moved.
        var left = known.ToList();
        seen = [.. seen.Select(line => left.Find(old => PartArea.IsNear(old, line)) is { } old && left.Remove(old) ? old : line)];
        if (known.SequenceEqual(seen))
            return;
        string[] lost = [.. Without(known, seen).Select(static line => $"- {line}")];
        string[] added = [.. Without(seen, known).Select(static line => $"+ {line}")];
        if (!accepts)
            changes.AddRange([$"{name}:", .. lost, .. added, .. lost.Length + added.Length == 0 ? ["the same in another order"] : (string[])[]]);
        else if (seen.Length > 0)
            File.WriteAllLines(path, seen);
        else
            File.Delete(path);
    }

    /// <summary>Removes as many copies of each line as the other text contains.</summary>
    static IEnumerable<string> Without(string[] lines, string[] others)
    {
        var left = others.ToList();
        return lines.Where(line => !left.Remove(line));
    }

    /// <summary>Describes a screen, and taps each of its buttons. Of the buttons in a list, only the second one is tapped.</summary>
    string[] Describe(Screen screen)
    {
        var (seen, lines, isPage) = (ReadScreen(pause: 1), new List<string>(), Popup == null);
        // Buttons that leave the page, and the last one in a list.
        var (exits, choice) = (new List<int>(), -1);
        var pulsing = FindPulsing(seen);
        // The tabs, and the index of the line for each of them.
        var openings = new List<(int Tab, int Line)>();
        bool[] areTabs = [.. seen.Parts.Select(static part => part.Object.GetInParents<BaseTabPartItemController>() != null)];
        kinds.UnionWith(seen.Parts.Select(static part => part.Kind));
        foreach (var (i, part) in seen.Parts.Index())
        {
            if (screen.Revealer != "" && !screen.RevealedKinds.Contains(part.Kind))
                continue;
            lines.Add($"{part}{part.Area}{(pulsing.Contains(part.Object) ? " ~" : "")}");
            var (number, count) = (seen.Parts.Take(i).Count(IsSameKind), seen.Parts.Count(IsSameKind));
            if (part.IsButton && number == Math.Min(count, 2) - 1 && (FindAgain(seen, i) ?? FindAfterReopening(i)) is { } button)
            {
                var isInList = button.GetInParents<ScrollAdaptorBase>() != null;
                var videos = KnownGame.VideoCount;
                lines[^1] += TapAndDescribe(button, screen, seen, i);
                if (KnownGame.VideoCount > videos)
                    lines[^1] += AbortVideo(screen, GetPlace(seen, i));
                if (isPage && Popup == null && Name != screen.Name)
                    exits.Add(i);
                else if (isInList)
                    choice = i;
            }
            else if (areTabs[i] && tabs.Add((part.Kind, number)))
                openings.Add((i, lines.Count - 1));

            bool IsSameKind(SeenPart other) => other.Kind == part.Kind;
        }
        if (screen.Revealer != "")
            return string.Join('\n', lines).Split('\n');
        lines.AddRange(seen.Lines[seen.Parts.Count..]);
        if (choice >= 0)
            lines.AddRange(exits.Select(exit => LeaveAfterChoice(screen, seen, choice, exit)));
        lines.AddRange(VisitAgain(screen, seen));
        lines.AddRange(VisitWithoutMoney(screen, seen));
        if (openings.Count > 0)
            EndGame();
        foreach (var (tab, line) in openings)
            if (FindAfterReopening(tab) is { } button)
                lines[line] += Shorten(TapAndDescribe(button, screen, seen, tab)) + ChooseItem(screen, GetPlace(seen, tab));
        return string.Join('\n', lines).Split('\n');

        StageObject? FindAfterReopening(int number)
        {
            Open(screen);
            // Some popups appear only once in a game, for example rewards.
            if (!new SeenScreen().HasSameParts(seen))
            {
                EndGame();
                Open(screen);
            }
            return FindAgain(seen, number);
        }
    }

    /// <summary>Returns the parts that grow and shrink all the time, which attracts the player's attention.</summary>
    static HashSet<StageObject> FindPulsing(SeenScreen seen)
    {
        const double Seconds = 3, Interval = .1;
        const float MinGrowth = 1.005f;
        var sizes = seen.Parts.Where(static part => part.Area != default).ToDictionary(static part => part.Object, static _ => new List<float>());
        for (var passed = 0.0; passed < Seconds; passed += Interval, PageDriver.Wait(Interval))
            foreach (var (part, scales) in sizes)
                if (part.Exists())
                    scales.Add(part.WorldScale.Y);
        return [.. sizes.Where(static part => part.Value.Max() > part.Value.Min() * MinGrowth).Select(static part => part.Key)];
    }

    /// <summary>Opens a tab, and taps the second item in its list.</summary>
    static string ChooseItem(Screen screen, (string Kind, int Number) tab)
    {
        if (FindButton(tab) is not { } button)
            return "";
        Tap(button);
        var before = ReadScreen();
        var item = before.Parts.Where(static part => part.IsButton && part.Object.GetInParents<ScrollAdaptorBase>() != null).ElementAtOrDefault(1);
        if (item.Object == null)
            return "";
        using var effects = new TapEffects();
        Tap(item.Object);
        var after = ReadScreen();
        return $"\n    {item} →{(Name == screen.Name ? FindDifference(before, after, $"{effects}") : $" {Name}{effects}")}";
    }

    /// <summary>Taps a button that plays a video, and closes the video before its end. Returns an empty text if this changes nothing.</summary>
    string AbortVideo(Screen screen, (string Kind, int Number) place)
    {
        Open(screen);
        var before = ReadScreen();
        if (FindButton(place) is not { } button)
            return "";
        using var effects = new TapEffects();
        KnownGame.AreVideosAborted = true;
        Tap(button);
        var change = Name == screen.Name ? $"{FindDifference(before, ReadScreen())}{effects}" : $" → {Name}{effects}";
        KnownGame.AreVideosAborted = false;
        Open(screen);
        return change == " nothing" ? "" : $"\n    without watching the video:{change}";
    }

    /// <summary>Shortens the description of a tap to its first line and the lengths of lists.</summary>
    static string Shorten(string description) => string.Join("", description.Split('\n')
        .Where(static (line, i) => i == 0 || line.EndsWith(" cells", StringComparison.Ordinal)).Select(static line => line.Replace("    +", ",")));

    /// <summary>Chooses an item in a list, and leaves the page.</summary>
    string LeaveAfterChoice(Screen screen, SeenScreen seen, int choice, int exit)
    {
        Open(screen with { Buttons = [.. screen.Buttons, GetPlace(seen, choice)] });
        using var effects = new TapEffects();
        if (FindButton(GetPlace(seen, exit)) is { } button)
            Tap(button);
        _ = ReadScreen();
        return $"{seen.Parts[exit].Object.Name} after a choice → {Name}{effects}";
    }

    /// <summary>Opens the screen again. This time, popups get no answers from the town, so they look as if they were still loading.</summary>
    IEnumerable<string> VisitAgain(Screen screen, SeenScreen first)
    {
        if (Popup != null)
            game!.SilenceTown();
        Open(screen);
        if (Name != screen.Name)
            return [];
        var second = ReadScreen(pause: 1);
        var difference = FindDifference(first, second);
        string[] news = difference == " nothing" ? [] : [$"Second visit:{difference}"];
        return [.. news, .. ScrollLists(second), .. WaitMinute()];
    }

    /// <summary>
    /// Returns what is different for a player who has no diamonds and has watched all videos of the day, and what happens after a tap on a price.
    /// </summary>
    string[] VisitWithoutMoney(Screen screen, SeenScreen rich)
    {
        EndGame();
        hasMoney = false;
        Open(screen);
        hasMoney = true;
        if (Name != screen.Name)
            return [$"Without diamonds and videos: {Name}"];
        var poor = ReadScreen(pause: 1);
        List<string> lines = FindDifference(rich, poor) is var change and not " nothing" ? [$"Without diamonds and videos:{change}"] : [];
        var price = poor.Parts.Find(static part => part.IsButton && part.Words.Contains("Icon_Common_Diamond01"));
        if (price.Object != null && IsUncovered(price.Object))
        {
            Tap(price.Object);
            lines.Add($"    {price} → {(Name == screen.Name ? Shorten(FindDifference(poor, ReadScreen())).Trim() : Name)}");
        }
        return [.. lines];
    }

    /// <summary>Returns what changes within a minute, for example countdowns.</summary>
    static string[] WaitMinute()
    {
        var before = ReadScreen();
        KnownGame.PassMinute();
        PageDriver.Wait(1.1);
        return FindDifference(before, ReadScreen()) is var change and not " nothing" ? [$"A minute later:{change}"] : [];
    }

    /// <summary>Scrolls each list to its end and back.</summary>
    static IEnumerable<string> ScrollLists(SeenScreen seen)
    {
        foreach (var list in seen.Lists)
        {
            var start = list.NormalizedPosition;
            list.NormalizedPosition = new(1, 0);
            var end = ReadScreen();
            if (FindDifference(seen, end) == " nothing")
                continue;
            list.NormalizedPosition = start;
            var back = FindDifference(seen, ReadScreen());
            yield return $"{list.Object.Name}: the last cell is {end.Parts.Last(part => part.Object.GetInParents<ScrollView>() == list)}"
                + (back == " nothing" ? "" : $". Back at the start:{back}");
        }
    }

    /// <summary>Returns the kind of a button, and its index among those of the same kind.</summary>
    static (string Kind, int Number) GetPlace(SeenScreen seen, int number) =>
        seen.Parts[number].Kind is var kind ? (kind, seen.Parts.Take(number).Count(part => part.Kind == kind)) : default;

    static StageObject? FindButton((string Kind, int Number) place) =>
        ReadScreen().Parts.Where(part => part.Kind == place.Kind).ElementAtOrDefault(place.Number).Object;

    /// <summary>Returns a button of an earlier view of this screen, or null if it can't be tapped now.</summary>
    static StageObject? FindAgain(SeenScreen earlier, int number)
    {
        // Messages and animations that the previous tap has caused end after a while.
        for (var wait = 0; wait < 4; wait++, PageDriver.Wait(.5))
            if (new SeenScreen() is var now && now.HasSameParts(earlier) && IsUncovered(now.Parts[number].Object))
                return now.Parts[number].Object;
        return null;
    }

    /// <summary>Taps a button, and describes what happens.</summary>
    string TapAndDescribe(StageObject button, Screen screen, SeenScreen seen, int number)
    {
        var before = new SeenScreen();
        using var effects = new TapEffects();
        Tap(button);
        // New pages play effects when their lists have loaded.
        var after = ReadScreen(pause: Popup == null && Name != screen.Name ? 1 : .2);
        if (Name == screen.Name)
        {
            HashSet<string> revealed = [.. after.Parts.Where(static part => part.IsButton).Select(static part => part.Kind).Where(kinds.Add)];
            if (revealed.Count > 0)
                screens.Add(screen with
                {
                    Buttons = [.. screen.Buttons, GetPlace(seen, number)],
                    Revealer = button.Name,
                    RevealedKinds = revealed,
                });
            var note = $"{effects}";
            var back = ChoosePreviousOption(button, before, after);
            return $" →{FindDifference(before, after, back == " nothing" ? note : $"{note}{FindLasting(before, after, screen)}")}"
                + (back is null or " nothing" ? "" : $"\n    then back:{back.Split('\n')[0]} +{back.Count(static letter => letter == '\n')}");
        }
        screens.Add(screen with { Name = Name, Revealer = "", Buttons = [.. screen.Buttons, GetPlace(seen, number)] });
        if (Popup == null)
            return $" → {Name}{effects}";
        var (name, words) = (Name, SeenScreen.Summary);
        // Omit texts and icons that were already on the popup when it was opened for the first time. They are in the popup's own file.
        var others = summaries.TryAdd(name, words) ? [] : words.Except(summaries[name]);
        var result = $"{string.Join(' ', [" →", name, .. others])}{effects}";
        Game.SendCommand(new PopupBackKeyCommand());
        after = ReadScreen();
        if (Name != screen.Name)
            return result;
        // Check that the popup opens again, and that the screen is the same as before after closing it.
        if (FindAgain(seen, number) is { } again)
            Tap(again);
        result += Name == name ? "" : " (once)";
        Game.SendCommand(new PopupBackKeyCommand());
        return FindDifference(before, after) is var change and not " nothing" ? $"{result}, then{change}" : result;
    }

    /// <summary>
    /// If a tap has chosen one of several options, such as a tab, chooses the previous one again. Returns what is then different than before, or null
    /// if there was no choice.
    /// </summary>
    static string? ChoosePreviousOption(StageObject chosen, SeenScreen before, SeenScreen after)
    {
        var now = after.Parts.ToDictionary(static part => part.Object, static part => part.Words);
        var changed = before.Parts.Where(part => part.IsButton && now.TryGetValue(part.Object, out var words) && words != part.Words).ToArray();
        if (chosen.GetInParents<ScrollAdaptorBase>() != null || Array.Find(changed, part => part.Object == chosen) is not { IsButton: true } option
            || changed.Where(part => part.Object != chosen).OrderBy(part => part.Kind != option.Kind).FirstOrDefault()
                is not { IsButton: true } previous)
            return null;
        Tap(previous.Object);
        return FindDifference(before, ReadScreen());
    }

    /// <summary>Returns the number of lines that have disappeared, followed by the new lines.</summary>
    /// <param name="note">Text to add to the first line.</param>
    static string FindDifference(SeenScreen before, SeenScreen after, string note = "")
    {
        var lost = before.Lines.ToList();
        var added = after.Lines.Where(line => !lost.Remove(line)).Select(static line => $"\n    + {line}").ToArray();
        var moved = before.CountMoved(after);
        return (lost.Count > 0 ? $" −{lost.Count}" : added.Length + moved == 0 ? " nothing" : "") + (moved > 0 ? $" ⇄{moved}" : "")
            + note + string.Join("", added);
    }

    /// <summary>If a tap has added lines, opens the screen again, and describes how many of them are still there.</summary>
    string FindLasting(SeenScreen before, SeenScreen after, Screen screen)
    {
        var known = before.Lines.ToList();
        var added = after.Lines.Where(line => !known.Remove(line)).ToArray();
        if (added.Length == 0)
            return "";
        Open(screen);
        var lasting = ReadScreen().Lines.ToList();
        return added.Count(lasting.Remove) is var count && count == added.Length ? " (lasting)" : count > 0 ? $" ({count} lasting)" : "";
    }

    /// <summary>Opens the dialogue of a visitor, and skips to the player's answers.</summary>
    static void Meet(RandomEventType type)
    {
        var visitor = FindVisit(type)!;
        visitor.IsShowContentEnded = true;
        Game.SendCommand(new DialogueCustomShowCommand(visitor, isNewGuide: false));
    }

    static RandomEventData? FindVisit(RandomEventType type) => Engine.Pages.GetAll<RandomEventCharacterController>()
        .Select(static one => Visits.GetEventByNpcName($"{one.CharacterName}")).FirstOrDefault(visit => visit?.EventType == type);

    static void JoinContestForRooms()
    {
        var contests = Game.GetModel<VoteModel>().GetContests();
        Tap(Engine.Pages.GetAll<ContestItem>()[contests.FindIndex(static contest => contest.ContestsType == 1)].joinBtn!);
    }

    /// <summary>Waits until nothing has changed for a while, because numbers count up, and some things appear one after another.</summary>
    /// <param name="pause">How long nothing must change, in seconds. Messages only last about a second.</param>
    static SeenScreen ReadScreen(double pause = .2)
    {
        var seen = new SeenScreen();
        for (var wait = 0; wait < 20; wait++)
        {
            PageDriver.Wait(pause);
            WaitUntilLoaded();
            var last = seen;
            seen = new();
            if (seen.IsSame(last))
                break;
        }
        return seen;
    }

    static void Tap(StageObject button)
    {
        PageDriver.Tap(ToScreen(button));
        PageDriver.Wait(.5);
        WaitUntilLoaded();
    }

    static void WaitUntilLoaded()
    {
        while (IsBusy)
        {
            PageDriver.Until(static () => !IsBusy);
            PageDriver.Wait(.5);
        }
    }

    static Vector2 ToScreen(StageObject button) => button.GetInParents<Canvas>()?.WorldCamera?.WorldToScreen(button.Position)
        // The position of an object in the game world is often at its lower edge.
        ?? Camera.Main!.WorldToScreen(
            new(button.GetInChildren<SpriteRenderer>()?.WorldBounds.Center ?? new(button.Position.X, button.Position.Y), 0));

    static bool IsUncovered(StageObject button)
    {
        var hits = new List<PointerHit>();
        Pointer.CollectHits(ToScreen(button), hits);
        return hits.Count > 0 && ScreenWatch.FindButton(hits[0].Object) == button;
    }

    void Open(Screen screen)
    {
        page?.Dispose();
        game ??= new();
        (Run.MainUIState.Value, Run.MainLeftTopUIState.Value, Run.HasShowSignReward) = (UIState.MoveIn, UIState.MoveIn, true);
        (Run.LastGameNumber, Game.GetModel<GameModel>().BackMainSceneCount, Game.GetModel<GameModel>().Diamond.Value) =
            (PageNumber.None, 9, hasMoney ? 10000 : 0);
        if (!hasMoney)
            KnownGame.UseUpVideos();
        Game.SendCommand(new SetMatchTaskDataCommand(true, "1"));
        page = new(screen.Start);
        WaitUntilLoaded();
        // In rain, wait until the clouds have gone.
        if (Game.GetSystem<WeatherSystem>().Weather is { Value: not WeatherType.Sunny } weather)
        {
            weather.Value = WeatherType.Sunny;
            PageDriver.Wait(15);
        }
        // A friend's room opens with a description of the task.
        if (Popup != null)
            Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Wait(Popup != null ? 3 : 0);
        screen.Event?.Invoke();
        PageDriver.Wait(.5);
        foreach (var place in screen.Buttons)
            if (FindButton(place) is { } button)
                Tap(button);
        PageDriver.Wait(1);
    }

    void EndGame()
    {
        page?.Dispose();
        game?.Dispose();
        (page, game) = (null, null);
    }
}
