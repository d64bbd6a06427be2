using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Tells the diamond store to update its counter.</summary>
public readonly record struct RefreshCoinNumEvent;

/// <summary>Animates diamonds and other rewards that fly across the screen.</summary>
public sealed class CoinCollectAnimator : BaseStagehandBehaviourController
{
    /// <summary>Template for the flying copies of the reward's icon. It must have a child named "icon".</summary>
    public Blueprint? _fragmentBlueprint;
    public int _fragmentMinCount = 5;
    public int _fragmentMaxCount = 8;

    /// <summary>How far the reward's icons scatter before they fly to the counter, in canvas units.</summary>
    public float _scatterRadius = 300;
    public float _scatterDuration = .4f;
    public Ease _scatterEase = Ease.OutQuad;
    public float _collectDelay = .1f;

    /// <summary>Flight time of the reward icon with the longest path, in seconds.</summary>
    public float _collectDuration = .3f;
    public Ease _collectEase = Ease.InQuad;
    public Ease _scaleUpEase = Ease.OutBack;
    public Ease _scaleDownEase = Ease.InQuad;
    public Vector2 _scatterScaleRange = new(1.2f, 1.5f);

    public static Vector2 ConvertToCanvasLocalPos(Vector3 worldPos, StageObject canvasRoot)
    {
        var local = canvasRoot.ToLocal(worldPos);
        return new(local.X, local.Y);
    }

    public void PlayAnimation(CoinCollectAnimatorData animatorData)
    {
        if (_fragmentBlueprint == null || animatorData.SourceIcon is not { } source)
            return;
        var canvasRoot = Object.GetInParents<Canvas>()!.Object;
        if (animatorData.ItemType == "Experience")
        {
            var (level, experience) = this.GetSystem<UpgradeSystem>().GetOriginalLevelAndExp(animatorData.AddExpNum);
            ShowExperience(animatorData, level, experience);
        }
        else if (animatorData.CurrencyText is { } text)
            text.Value = $"{animatorData.FromNum}";

        var from = ConvertToCanvasLocalPos(source.Position, canvasRoot);
        var fragments = new List<StageObject>();
        for (var i = Random.Shared.Next(_fragmentMinCount, _fragmentMaxCount + 1); i > 0; i--)
            fragments.Add(Scatter(_fragmentBlueprint.Instantiate(Object), animatorData.ItemType, from));
        TweenkitUtil.DelayCall(_scatterDuration + _collectDelay, () =>
        {
            if (Object.Exists())
                CollectFragments(animatorData, fragments, canvasRoot);
        }).InRealTime();
    }

    StageObject Scatter(StageObject fragment, string itemType, Vector2 from)
    {
        fragment.AnchoredPosition = from;
        var picture = this.SendQuery(new GameItemIconQuery(itemType));
        var icon = fragment.FindStageObject("icon");
        icon.LoadDynamicTexture(picture.imagePath, picture.imageName, autoSetNativeSize: true);
        if (icon != null)
            fragment.Size = icon.Size;
        ParticleUtil.PlayParticle(
            "Particles/UI/Common/Gfx_Common_FlyIcon.blueprint", fragment, scale: 10, sortingLayerName: "PopupUI", sortingOrder: 2);
        fragment.LocalScale = Vector3.Zero;
        var size = _scatterScaleRange.X + (_scatterScaleRange.Y - _scatterScaleRange.X) * Random.Shared.NextSingle();
        fragment.ScaleTo(size, _scatterDuration).With(_scaleUpEase);
        fragment.MoveAnchoredTo(from + GetRandomPointInCircle() * _scatterRadius, _scatterDuration).With(_scatterEase);
        return fragment;
    }

