using Casolet.DressUp;
using Casolet.Tabs;
using Casolet.Wearers;

namespace Casolet.Catalogue;

/// <summary>A button that changes the color of the selected piece of clothing.</summary>
public sealed class DressUpColorItemController : BaseStagehandBehaviourController
{
    public string colorId = "";
    public Image? colorImage;
    public Image? colorSelectImage;
    public StageObject? guideTransform;
    public ItemShowAnimController? ItemShowAnimController;
    public CanvasGroup? canvasGroup;
    public StageObject? clickItemsObj;
    public StageObject? swatch;

    // Width of a color swatch, including the ring that marks the selected color.
    const float SwatchWidth = 78;

    // Generated image for a swatch with several colors. Null for a single color.
    Sprite? newSprite;

    protected override void Enabled()
    {
        this.RegisterEvent<SelectColorId>(selected => ShouSelectColor(selected.colorId)).DisposeWhenDisabled(this);
        clickItemsObj?.OnUpOnceClick((_, _) =>
        {
            this.SendEvent(new CheckColorClickGuideEvent());
            this.SendEvent(new ColorChange(colorId));
        });
    }

    protected override void Destroyed() => newSprite?.Texture.Destroy();

    /// <summary>Sets the position and width of the button. If the button is narrow, its color swatch is drawn smaller.</summary>
    public void SetPositionAndWidth(float centerX, float width)
    {
        Object.Size = Object.Size with { X = width };
        Object.AnchoredPosition = new(centerX, 0);
        swatch?.LocalScale = new(Math.Min(1, width / SwatchWidth));
    }

    /// <param name="strength">Opacity of the color on this button, from 0 to 1. If 0, the color's own opacity is used.</param>
    public void SetColorIdAndImage(string color, float strength)
    {
        colorId = color;
        if (color.Length > GameConst.HexCount)
        {
            ShowColors(DressUpNpcController.GetListColors(color));
            return;
        }
        var shown = DressUpNpcController.GetColor(color);
        ShowColors([], shown with { A = strength > .99f ? .75f : strength > 0 ? strength : shown.A });
    }

    public void SetColorsIdAndImage() => ShowColors([new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)]);

    public void ShouSelectColor(string? color) => colorSelectImage?.Object.SetActive(color == colorId);

    public bool GetIsSelectState() => colorSelectImage?.Object.IsActive == true;

    public void ChangeShowState(bool isShown) => canvasGroup?.CanvasGroupSetVisibility(isShown);

    public void ShowAnim() => ItemShowAnimController?.PlayConcurrent(static () => { });

    /// <summary>Draws the swatch with several colors side by side, or with <paramref name="single"/> if the list is empty.</summary>
    void ShowColors(IReadOnlyList<Color> colors, Color? single = null)
    {
        if (colorImage == null)
            return;
        newSprite?.Texture.Destroy();
        newSprite = colors.Count > 0 ? new Sprite(GraphicUtil.ColorArrayMap(colors)) : null;
        (colorImage.Sprite, colorImage.Color) = (newSprite, single ?? Color.White);
    }
}
