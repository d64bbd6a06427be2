using Casolet.Decor;
using Casolet.DressUp;

namespace Casolet.Catalogue;

/// <summary>The button of a tab. It moves down while the tab is selected.</summary>
public abstract class MainTabButtonController(string iconAtlas) : BaseFirstTabPartItemController
{
    const string BackgroundAtlas = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    protected abstract bool HasNewItems(int tab);

    public override void SetSelectImage()
    {
        var tab = GetItemInfo();
        Show(iconAtlas, tab.selectImageName, BackgroundAtlas, tab.selectBgImageName);
        Place(imageRect, (imageRect?.LocalPosition.Y ?? 0) - moveValue);
        Place(bgImageRect, (bgImageRect?.LocalPosition.Y ?? 0) - moveValue);
    }

    public override void SetNormalImage()
    {
        var tab = GetItemInfo();
        Show(iconAtlas, tab.imageName, BackgroundAtlas, tab.bgImageName);
        Place(imageRect, iconBaseValue);
        Place(bgImageRect, bgBaseValue);
        redTransform?.SetActive(HasNewItems(tab.id));
    }

    static void Place(StageObject? rect, float y) => rect?.LocalPosition = rect.LocalPosition with { Y = y };
}

/// <summary>The button of a sub-tab. Unlike the button of a tab, it doesn't move down while it is selected.</summary>
public abstract class SubTabButtonController(string iconAtlas) : BaseSecondTabPartItemController
{
    protected abstract bool HasNewItems(int tab);

    public override void SetImage() => SetNormalImage();

    public override void SetSelectImage() => Show(iconAtlas, GetItemInfo().selectImageName);

    public override void SetNormalImage()
    {
        Show(iconAtlas, GetItemInfo().imageName);
        redTransform?.SetActive(HasNewItems(GetItemInfoAssId()));
    }
}

public sealed class DecorFirstTabPartItemController() : MainTabButtonController(Icons)
{
    internal const string Icons = "Atlas/Casolet/UI/House_Common_UI.dyn";

    protected override bool HasNewItems(int tab) => this.SendQuery(new DecorTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }
}

public sealed class DecorSecondTabPartItemController() : SubTabButtonController(DecorFirstTabPartItemController.Icons)
{
    protected override bool HasNewItems(int tab) => this.SendQuery(new DecorTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }
}

public sealed class DressUpFirstTabPartItemController() : MainTabButtonController(Icons)
{
    internal const string Icons = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    protected override bool HasNewItems(int tab) => this.SendQuery(new DressUpTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
    }
}

public sealed class DressUpSecondTabPartItemController() : SubTabButtonController(DressUpFirstTabPartItemController.Icons)
{
    protected override bool HasNewItems(int tab) => this.SendQuery(new DressUpTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
    }
}
