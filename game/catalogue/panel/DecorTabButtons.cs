/*
 * Draws furniture tab and sub-tab buttons, chosen or plain, with picture names from each tab's
 * data and atlas paths held here. Drawing a button plain also asks anew whether its red mark
 * shows. A tap runs the base behaviour first and then sends ClearSelectItemCommand.
 */
using Casolet.Decor;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>The button of a furniture tab. It sinks while it is chosen.</summary>
public sealed class DecorFirstTabPartItemController : BaseFirstTabPartItemController
{
    internal const string Icons = "Atlas/Casolet/UI/House_Common_UI.dyn";
    const string Backgrounds = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    public override void SetSelectImage()
    {
        var tab = GetItemInfo();
        Show(Icons, tab.selectImageName, Backgrounds, tab.selectBgImageName);
        // The shift starts from the present height: an icon at 10 with a moveValue of 4 goes to 6.
        // SetNormalImage sets the fixed base heights again, which undoes it.
        Place(imageRect, (imageRect?.LocalPosition.Y ?? 0) - moveValue);
        Place(bgImageRect, (bgImageRect?.LocalPosition.Y ?? 0) - moveValue);
    }

    public override void SetNormalImage()
    {
        var tab = GetItemInfo();
        Show(Icons, tab.imageName, Backgrounds, tab.bgImageName);
        Place(imageRect, iconBaseValue);
        Place(bgImageRect, bgBaseValue);
        redTransform?.SetActive(this.SendQuery(new DecorTabRedShowQuery(tab.id)));
    }

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }

    /// <summary>
    /// Changes Y alone and keeps the other coordinates. The position is copied, altered and
    /// assigned back as a whole; a part that is null is skipped.
    /// </summary>
    static void Place(StageObject? rect, float y)
    {
        if (rect != null)
            rect.LocalPosition = rect.LocalPosition with { Y = y };
    }
}

/// <summary>The button of a furniture sub-tab.</summary>
public sealed class DecorSecondTabPartItemController : BaseSecondTabPartItemController
{
    public override void SetImage() => SetNormalImage();

    public override void SetSelectImage() => Show(DecorFirstTabPartItemController.Icons, GetItemInfo().selectImageName);

    public override void SetNormalImage()
    {
        Show(DecorFirstTabPartItemController.Icons, GetItemInfo().imageName);
        redTransform?.SetActive(this.SendQuery(new DecorTabRedShowQuery(GetItemInfoAssId())));
    }

    public override void ClickEvent()
    {
        base.ClickEvent();
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }
}
