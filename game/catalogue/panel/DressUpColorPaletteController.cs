using System.Collections;
using System.Numerics;
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>The colours that the worn piece of the current tab can have. The first time they appear one after the other.</summary>
public sealed class DressUpColorPaletteController : BaseStagehandBehaviourController
{
    public StageObject? colorTransform;
    public Blueprint? colorItem;

    /// <summary>From colour to colour, where there is room for that.</summary>
    public float widestStep = 100;

    // It only grows.
    readonly List<DressUpColorItemController> itemControllers = [];
    bool showAnim;
    Routine? animateStepwork;

    protected override void Enabled() => this.RegisterEvent<ShowColorPaletteInfo>(ShowColorPalette).EndWhenDisabled(this);

    protected override void Disabled() => animateStepwork?.Stop();

    void ShowColorPalette(ShowColorPaletteInfo info)
    {
        if (colorItem == null)
            return;
        animateStepwork?.Stop();
        if (info.colors is not { Count: > 0 } colors)
        {
            itemControllers.ForEach(static item => item.Object.SetActive(false));
            return;
        }
        while (itemControllers.Count < colors.Count && colorItem.Instantiate(colorTransform).Get<DressUpColorItemController>() is { } made)
            itemControllers.Add(made);
        var step = Math.Min(widestStep, (colorTransform?.Size.X ?? 0) / colors.Count);
        foreach (var (place, item) in itemControllers.Index())
        {
            // They lie close together, so that no tap falls between them.
            item.Object.Size = item.Object.Size with { X = step };
            item.Object.AnchoredPosition = new Vector2((place + .5f - colors.Count / 2f) * step, 0);
            item.Object.SetActive(place < colors.Count);
            if (place >= colors.Count)
                continue;
            item.SetColorIdAndImage(colors[place], info.colorValues);
            item.ChangeShowState(showAnim);
        }
        this.SendEvent(new SelectColorId(info.currentColor));
        if (!showAnim)
            animateStepwork = Run(PlayAnimation(colors.Count));
        showAnim = true;
    }

    IEnumerator PlayAnimation(int count)
    {
        try
        {
            for (var i = count - 1; i >= 0; i--)
            {
                itemControllers[i].ShowAnim();
                yield return null;
                itemControllers[i].ChangeShowState(true);
                yield return null;
            }
        }
        finally
        {
            // Another piece may be chosen meanwhile: its colours are there at once.
            itemControllers.ForEach(static item => item.ChangeShowState(true));
        }
    }
}
