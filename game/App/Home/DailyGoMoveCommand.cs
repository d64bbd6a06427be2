/*
 * Maps the type of a daily task to the place where it can be done. Tasks with their own page load
 * it, which replaces the main page, while the others stay here and close the task list by event.
 * The source numbers passed along tell the receiver where the player came from.
 */
using Casolet.Decor;
using Casolet.Progression;

namespace Casolet.App;

/// <summary>Opens the page or popup where the player can do a daily task. For tasks on the main page, it only closes the task list.</summary>
public sealed class DailyGoMoveCommand(TaskType taskType) : Command
{
    protected override void OnExecute()
    {
        switch (taskType)
        {
            case TaskType.PlayerChangeDressUp or TaskType.PetChangeDressUp or TaskType.PartnerChangeDressUp:
                LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: EnterSceneSource.DailyTask);
                break;
            case TaskType.PutDecor:
                LoadingScene.GotoScene(nameof(PageNumber.P003Casolet));
                this.GetSystem<DecorSystem>().BvSource = 2;
                break;
            case TaskType.CompleteOrder:
                this.Report(new TownMapBvEvent(Behavior: TownMapAction.Open, EnterSource: 2));
                this.SendCommand(new EnterTownMapCommand());
                break;
            case TaskType.Competition or TaskType.Vote:
                this.SendCommand(new GoToContestsCommand(enterSource: 2));
                break;
            // The community view opens without a page change here, so the task list has to be
            // closed first.
            case TaskType.LikePost or TaskType.DressUpPost or TaskType.DecorPos or TaskType.PraiseHome:
                this.SendEvent<DailyTaskMainUIClose>();
                CommunityView.Open(source: 4);
                break;
            case TaskType.Picture:
                // Next(2) gives 0 or 1, so both pages are equally likely.
                LoadingScene.GotoScene(Random.Shared.Next(2) == 0 ? nameof(PageNumber.P002DressUp) : nameof(PageNumber.P003Casolet));
                break;
            default:
                this.SendEvent<DailyTaskMainUIClose>();
                break;
        }
    }
}
