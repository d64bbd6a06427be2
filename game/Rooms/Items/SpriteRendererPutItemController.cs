using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The visuals of furniture, carpets and wall items: an image for each rotation, and lights, music or animations to switch on.</summary>
public sealed class SpriteRendererPutItemController : BasePutItemController
{
    const float NarrowItemMaxWidth = 3, SeatHintTintStrength = .6f, MisfitTintStrength = .45f;
    const double DimSeconds = .12, MisfitFadeSeconds = .35;

    // The color that makes items paler while another item or room is selected.
    static readonly Color dimColor = new(.98f, .95f, .91f, .6f);

    // The items that play music. Items of the same kind share a sound, which stops when the last of them is switched off.
    static readonly HashSet<SpriteRendererPutItemController> band = [];

    public ItemShadow shadow = null!;

    ParticleEffectsAlphaHelper? effect;
    SkeletonAnimationHelper? animation;
    WindowView? view;
    Motion? dimming, misfitFading;
    float dimStrength, targetDimStrength, misfitStrength;
    bool isSwitchedOn, isMisfit;

    /// <summary>Whether the item already belonged to the friend whose room the player is furnishing. Such items can't be deleted.</summary>
    public bool cannotDelete { get; set; }

    bool IsAlwaysOn => GetAnimationType() is AnimationType.NormalLight or AnimationType.NormalBoneweaveAnim or AnimationType.NormalEffect;
    bool HasLight => GetAnimationType() is AnimationType.ChangeLightImageAndLight or AnimationType.NormalLight
        or AnimationType.ChangeLightImageAndEffectAndLight or AnimationType.LightAndEffect;
    bool HasEffect => GetAnimationType() is not (AnimationType.None or AnimationType.ChangeLightImageAndLight
        or AnimationType.NormalLight or AnimationType.NormalBoneweaveAnim);

    public override void InitItem(PutItem item, Room room)
    {
        base.InitItem(item, room);
        // Music that was left on only plays in the player's own home. In other homes, the player can start it with a tap.
        isSwitchedOn = item.Record.AnimationState == 1
            && (asset.soundType != PlaySoundType.BGM || page is { Tap: ItemTapAction.SwitchState, SavesRooms: true });
        animation = AddPart<SkeletonAnimationHelper>(asset.boneweaveAnimPath, "家具的boneweave预制体没有挂上helper脚本");
        effect = AddPart<ParticleEffectsAlphaHelper>(asset.effectPath, "家具的特效预制体没有挂上helper脚本");
        spriteRenderer.IsEnabled = !animation.Exists();
        if (item.CanPutNpc && item.CurrentRotationData.boneweavePoints.Count == 0)
            this.LogWarning("配置了能放置NPC,但是没有设置NPC的点位");
        if (isSwitchedOn && asset.soundType == PlaySoundType.BGM)
            Sound();
    }

    /// <summary>Switches the item on or off, after the player has tapped it.</summary>
    public override void ShowNextState()
    {
        isSwitchedOn = !isSwitchedOn;
        RefreshSwitchState(isGradual: true);
        if (isSwitchedOn)
            Sound();
        else
            StopSound();
        if (GetAnimationType() != AnimationType.None && !IsAlwaysOn)
            this.SendCommand(new SaveItemAniStateCommand(isSwitchedOn ? 1 : 0, this));
    }

    public override void OnNormal()
    {
        if (IsInOtherRoom)
            return;
        StartDimming(0);
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = page.IsForDecorating || GetAnimationType() != AnimationType.None;
    }

    public override void OnSelect()
    {
        StartDimming(0);
        Buttons.Show(canDelete: !(cannotDelete && page.IsForMatchTask), canRotate: !IsOnWall);
        RefreshFunBtnPos();
        polygonCollider2D.IsEnabled = true;
    }

    public override void OnSelectOtherPutItem()
    {
        StartDimming(dimColor.A);
        base.OnSelectOtherPutItem();
    }

    // Colors the item while a character is dragged over it: green if the character can sit or lie there, otherwise red.
    public override void CanInteractionHint(bool isCanInteraction)
    {
        FinishDimming();
        spriteRenderer.MixColor = (isCanInteraction ? GameConst.InteractionGreen : GameConst.InteractionRed).WithAlpha(SeatHintTintStrength);
    }

    public override void RemoveInteractionHint() => Dim(dimStrength);

    // Colors the item red while it doesn't fit, because a large item hides the red cells below it. After a drop, the color fades while the item
    // returns to its previous place.
    protected override void ShowMisfit(bool isMisfit)
    {
        if (isMisfit == this.isMisfit)
            return;
        this.isMisfit = isMisfit;
        misfitFading?.Kill();
        if (isMisfit)
            Tint(MisfitTintStrength);
        else
            misfitFading = Tween.To(() => misfitStrength, Tint, 0, MisfitFadeSeconds).Of(Object);

        void Tint(float strength)
        {
            misfitStrength = strength;
            Dim(dimStrength);
        }
    }

    public override void RefreshFunBtnPos()
    {
        if (buttons is not { Object.IsActive: true })
            return;
        var (left, right) = (worldLeftTop, worldRightTop);
        // Place the delete and rotate buttons above all items that stand on this one.
        var y = worldTop.Y;
        foreach (var child in children)
            y = Math.Max(y, child.worldTop.Y);
        y += left.Y - worldLeftBottom.Y < 3.1f ? .34f : 0;
        var width = right.X - left.X;
        var middle = (worldTop.X + worldBottom.X) / 2;
        if (width < NarrowItemMaxWidth)
            buttons.Place(new(middle - .6f, y), new(middle + .6f, y), new(middle, y));
        else
            buttons.Place(new(left.X + width / 3, y), new(left.X + width * 2 / 3, y), new(middle, y));
    }

