using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Asks the player to rate the game, and saves that the question was asked.</summary>
public sealed class FirstTimeRatingCommand : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        progress.ShowFirstTimeRating = 1;
        progress.Save();
        var texts = this.GetSystem<LocaleSystem>();
        VTNative.Instance.FirstTimeRating(
            texts.GetLocaleContent("Common_Rate001"), texts.GetLocaleContent("Common_Rate002"), NetworkSettings.Instance.storeUrl);
    }
}
