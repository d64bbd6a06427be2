using Casolet.Characters;
using Casolet.Config;
using Casolet.Game.Tests.Config;
using Casolet.Game.Tests.Content;
using Casolet.Ui;

namespace Casolet.Game.Tests.Characters;

public sealed class DialogueTests : IClassFixture<GameFixture>, IDisposable
{
    readonly List<string> events = [];
    readonly IDisposable lines, ends;
    readonly DialogueSystem talks = Architecture.Current.GetSystem<DialogueSystem>();

    public DialogueTests()
    {
        lines = Architecture.Current.RegisterEvent<DialogueContentChangeEvent>(e => events.Add(e.CurrentDialogueNode switch
        {
            ContentDialogueNode line => $"{line.PositionType}: {line.Content}",
            ButtonDialogueNode answer => answer.Content,
            _ => "?",
        }));
        ends = Architecture.Current.RegisterEvent<DialogueContentEndEvent>(e =>
            events.Add((e.CurrentDialogueEvent as RandomEventDialogueNode)?.SelectedTask ?? "end"));
    }

    public void Dispose()
    {
        lines.Dispose();
        ends.Dispose();
    }

    [Fact]
    public void Dialogue_alternates_speakers_and_the_chosen_answer_leads_to_the_gift()
    {
        Assert.True(talks.Initialize("Theo_Story", isImmediatelyShow: false, currentIndex: 1));
        talks.Start();
        for (var step = 0; step < 4; step++)
            talks.Next();
        talks.Next();
        talks.SetBranchNodeSelectedIndex(1);
        for (var step = 0; step < 5; step++)
            talks.Next();
        Assert.Equal(
            ["Right: Talk_Theo_Story_1", "Left: Talk_Theo_Story_2", "Right: Talk_Theo_Story_3", "Left: Talk_Theo_Story_4", "?", "?",
            "Talk_Theo_Story_B", "Right: Talk_Theo_Story_5", "random_event_gift"], events);
    }

    [Fact]
    public void Dialogue_that_was_seen_before_shows_its_last_line_immediately()
    {
        var page = new StageObject("PopupUI").EnsureRect();
        talks.Initialize("Theo_Hello", isImmediatelyShow: true, currentIndex: 1);
        var window = PopupFactory.Create<PopupDialogue>();
        window.Show("");
        Stage.Step(.02);
        var line = window.mDialogueText.Value;
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        Assert.Equal(Architecture.Current.GetSystem<LocaleSystem>().GetLocaleContent("Talk_Theo_Hello_2"), line);
    }

    [Fact]
    public void Dialogue_continues_when_an_event_handler_calls_Next()
    {
        using var eager = Architecture.Current.RegisterEvent<DialogueContentChangeEvent>(_ => talks.Next());
        talks.Initialize("Theo_Hello", isImmediatelyShow: false, currentIndex: 1);
        talks.Start();
        Assert.Equal(["Right: Talk_Theo_Hello_1", "Left: Talk_Theo_Hello_2", "end"], events);
    }

    [Fact]
    public void Every_branch_of_every_dialogue_leads_to_an_end()
    {
        using var log = new LogWatch();
        foreach (var group in DialogueGroupsConfigTemplateByte.Instance!.Lis())
            foreach (var end in Ends(new DialogueData(group, isImmediatelyShow: false).RootNode))
                Assert.Equal(group.key.Contains("_Story"), end is RandomEventDialogueNode { SelectedTask: "random_event_gift" });
        Assert.Empty(log.Lines);
    }

    static IEnumerable<BaseDialogueNode> Ends(BaseDialogueNode node) => node switch
    {
        RandomEventDialogueNode or EndDialogueNode => [node],
        BranchDialogNode branch => branch.Nodes.SelectMany(Ends),
        _ => Ends(node.Next!),
    };
}
