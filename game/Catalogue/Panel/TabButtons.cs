using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>The button of a tab. It moves down while the tab is selected.</summary>
public abstract class SinkingTabController(string icons) : BaseFirstTabPartItemController
{
    const string Backgrounds = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    protected abstract bool HasNews(int tab);

    public override void SetSelectImage()
    {
        var tab = GetItemInfo();
        Show(icons, tab.selectImageName, Backgrounds, tab.selectBgImageName);
        Place(imageRect, (imageRect?.LocalPosition.Y ?? 0) - moveValue);
        Place(bgImageRect, (bgImageRect?.LocalPosition.Y ?? 0) - moveValue);
    }

    public override void SetNormalImage()
    {
        var tab = GetItemInfo();
        Show(icons, tab.imageName, Backgrounds, tab.bgImageName);
        Place(imageRect, iconBaseValue);
        Place(bgImageRect, bgBaseValue);
        redTransform?.SetActive(HasNews(tab.id));
    }

    static void Place(StageObject? rect, float y)
    {
        if (rect != null)
            rect.LocalPosition = rect.LocalPosition with { Y = y };
    }
}

/// <summary>The button of a sub-tab.</summary>
public abstract class FlatTabController(string icons) : BaseSecondTabPartItemController
{
    protected abstract bool HasNews(int tab);

    public override void SetImage() => SetNormalImage();

    public override void SetSelectImage() => Show(icons, GetItemInfo().selectImageName);

    public override void SetNormalImage()
    {
        Show(icons, GetItemInfo().imageName);
        redTransform?.SetActive(HasNews(GetItemInfoAssId()));
    }
}

public sealed class DecorFirstTabPartItemController() : SinkingTabController(Icons)
{
    internal const string Icons = "Atlas/Casolet/UI/House_Common_UI.dyn";

    protected override bool HasNews(int tab) => this.SendQuery(new DecorTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }
}

public sealed class DecorSecondTabPartItemController() : FlatTabController(DecorFirstTabPartItemController.Icons)
{
    protected override bool HasNews(int tab) => this.SendQuery(new DecorTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }
}

public sealed class DressUpFirstTabPartItemController() : SinkingTabController(Icons)
{
    internal const string Icons = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    protected override bool HasNews(int tab) => this.SendQuery(new DressUpTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
    }
}

public sealed class DressUpSecondTabPartItemController() : FlatTabController(DressUpFirstTabPartItemController.Icons)
{
    // Icons of selected tabs are white, to stand out from the button's background. Sub-tabs have no background, so color the icon.
    static readonly Color chosen = new Color32(0xE8, 0x6F, 0x88);

    public override void SetSelectImage()
    {
        base.SetSelectImage();
        image?.Color = chosen;
    }

    public override void SetNormalImage()
    {
        base.SetNormalImage();
        image?.Color = Color.White;
    }

    protected override bool HasNews(int tab) => this.SendQuery(new DressUpTabRedShowQuery(tab));

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
    }
}
