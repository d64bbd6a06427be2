using Casolet.DressUp;
using Casolet.Progression;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The palette with the available colors of the worn item. The first time it is shown, the colors appear one after another.</summary>
public sealed class DressUpColorPaletteController : BaseStagehandBehaviourController
{
    public StageObject? colorTransform;
    public Blueprint? colorItem;

    /// <summary>Maximum distance between the centers of two color buttons, in canvas units.</summary>
    public float maxSpacing = 100;

    /// <summary>Seconds until the tutorial's hand points at a color.</summary>
    public float guideDelayTime;

    // One button for each color. Surplus buttons are hidden and reused later.
    readonly List<DressUpColorItemController> itemControllers = [];
    bool showAnim;
    Routine? animateStepwork;
    bool colorGuideFinished, currentCanShowGuide;
    Sequence? guideSequence;
    StageObject? dressUpFinger;

    protected override void Enabled()
    {
        this.RegisterEvent<ShowColorPaletteInfo>(ShowColorPalette).DisposeWhenDisabled(this);
        this.RegisterEvent<CheckColorClickGuideEvent>(e => CheckShowChangeColorGuide(e.colorItemsCount)).DisposeWhenDisabled(this);
        colorGuideFinished = this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.DressUpChangeColor);
    }

    protected override void Disabled() => animateStepwork?.Stop();

    void ShowColorPalette(ShowColorPaletteInfo info)
    {
        if (colorItem == null)
            return;
        animateStepwork?.Stop();
        currentCanShowGuide = info.colors is { Count: > 0 };
        if (info.colors is not { Count: > 0 } colors)
        {
            itemControllers.ForEach(static item => item.Object.SetActive(false));
            return;
        }
        foreach (var (item, color) in Place(colorItem, colors.Count).Zip(colors))
        {
            item.SetColorIdAndImage(color, info.colorValues);
            item.ChangeShowState(showAnim);
        }
        this.SendEvent(new SelectColorId(info.currentColor));
        if (!showAnim)
            animateStepwork = Run(PlayAnimation(colors.Count));
        else
            CheckShowChangeColorGuide(colors.Count);
        showAnim = true;
    }

    /// <summary>Arranges this number of color buttons in a row. Creates missing buttons and hides surplus ones.</summary>
    IEnumerable<DressUpColorItemController> Place(Blueprint template, int count)
    {
        while (itemControllers.Count < count && template.Instantiate(colorTransform).Get<DressUpColorItemController>() is { } made)
            itemControllers.Add(made);
        var step = Math.Min(maxSpacing, (colorTransform?.Size.X ?? 0) / count);
        foreach (var (place, item) in itemControllers.Index())
        {
            item.SetPositionAndWidth((place + .5f - count / 2f) * step, step);
            item.Object.SetActive(place < count);
        }
        return itemControllers.Take(count);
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
            CheckShowChangeColorGuide(count);
        }
        finally
        {
            // If the animation was interrupted, because the player has chosen another item, show all colors immediately.
            itemControllers.ForEach(static item => item.ChangeShowState(true));
        }
    }

    /// <summary>Starts the tutorial about colors, or ends it if it is already running.</summary>
    void CheckShowChangeColorGuide(int count)
    {
        if (colorGuideFinished)
            return;
        guideSequence?.Kill();
        if (!CheckDressUpFinger() && count > 0)
            guideSequence = new Sequence().AppendInterval(guideDelayTime).AppendCallback(ShowFinger).Of(Object);
    }

    bool CheckDressUpFinger()
    {
        if (!dressUpFinger.Exists())
            return false;
        // Set this first, because removing the hand raises an event that calls this method again.
        colorGuideFinished = true;
        dressUpFinger.Destroy();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpChangeColor));
        this.SendEvent<DressUpGuidShow>();
        return true;
    }

    void ShowFinger()
    {
        if (!currentCanShowGuide || DressUpFingersController.CurrentHasFinger)
            return;
        if (itemControllers.FindLast(static item => item.Object.IsActive && !item.GetIsSelectState()) is not { } item)
            return;
        dressUpFinger = DressUpFingersController.CreateGuideHandAt(item.guideTransform,
            "Blueprints/DressUpBlueprints/FingersClickColorBlueprint.blueprint");
        dressUpFinger?.Get<DressUpFingersController>()?.animDone += () => this.SendEvent(new CheckColorClickGuideEvent());
    }
}
