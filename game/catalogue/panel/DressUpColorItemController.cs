/*
 * Shows one dye as a swatch, sends ColorChange when tapped, and marks itself when a SelectColorId
 * names its own colour. The palette must therefore call SetColorIdAndImage before it sends that
 * event. A swatch of several colours owns a texture made for it, which is destroyed before the
 * next colour is set and when the swatch ends.
 */
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Wearers;

namespace Casolet.Catalogue;

/// <summary>A colour of the palette.</summary>
public sealed class DressUpColorItemController : BaseStagehandBehaviourController
{
    public string colorId = "";
    public Image? colorImage;
    public Image? colorSelectImage;
    public StageObject? guideTransform;
    public ItemShowAnimController? ItemShowAnimController;
    public CanvasGroup? canvasGroup;
    public StageObject? clickItemsObj;

    // Of its last colours, if it had several.
    Sprite? newSprite;

    protected override void Enabled()
    {
        this.RegisterEvent<SelectColorId>(selected => ShouSelectColor(selected.colorId)).EndWhenDisabled(this);
        clickItemsObj?.OnUpOnceClick((_, _) => this.SendEvent(new ColorChange(colorId)));
    }

    protected override void Destroyed() => newSprite?.Texture.Destroy();

    /// <param name="strength">How strongly the piece takes its dye: weak dyes look so here, too.</param>
    public void SetColorIdAndImage(string color, float strength)
    {
        colorId = color;
        if (colorImage == null)
            return;
        newSprite?.Texture.Destroy();
        // A text longer than HexCount holds several colours and gets a picture made from them; a
        // shorter one only tints the image.
        newSprite = color.Length > GameConst.HexCount ? new Sprite(GraphicUtil.ColorArrayMap(DressUpNpcController.GetListColors(color))) : null;
        if (newSprite != null)
            (colorImage.Sprite, colorImage.Color) = (newSprite, Color.White);
        else
        {
            // A strength of 1 gives an alpha of .75, .5 gives .5, and 0 keeps the colour's own
            // alpha.
            var shown = DressUpNpcController.GetColor(color);
            (colorImage.Sprite, colorImage.Color) = (null, shown with { A = strength > .99f ? .75f : strength > 0 ? strength : shown.A });
        }
    }

    public void ShouSelectColor(string? color) => colorSelectImage?.Object.SetActive(color == colorId);

    public void ChangeShowState(bool isShown) => canvasGroup?.CanvasGroupSetVisibility(isShown);

    public void ShowAnim() => ItemShowAnimController?.PlayConcurrent(static () => { });
}
