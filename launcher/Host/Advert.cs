using Casolet.Base;
using Casolet.Launcher;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>A placeholder for video adverts: a card with a countdown. Players who wait until it ends get the reward, and the advert closes.</summary>
sealed class Advert : UpdatableComponent, IModelAndSystemUser
{
    const string Template = "AOT/Advert.blueprint";
    const string Network = "Casolet";
    const float Length = 5;
    const float Pause = 2;

    // How long the advert tells the player about the reward before it closes automatically.
    const float RewardMessageSeconds = 1.5f;

    // The advert still blocks taps while it fades out, so that a double tap on the close button doesn't reach the page.
    const float FadeOutSeconds = .5f;

    // How far the bunny rises out of the hat during the countdown. At first, only its ears are visible.
    const float BunnyRise = 270;

    [DataInclude] public Text words = null!;
    [DataInclude] public Text seconds = null!;
    [DataInclude] public Image ring = null!;
    [DataInclude] public StageObject bunny = null!;
    [DataInclude] public List<StageObject> sparkles = [];
    [DataInclude] public StageObject done = null!;
    [DataInclude] public StageObject close = null!;

    static Advert? playing;

    bool isRewarded;
    bool isClosed;
    double end;
    double closeTime;
    int shown = -1;

    /// <summary>Whether an advert can be shown. The developer setting "AdvertNotReady" simulates that no advert is loaded.</summary>
    public static bool IsReady => !playing.Exists() && KeyValueSettings.Get("AdvertNotReady", 0) == 0;

    /// <summary>Whether an advert can be shown between two pages. Only true if the developer setting "AdvertsBetweenPages" is 1.</summary>
    public static bool IsInterstitialReady => IsReady && KeyValueSettings.Get("AdvertsBetweenPages", 0) == 1;

    public static void Play(bool isRewarded)
    {
        if (playing.Exists() || LaunchResourceUtil.InstantiateDump(Template, Overlay.Root)?.Get<Advert>() is not { } made)
            return;
        playing = made;
        Clock.Scale = 0;
        made.Object.Fill();
        made.isRewarded = isRewarded;
        made.end = Clock.RealTime + (isRewarded ? Length : Pause);
        new TextFont(made.words).Change(LaunchLocaleSystem.CurrentLanguage);
        made.close.OnPress(made.Close);
        // After the countdown, a tap anywhere closes the advert.
        EventTriggerListener.Get(made.Object).OnClick = (_, e) =>
        {
            if (e.PressTime >= made.end)
                made.Close();
        };
        DesktopPlatformServices.Reply(1, Network, isRewarded
            ? VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_START
            : VTNativeAction._ACTION_VOID_CALLBACK_INTERSTITIAL_START);
    }

    protected override void Update()
    {
        if (isClosed)
        {
            FadeOut();
            return;
        }
        var left = (float)Math.Max(end - Clock.RealTime, 0);
        ring.FillAmount = left / (isRewarded ? Length : Pause);
        bunny.AnchoredPosition = new(0, -BunnyRise * ring.FillAmount);
        for (var i = 0; i < sparkles.Count; i++)
            sparkles[i].LocalScale = new(MathF.Max(MathF.Sin((float)Clock.RealTime * 2 + i * 2), 0));
        var whole = (int)MathF.Ceiling(left);
        if (left == 0 && (!isRewarded || Clock.RealTime >= end + RewardMessageSeconds || Input.WasKeyPressed(Key.Escape)))
            Close();
        if (whole == shown)
            return;
        shown = whole;
        var texts = this.GetSystem<LaunchLocaleSystem>();
        seconds.Value = whole == 0 ? "" : $"{whole}";
        done.SetActive(isRewarded && whole == 0);
        words.Value = !isRewarded ? texts.GetLocaleContent("Advert_Pause")
            : string.Format(texts.GetLocaleContent(whole == 0 ? "Advert_Done" : "Advert_Reward"), whole);
    }

    // A player who closes the game after watching the whole advert still gets the reward for it.
    protected override void OnApplicationQuit()
    {
        if (!isRewarded || isClosed || Clock.RealTime < end)
            return;
        isClosed = true;
        DesktopPlatformServices.ReplyNow(1, Network, VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD);
        DesktopPlatformServices.ReplyNow(1, Network, VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP);
    }

    void Close()
    {
        if (isClosed)
            return;
        isClosed = true;
        closeTime = Clock.RealTime;
        if (!isRewarded)
            DesktopPlatformServices.Reply(1, Network, VTNativeAction._ACTION_VOID_CALLBACK_INTERSTITIAL_STOP);
        else
        {
            if (Clock.RealTime >= end)
                DesktopPlatformServices.Reply(1, Network, VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD);
            DesktopPlatformServices.Reply(1, Network, VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP);
        }
        playing = null;
        Clock.Scale = 1;
    }

    void FadeOut()
    {
        var alpha = 1 - (float)(Clock.RealTime - closeTime) / FadeOutSeconds;
        if (alpha <= 0)
            Object.Destroy();
        else
            Object.GetOrAdd<CanvasGroup>().Alpha = alpha;
    }
}
