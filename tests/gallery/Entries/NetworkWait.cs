using Casolet.Core;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Gallery.Entries;

/// <summary>
/// The cover that lies over a page while it waits for the network. Two wait here in turns, one for a second, one for five:
/// only the second is seen.
/// </summary>
sealed class NetworkWait : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        root.Add<GameStart>().Ready = () =>
        {
            var canvas = Gallery.Ui.Canvas(root);
            Gallery.Ui.Text(canvas, "The page behind", 0, 400, 800, 100, 60);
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
