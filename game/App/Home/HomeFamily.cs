using System.Collections;
using Casolet.Characters;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

/// <summary>The player's character and the partner on the main page. They move to the selected room.</summary>
public sealed class HomeFamily : BaseStagehandBehaviourController
{
    static readonly GameCharacterName[] people = [GameCharacterName.Main, GameCharacterName.Follower];

    Routine? following;

    DecorSystem Decor => this.GetSystem<DecorSystem>();

    public void Begin()
    {
        Enter(isGuide: !this.GetSystem<GuideSystem>().IsFinishedMainSceneToCasoletGuide());
        this.RegisterEvent<BeforeChangeRoomEvent>(_ => Leave()).EndWith(this);
        this.RegisterEvent<ChangeRoomEvent>(_ =>
        {
            following?.Stop();
            following = Run(Follow());
        }).EndWith(this);
        this.RegisterEvent<CharacterChangeStateEvent>(e =>
            this.SendCommand(new CharacterRandomStateOnGroundCommand(e.CharacterFsmType, e.CharacterName))).EndWith(this);
        // Save the room when the player has moved a pet, because pets stay where they are put.
        this.RegisterEvent<ItemFact>(fact =>
        {
            if (fact is { Item.IsPet: true, Deed: Deed.Moved, Cause: Cause.Furnishing })
                this.GetModel<DecorModel>().Save([fact.Item.Room.RoomKey]);
        }).EndWith(this);
    }

    void Enter(bool isGuide)
    {
        foreach (var person in people)
            this.SendCommand(new CreateSkeletonPutItemCommand(person, isGuide));
    }

    void Leave()
    {
        foreach (var person in people)
            Decor.GetSkeletonItem(person)?.Item.Remove(Cause.Walking);
    }

    IEnumerator Follow()
    {
        yield return null;
        yield return null;
        Enter(isGuide: false);
    }
}
