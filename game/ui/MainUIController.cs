/*
 * Moves the settings button aside when a popup shows and back when it closes; a click opens the
 * settings popup. Start saves the button's resting place, from which each slide is reckoned.
 */
using System.Collections;
using Casolet.App;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>The buttons of the main page. They make room for popups.</summary>
public sealed class MainUIController : AbstractDataStagehandBehaviourController
{
    const double SlideTime = .25;
    const float Away = 260;

    public StageObject? mSettingBtn;

    protected override void Created()
    {
        this.RegisterEvent<UIMoveOutPopupShowEvent>(_ => Slide(Away)).EndWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => Slide(0)).EndWith(this);
    }

    protected override IEnumerator? Start()
    {
        mSettingBtn?.SaveCurrentLocalPosition();
        mSettingBtn?.OnUpOnceClick(static (_, _) => PopupFactory.CreateAndPopup<PopupSetting>());
        return null;
    }

    void Slide(float way)
    {
        if (!mSettingBtn.Exists())
            return;
        var id = $"{mSettingBtn.GetHashCode()}[slide]";
        Motions.Kill(id);
        // Reckoned from the saved X, not the present one, so repeated events don't add up: 100
        // goes to 360, and back to 100.
        mSettingBtn.MoveLocalXTo(mSettingBtn.GetSavedLocalPosition().X + way, SlideTime).With(Ease.OutQuad).Named(id);
    }
}
