using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class NetworkWaitOverlayTests
{
    // "S" starts a network request, "s" starts one without a waiting icon, "h" ends a request, and "." waits for a second.
    [Theory]
    [InlineData("", false, false)]
    [InlineData("h", false, false)]
    [InlineData("S", true, false)]
    [InlineData("S...", true, true)]
    [InlineData("s...", true, false)]
    [InlineData("SSh...", true, true)]
    [InlineData("SS...hh", false, false)]
    [InlineData("S.h..", false, false)]
    [InlineData("hS", true, false)]
    public void Cover_blocks_input_during_network_requests_and_is_visible_only_after_a_delay(string deeds, bool isCovered, bool isSeen)
    {
        var cover = new StageObject("Cover");
        try
        {
            StageObject[] parts = [new("Mask", cover), new("Waiting", cover), new("Dusk", cover)];
            cover.SetActive(false);
            var view = cover.Add<NetworkCoverMaskView>();
            (view.overMask, view.waitingAni, view.overMaskBg) = (parts[0], parts[1], parts[2]);
            cover.SetActive(true);
            foreach (var deed in deeds)
                switch (deed)
                {
                    case 'S' or 's':
                        Architecture.Current.SendEvent(new ShowCoverMask(deed == 'S'));
                        break;
                    case 'h':
                        Architecture.Current.SendEvent<HideCoverMask>();
                        break;
                    default:
                        for (var i = 0; i < 60; i++)
                            Stage.Step(1 / 60.0);
                        break;
                }
            Assert.Equal([isCovered, isSeen, isSeen], parts.Select(static part => part.IsActive));
        }
        finally
        {
            cover.DestroyNow();
        }
    }
}
