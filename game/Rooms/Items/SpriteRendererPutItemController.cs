namespace Casolet.Rooms;

/// <summary>The visuals of furniture, carpets and wall items: an image for each rotation, and lights, music or animations to switch on.</summary>
public sealed class SpriteRendererPutItemController : BasePutItemController
{
    const float NarrowItemMaxWidth = 3, SeatHintTintStrength = .6f;

    // The color that makes items paler while another item or room is selected.
    static readonly Color dimColor = new(.98f, .95f, .91f, .6f);

    // The items that play music. Items of the same kind share a sound, which stops when the last of them is switched off.
    static readonly HashSet<SpriteRendererPutItemController> band = [];

    public ItemShadow shadow = null!;

    ParticleEffectsAlphaHelper? effect;
    SkeletonAnimationHelper? animation;
    WindowView? view;
    float dimStrength;
    bool isSwitchedOn;

    /// <summary>Whether the item already belonged to the friend whose room the player is furnishing. Such items can't be deleted.</summary>
    public bool cannotDelete { get; set; }

    bool IsAlwaysOn => GetAnimationType() is AnimationType.NormalLight or AnimationType.NormalBoneweaveAnim or AnimationType.NormalEffect;
    bool IsOn => isSwitchedOn || IsAlwaysOn;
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
        animation = AddPart<SkeletonAnimationHelper>(
            asset.boneweaveAnimPath, "家具的boneweave预制体没有挂上helper脚本", spriteRenderer.Object);
        effect = AddPart<ParticleEffectsAlphaHelper>(asset.effectPath, "家具的特效预制体没有挂上helper脚本", scaleRoot);
        if (item.CanPutNpc && item.CurrentRotationData.boneweavePoints.Count == 0)
            this.LogWarning("配置了能放置NPC,但是没有设置NPC的点位");
        if (isSwitchedOn && asset.soundType == PlaySoundType.BGM)
            Sound();
        effect?.Object.LocalScale = new Vector3(asset.effectSize);
        effect?.SkipAhead();
    }

    /// <summary>Switches the item on or off, after the player has tapped it.</summary>
    public override void ShowNextState()
    {
        isSwitchedOn = !isSwitchedOn;
        RefreshSwitchState();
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
        Dim(0);
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = page.IsForDecorating || GetAnimationType() != AnimationType.None;
    }

    public override void OnSelect()
    {
        Dim(0);
        Buttons.Show(canDelete: !(cannotDelete && page.IsForMatchTask), canRotate: !IsOnWall);
        RefreshFunBtnPos();
        polygonCollider2D.IsEnabled = true;
    }

    public override void OnSelectOtherPutItem()
    {
        Dim(dimColor.A);
        base.OnSelectOtherPutItem();
    }

    // Colors the item while a character is dragged over it: green if the character can sit or lie there, otherwise red.
    public override void CanInteractionHint(bool isCanInteraction)
    {
        spriteRenderer.MixColor = (isCanInteraction ? GameConst.InteractionGreen : GameConst.InteractionRed).WithAlpha(SeatHintTintStrength);
        animation?.SetMixColor(spriteRenderer.MixColor);
    }

    public override void RemoveInteractionHint() => Dim(dimStrength);

    public override void RefreshFunBtnPos()
    {
        if (buttons is not { Object.IsActive: true })
            return;
        var (left, right) = (worldLeftTop, worldRightTop);
        var y = worldTop.Y + (left.Y - worldLeftBottom.Y < 3.1f ? .34f : 0);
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
        polygonCollider2D.Points = asset.GetOutline(degree);
        animation?.Show(turn.boneweaveDataPath, IsOn);
        animation?.SetMixColor(spriteRenderer.MixColor);
        effect?.Object.LocalPosition = new Vector3(turn.effectPosition ?? default, 0);
        RefreshSwitchState();
    }

    internal override void SetDepth(float depth)
    {
        base.SetDepth(depth);
        // Draw the shadow behind everything else on the surface below the item.
        shadow.Object.LocalPosition = new Vector3(0, 0, Parent == null ? .01f : -.05f - depth);
    }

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

    void RefreshSwitchState()
    {
        var turn = currentDegreeData;
        var isLit = IsOn && HasLight && (!Item.ShowsBack || IsAlwaysOn);
        spriteRenderer.Sprite = isLit && turn.lightSprite != null ? turn.lightSprite : turn.normalSprite;
        SwitchAllLight(isLit);
        if (!HasLight && turn.lightSprite != null)
            ShowView(turn);
        effect?.SetActive(IsOn && HasEffect && turn.effectPosition != null);
        if (IsOn)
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

    void Dim(float strength)
    {
        dimStrength = strength;
        // The lights, effects and animations of a dimmed item are half transparent.
        var alpha = 1 - strength / dimColor.A / 2;
        spriteRenderer.MixColor = dimColor.WithAlpha(strength);
        shadow.Color = Color.White.WithAlpha(1 - strength);
        SetGlowOpacity(IsInOtherRoom ? alpha / 2 : alpha);
        effect?.SetAlphaValue(alpha);
        animation?.SetMixColor(spriteRenderer.MixColor);
    }

    T? AddPart<T>(string template, string errorMessage, StageObject parent) where T : Component
    {
        if (template.Length == 0)
            return null;
        var part = ResourceUtil.InstantiateDump(template, parent)?.Get<T>();
        if (part == null)
            this.LogError(errorMessage);
        return part;
    }

    protected override void Destroyed()
    {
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
