using System.Collections;
using System.Numerics;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The buttons of the main page. They make room for popups.</summary>
public sealed class MainUIController : AbstractDataStagehandBehaviourController
{
    const double SlideTime = .25;
    const float Away = 400;

    public StageObject? SettingBtn;
    public StageObject? DecorBtn;
    public StageObject? DressUpBtn;
    /// <summary>The player's head. It leads to the wardrobe, too.</summary>
    public StageObject? mAvatarBg;
    /// <summary>Opens the developers' panel. Only their setting shows it.</summary>
    public StageObject? ChestBtn;

    protected override void Created()
    {
        this.RegisterEvent<UIMoveOutPopupShowEvent>(_ => SlideAll(Away)).EndWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => SlideAll(0)).EndWith(this);
    }

    protected override IEnumerator? Start()
    {
        foreach (var button in (StageObject?[])[SettingBtn, DecorBtn, ChestBtn, DressUpBtn, mAvatarBg])
            button?.SaveCurrentLocalPosition();
        SettingBtn?.OnUpOnceClick((_, _) =>
        {
            this.SendEvent<IClBvEvent>(new MainButtonBvEvent { ButtonId = 4 });
            PopupFactory.CreateAndPopup<PopupSetting>();
        });
        DecorBtn?.OnUpOnceClick((_, _) => Decorate());
        DressUpBtn?.OnUpOnceClick((_, _) => DressUp(14, EnterSceneSource.None));
        mAvatarBg?.OnUpOnceClick((_, _) => DressUp(1, EnterSceneSource.MainHead));
        ChestBtn?.OnUpOnceClick(static (_, _) => PopupFactory.CreateAndPopup<CheatUIController>());
        ChestBtn?.SetActive(DeveloperPanel.IsOn);
        return null;
    }

    void Decorate()
    {
        this.SendEvent<IClBvEvent>(new MainButtonBvEvent { ButtonId = 15 });
        LoadingScene.GotoScene(nameof(PageNumber.P003Casolet));
        this.GetSystem<DecorSystem>().BvSource = 1;
    }

    void DressUp(int button, EnterSceneSource source)
    {
        this.SendEvent<IClBvEvent>(new MainButtonBvEvent { ButtonId = button });
        LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: source);
    }

    void SlideAll(float way)
    {
        Slide(mAvatarBg, new(-way, 0, 0));
        Slide(DressUpBtn, new(0, -way, 0));
        Slide(SettingBtn, new(way, 0, 0));
        Slide(ChestBtn, new(-way, 0, 0));
        Slide(DecorBtn, new(0, -way, 0));
    }

    static void Slide(StageObject? button, Vector3 way)
    {
        if (!button.Exists())
            return;
        var id = $"{button.GetHashCode()}[Move]";
        Motions.Kill(id);
        button.MoveLocallyTo(button.GetSavedLocalPosition() + way, SlideTime).With(Ease.OutQuad).Named(id);
    }
}
