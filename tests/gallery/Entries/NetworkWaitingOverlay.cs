using Casolet.Core;
using Casolet.Ui;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates the overlay that blocks a page while the game waits for the network. It appears
/// for 1 s and 5 s in turn, and shows the waiting icon only in the longer case.
/// </summary>
sealed class NetworkWaitingOverlay : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        root.Add<GameStart>().Ready = () =>
        {
            var canvas = Gallery.UiBuilder.Canvas(root);
            Gallery.UiBuilder.Text(canvas, "The page behind", 0, 400, 800, 100, 60);
            NetworkCoverMaskView.Init(canvas);
            Ask(1);
        };

        void Ask(int seconds)
        {
            Architecture.Current.SendEvent(new ShowCoverMask(ShowWaitingIcon: true));
            root.DelayAction(seconds, () =>
            {
                Architecture.Current.SendEvent<HideCoverMask>();
                root.DelayAction(1, () => Ask(6 - seconds));
            });
        }
    }
}
