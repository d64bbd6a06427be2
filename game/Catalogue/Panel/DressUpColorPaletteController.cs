using System.Collections;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The colors that the worn piece of the current tab can have. The first time they appear one after the other.</summary>
public sealed class DressUpColorPaletteController : BaseStagehandBehaviourController
{
    public StageObject? colorTransform;
    public Blueprint? colorItem;

    /// <summary>From color to color, where there is room for that.</summary>
    public float widestStep = 100;

    /// <summary>Seconds until a hand shows a new player what the colors are for.</summary>
    public float guideDelayTime;

    // It only grows.
    readonly List<DressUpColorItemController> itemControllers = [];
    bool showAnim;
    Routine? animateStepwork;
    bool colorGuideFinished, currentCanShowGuide;
    Sequence? guideSequence;
    StageObject? dressUpFinger;

    protected override void Enabled()
    {
        this.RegisterEvent<ShowColorPaletteInfo>(ShowColorPalette).EndWhenDisabled(this);
        this.RegisterEvent<ShowEmptyPalette>(ShowEmpty).EndWhenDisabled(this);
        this.RegisterEvent<CheckColorClickGuideEvent>(e => CheckShowChangeColorGuide(e.colorItemsCount)).EndWhenDisabled(this);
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

    void ShowEmpty(ShowEmptyPalette wanted)
    {
        if (colorItem == null)
            return;
        animateStepwork?.Stop();
        currentCanShowGuide = false;
        foreach (var item in Place(colorItem, wanted.count))
            item.ShowEmpty();
    }

    /// <summary>So many colors in a row; those that are left over are hidden.</summary>
    IEnumerable<DressUpColorItemController> Place(Blueprint template, int count)
    {
        while (itemControllers.Count < count && template.Instantiate(colorTransform).Get<DressUpColorItemController>() is { } made)
            itemControllers.Add(made);
        var step = Math.Min(widestStep, (colorTransform?.Size.X ?? 0) / count);
        foreach (var (place, item) in itemControllers.Index())
        {
            item.SetPlace((place + .5f - count / 2f) * step, step);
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
            // Another piece may be chosen meanwhile: its colors are there at once.
            itemControllers.ForEach(static item => item.ChangeShowState(true));
        }
    }

    /// <summary>Shows the hand a moment after so many colors have appeared. Once a color is tried, or the hand has gone, all is said.</summary>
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
        // Before the hand goes, since that is told as well.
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
        dressUpFinger = DressUpFingersController.PointAt(item.guideTransform, "Blueprints/DressUpBlueprints/FingersClickColorBlueprint.blueprint");
        if (dressUpFinger?.Get<DressUpFingersController>() is { } finger)
            finger.animDone += () => this.SendEvent(new CheckColorClickGuideEvent());
    }
}
