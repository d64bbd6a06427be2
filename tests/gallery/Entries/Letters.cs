/*
 * Opens a letter and a parcel as stacked panels and closes the last opened one first. The buttons
 * call MailPanelSystem, which builds each panel from a text template instead of a stored asset.
 * SlidingPanel supplies the movement on opening and closing and the fading on pause and resume,
 * while its two subclasses only set the resting height.
 */
using System.Collections;
using Casolet.Base;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates panels that open on top of each other. Only the front panel is active, the others are paused.</summary>
sealed class Letters : WidgetDemo
{
    public override string Subtitle => "AbstractUISystem, AbstractBasePanel";
    protected override string Expect => "Open letters and parcels: only the one in front is awake, and the one below wakes when it has gone";

    protected override void Build(StageObject root, StageObject canvas)
    {
        // The panels need a root object, so this comes before the first one is opened.
        Architecture.Current.GetSystem<MailPanelSystem>().Use(UiBuilder.AddObject(canvas, "desk", 0, 160, 1000, 1100));
        var desk = Architecture.Current.GetSystem<MailPanelSystem>();
        AddButton(canvas, "Letter", "Btn_Common_Mint", -330, Open<LetterPanel>);
        AddButton(canvas, "Parcel", "Btn_Common_Pink", 0, Open<ParcelPanel>);
        // Takes the last panel in the list of opened ones, or passes null when the list is empty.
        AddButton(canvas, "Close", "Btn_Common_Sand", 330, () => desk.ClosePanel(desk.GetAllOpenedPanels().LastOrDefault()));
        Open<LetterPanel>();
        Open<ParcelPanel>();

        // OpenPanel only pauses other panels if the opened panel already exists, so call it twice.
        void Open<T>() where T : SlidingPanel
        {
            desk.OpenPanel<T>();
            desk.OpenPanel<T>();
        }
    }

    static void AddButton(StageObject canvas, string text, string face, float x, Action press)
    {
        var button = Picture(canvas, Common(face), x, -690, 290, 150);
        button.Type = ImageType.Sliced;
        UiBuilder.Text(button.Object, text, 0, 6, 260, 110, 50, "#FFFFFF");
        EventTriggerListener.Get(button.Object).OnClick += (_, _) => press();
    }
}

/// <summary>Opens and closes a letter panel and a parcel panel.</summary>
sealed class MailPanelSystem : AbstractUISystem
{
    /// <summary>
    /// The placeholders stand for the panel's component type, the sprite name and the words. The
    /// CanvasGroup is what Fade changes.
    /// </summary>
    const string Template = """
        panel size=700,520
          + Canvas
          + CanvasGroup
          + {0}
          card size=700,520
            + Image sprite=Atlas/Common/Common.dyn#Img_Common_Card type=Sliced
          sign size=240,240 at=0,60
            + Image sprite=Atlas/Common/Common.dyn#{1} keepsAspect=yes
          words size=600,90 at=0,-150
            + Text value="{2}" size=52 color=#4A2C2A
        """;

    public void Use(StageObject root) => UIRoot = root;

    protected override void SetupEnvironment() { }

    /// <summary>
    /// Registers the finished blueprint text in place of a path, so each panel type needs its entry
    /// here before it can be opened.
    /// </summary>
    protected override void RegisterPanelsLoadPath()
    {
        AddPanelLoadPath<LetterPanel>(string.Format(Template, nameof(LetterPanel), "Icon_Common_Love", "I miss you!"));
        AddPanelLoadPath<ParcelPanel>(string.Format(Template, nameof(ParcelPanel), "Icon_Main_Dress", "Wear it soon"));
    }

    /// <summary>
    /// The path is the blueprint text itself, so it is parsed and no file is read.
    /// </summary>
    protected override Asset? LoadAsset(string path) => Blueprint.Parse("panel", path);
}

/// <summary>A panel that slides in when it opens, and slides out when it closes.</summary>
abstract class SlidingPanel : AbstractBasePanel
{
    /// <summary>
    /// Height at which the panel comes to rest. The values 250 and -120 are 370 apart while a panel
    /// is 520 high, so both stay partly visible.
    /// </summary>
    protected abstract float Y { get; }

    protected override void OnPause() => Fade(.45f);

    protected override void OnResume() => Fade(1);

    protected override void ShowEffectsOnOpen()
    {
        // Starts 300 units below the resting place, so the letter rises from -50 to 250. OutBack
        // overshoots a little before it settles.
        Object.AnchoredPosition = new(0, Y - 300);
        Object.MoveAnchoredTo(new(0, Y), .3).With(Ease.OutBack);
    }

    protected override IEnumerator ShowEffectsOnClose()
    {
        // Yielding the tween lets the caller wait until the panel has slid down. The letter ends
        // at -650.
        yield return Object.MoveAnchoredTo(new(0, Y - 900), .35).With(Ease.InQuad);
    }

    /// <summary>
    /// Does nothing on a panel without a CanvasGroup.
    /// </summary>
    void Fade(float alpha)
    {
        if (Get<CanvasGroup>() is { } group)
            Tween.To(() => group.Alpha, value => group.Alpha = value, alpha, .2).Of(group);
    }
}

sealed class LetterPanel : SlidingPanel
{
    protected override float Y => 250;
}

sealed class ParcelPanel : SlidingPanel
{
    protected override float Y => -120;
}