    void CollectFragments(CoinCollectAnimatorData animatorData, List<StageObject> fragments, StageObject canvasRoot)
    {
        if (animatorData.TargetIcon is not { } target)
            return;
        var there = ConvertToCanvasLocalPos(target.Position, canvasRoot);
        var farthest = fragments.Max(fragment => Vector2.Distance(fragment.AnchoredPosition, there));
        var arrived = 0;
        foreach (var fragment in fragments)
        {
            var time = farthest > 0 ? Vector2.Distance(fragment.AnchoredPosition, there) / farthest * _collectDuration : 0;
            new Sequence()
                .Append(fragment.MoveAnchoredTo(there, time).With(_collectEase))
                .Join(fragment.ScaleTo(target.LocalScale * (target.Size.X / fragment.Size.X), .8 * time).With(_scaleDownEase))
                .OnComplete(() =>
                {
                    fragment.Destroy();
                    arrived++;
                    if (arrived == fragments.Count)
                        PlayTargetIconEffect(target, animatorData.EndCallFun);
                    if (arrived == 1)
                        OnIconsArrived(animatorData);
                });
        }
    }

    void OnIconsArrived(CoinCollectAnimatorData animatorData)
    {
        if (animatorData.ItemType == "Experience")
        {
            SoundManager.ExecuteEvent("SFX_Common_UI_GetExp");
            PlayExpAnimation(animatorData);
            return;
        }
        if (animatorData.ItemType == "Diamond")
            SoundManager.ExecuteEvent("SFX_Common_UI_GetCoin");
        PlayCountAnimation(animatorData);
    }

    void PlayTargetIconEffect(StageObject targetIcon, Action? callFun)
    {
        new Sequence()
            .Append(targetIcon.ScaleTo(1.2f, .24).With(Ease.OutBack))
            .Append(targetIcon.ScaleTo(1, .16).With(Ease.InOutSine))
            .OnComplete(() => callFun?.Invoke());
        this.SendEvent<RefreshCoinNumEvent>();
    }

    void PlayCountAnimation(CoinCollectAnimatorData animatorData)
    {
        if (animatorData.CurrencyText is not { } text)
            return;
        Motions.KillAllOf(text);
        Count(animatorData.FromNum, animatorData.ToNum, _collectDuration, number => text.Value = $"{number}").Of(text);
    }

    /// <summary>
    /// Animates the experience bar. After a new level, the bar fills up and starts again at 0. This happens only once, even for several new levels.
    /// </summary>
    void PlayExpAnimation(CoinCollectAnimatorData animatorData)
    {
        var levels = this.GetSystem<UpgradeSystem>();
        var (level, from) = levels.GetOriginalLevelAndExp(animatorData.AddExpNum);
        var (newLevel, to) = (this.GetModel<GameModel>().Level.Value, this.GetModel<GameModel>().Experience.Value);
        if (level >= newLevel)
        {
            Count(from, to, _collectDuration, number => ShowExperience(animatorData, level, number));
            return;
        }
        var full = levels.GetUpgradeConfigTemplate(level).Experience;
        if (levels.IsMaxLevel())
        {
            Count(from, full, _collectDuration, number => ShowExperience(animatorData, level, number))
                .OnComplete(() => animatorData.CurrencyText?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent("Level_Up001"));
            return;
        }
        new Sequence()
            .Append(Count(from, full, _collectDuration / 2, number => ShowExperience(animatorData, level, number)))
            .Append(Count(0, to, _collectDuration / 2, number => ShowExperience(animatorData, newLevel, number)));
    }

    void ShowExperience(CoinCollectAnimatorData animatorData, int level, int experience)
    {
        var texts = this.GetSystem<LocaleSystem>();
        var whole = this.GetSystem<UpgradeSystem>().GetUpgradeConfigTemplate(level).Experience;
        animatorData.CurrencyText?.Value = $"{texts.GetLocaleContent("Common_Exp001")}{experience}/{whole}";
        animatorData.LevelText?.Value = texts.FormatLevel(level);
        animatorData.ExpProgressImage?.FillAmount = whole > 0 ? (float)experience / whole : 0;
    }

    static Tween<int> Count(int from, int to, float seconds, Action<int> show) => Tween.To(() => from, show, to, seconds).With(Ease.OutQuad);

    static Vector2 GetRandomPointInCircle()
    {
        var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Random.Shared.NextSingle());
    }
}
