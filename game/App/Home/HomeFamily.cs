using Casolet.Characters;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

/// <summary>Shows the player's character and its partner in the selected room of the main page.</summary>
public sealed class HomeFamily : BaseStagehandBehaviourController
{
    static readonly GameCharacterName[] people = [GameCharacterName.Main, GameCharacterName.Follower];

    Routine? following;

    DecorSystem Decor => this.GetSystem<DecorSystem>();

    public void Begin()
    {
        CreateCharacters(isGuide: !this.GetSystem<GuideSystem>().IsFinishedMainSceneToCasoletGuide());
        this.RegisterEvent<BeforeChangeRoomEvent>(_ => Decor.RemoveCharacters(people)).DisposeWith(this);
        this.RegisterEvent<ChangeRoomEvent>(_ =>
        {
            following?.Stop();
            following = Run(Follow());
        }).DisposeWith(this);
        this.RegisterEvent<CharacterChangeStateEvent>(e =>
            this.SendCommand(new CharacterRandomStateOnGroundCommand(e.CharacterFsmType, e.CharacterName))).DisposeWith(this);
        // Save the room when the player has moved a pet. The positions of the other characters aren't saved.
        this.RegisterEvent<RoomItemChangedEvent>(fact =>
        {
            if (fact is { Item.IsPet: true, ChangeType: ItemChangeType.Moved, Cause: ItemChangeCause.Furnishing })
                this.GetModel<DecorModel>().Save([fact.Item.Room.RoomKey]);
        }).DisposeWith(this);
    }

    void CreateCharacters(bool isGuide)
    {
        foreach (var person in people)
            this.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide));
    }

    IEnumerator Follow()
    {
        yield return null;
        yield return null;
        CreateCharacters(isGuide: false);
    }
}
