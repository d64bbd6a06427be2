using Casolet.Characters;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.State;

namespace Casolet.Game.Tests.Pages;

public sealed class GardenTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    [Fact]
    public void Visitors_tell_stories_without_offering_gifts_after_the_last_gift_was_claimed()
    {
        var visits = Game.GetSystem<MainRandomEventSystem>();
        var gifts = Game.SendQuery(new MainRandomEventGetItemQuery());
        foreach (var gift in gifts[..^1])
            Game.GetModel<UnlockedItemModel>().UnlockItem("Decor", gift.AssetId);
        Game.GetModel<GameModel>().BackMainSceneCount = 10;
        using var page = new PageDriver(PageNumber.P001Main);
        var storytellers = Engine.Pages.GetAll<RandomEventCharacterController>().Where(static one => one.mBubbleIcon is { IsActive: true }).ToList();
        Assert.True(storytellers.Count > 1);

        visits.CurrentSelectedEvent = visits.GetEventByNpcName($"{storytellers[0].CharacterName}");
        Game.SendEvent(new RandomEventFinishedEvent(""));

        Assert.Empty(Game.SendQuery(new MainRandomEventGetItemQuery()));
        Assert.DoesNotContain(storytellers, static one => one.mBubbleIcon!.IsActive);
        Assert.All(storytellers, one =>
            Assert.Equal(InteractType.DialogueAfterAward, visits.GetInteractType(visits.GetEventByNpcName($"{one.CharacterName}"))));
        Game.SendCommand(new DialogueCustomShowCommand(visits.GetEventByNpcName($"{storytellers[1].CharacterName}")!, isNewGuide: false));
        Assert.Contains("_Story", Assert.IsType<ContentDialogueNode>(Game.GetSystem<DialogueSystem>().mCurrentDialogueData!.RootNode).Content);
        visits.RandomEvent();
        PageDriver.Wait(.5);
        Assert.DoesNotContain(Engine.Pages.GetAll<RandomEventCharacterController>(), static one => one.mBubbleIcon is { IsActive: true });
    }
}