    protected override void OnDegreeChanged()
    {
        var turn = currentDegreeData;
        spriteRenderer.Object.LocalScale = new Vector3(turn.flipX ? -1 : 1, 1, 1);
        shadow.Sprite = turn.shadowSprite;
        SetLiftHeight(0);
        polygonCollider2D.Points = asset.GetOutline(degree);
        RefreshSwitchState();
    }

    internal override void SetDepth(float depth)
    {
        base.SetDepth(depth);
        PlaceShadow();
    }

    protected override void SetLiftHeight(float height)
    {
        base.SetLiftHeight(height);
        PlaceShadow();
    }

    // Places the shadow directly on the surface below the item, behind everything else that stands there.
    void PlaceShadow() =>
        shadow.Object.LocalPosition = new Vector3(0, -LiftHeight, Parent == null ? .01f : -.05f - Object.LocalPosition.Z);

    protected override void RefreshItemOrder()
    {
        base.RefreshItemOrder();
        // An item that floats in front of the room has no shadow.
        shadow.IsEnabled = Parent != null || SortingLayerName != DragLayer;
        shadow.SortingLayer = SortingLayerName;
        shadow.OrderInLayer = Parent != null ? SortingLayer : GetPutItemType() == PutItemType.Carpet ? SortingLayer - 1 : Room.ShadowOrder;
        effect?.SetSorting(SortingLayerName, SortingLayer);
        animation?.SetSorting(SortingLayerName, SortingLayer);
        ChangeLightLayer(SortingLayerName, SortingLayer);
        view?.SortingLayer = SortingLayerName;
        view?.OrderInLayer = SortingLayer;
    }

    void RefreshSwitchState(bool isGradual = false)
    {
        var turn = currentDegreeData;
        var isOn = isSwitchedOn || IsAlwaysOn;
        var isLit = isOn && HasLight && (!Item.ShowsBack || IsAlwaysOn);
        spriteRenderer.Sprite = isLit && turn.lightSprite != null ? turn.lightSprite : turn.normalSprite;
        SwitchAllLight(isLit, isGradual);
        if (!HasLight && turn.lightSprite != null)
            ShowView(turn);
        effect?.SetActive(isOn && HasEffect);
        if (isOn)
            animation?.ContinueAni();
        else
            animation?.PauseAnim();
    }

    void ShowView(DegreeData degreeData)
    {
        if (view == null)
        {
            view = new StageObject(nameof(WindowView), spriteRenderer.Object).Add<WindowView>();
            view.WindowRenderer = spriteRenderer;
        }
        view.Turn = degreeData;
    }

    protected override void Fade(float opacity)
    {
        base.Fade(opacity);
        Dim(dimStrength);
    }

    // Changes the colors gradually. Selecting an item dims all others in the room, and a sudden change would look like a flash.
    void StartDimming(float strength)
    {
        dimming?.Kill();
        targetDimStrength = strength;
        if (dimStrength == strength)
            Dim(strength);
        else
            dimming = Tween.To(() => dimStrength, Dim, strength, DimSeconds).Of(Object);
    }

    /// <summary>Shows the item in its final colors now, for example for a photo.</summary>
    internal void FinishDimming()
    {
        dimming?.Kill();
        misfitFading?.Kill();
        misfitStrength = isMisfit ? MisfitTintStrength : 0;
        Dim(targetDimStrength);
    }

    void Dim(float strength)
    {
        dimStrength = strength;
        // Lights, effects and animations of a dimmed item have half of their opacity.
        var alpha = Opacity * (1 - strength / dimColor.A / 2);
        spriteRenderer.MixColor = misfitStrength > 0 ? GameConst.InteractionRed.WithAlpha(misfitStrength) : dimColor.WithAlpha(dimStrength);
        spriteRenderer.Color = Color.White.WithAlpha(Opacity);
        shadow.Color = Color.White.WithAlpha(spriteRenderer.Color.A * (1 - dimStrength));
        SetGlowOpacity(IsInOtherRoom ? alpha / 2 : alpha);
        effect?.SetAlphaValue(alpha);
        animation?.SetAlphaValue(alpha);
    }

    T? AddPart<T>(string template, string errorMessage) where T : Component
    {
        if (template.Length == 0)
            return null;
        var part = ResourceUtil.InstantiateDump(template, scaleRoot)?.Get<T>();
        if (part == null)
            this.LogError(errorMessage);
        return part;
    }

    protected override void Destroyed()
    {
        dimming?.Kill();
        if (band.Contains(this))
            StopSound();
        base.Destroyed();
    }

    void Sound()
    {
        if (asset.soundType == PlaySoundType.BGM)
            band.Add(this);
        Play(asset.unMuteSoundName);
    }

    void StopSound()
    {
        band.Remove(this);
        if (!band.Any(other => other.asset.muteSoundName == asset.muteSoundName))
            Play(asset.muteSoundName);
    }

    static void Play(SoundName sound)
    {
        if (sound != SoundName.None)
            SoundManager.ExecuteEvent($"{sound}");
    }
}
