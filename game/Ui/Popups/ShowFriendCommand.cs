using Casolet.State;

namespace Casolet.Ui;

/// <summary>Adds an animated character to a popup: the friend whose room the player is furnishing.</summary>
public sealed class ShowFriendCommand(StageObject? parent, string animation) : Command
{
    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump(
            $"Blueprints/DialogueNpc/{this.GetSystem<GameSystem>().MatchGameCharacterName}.blueprint", parent) is not { } friend)
            return;
        (friend.LocalPosition, friend.LocalScale) = (Vector3.Zero, Vector3.One);
        friend.GetInChildren<SkeletonGraphic>()?.Skeleton?.Animations.Play(animation, loops: true);
    }
}
