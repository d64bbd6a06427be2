/*
 * Changes the scenery, effects and sprites around the dressed-up character in response to events.
 * The controllers for background and surrounding effect only note the requested path in their
 * event handler and do the loading in LateUpdate, where null means that nothing is waiting. The
 * controller for dressing effects plays them directly in the handler, so several events in one
 * frame play several effects. Handlers are registered in Enabled and disposed when the component
 * is disabled. The last two components work without events: one makes a plain sprite on request,
 * the other sets a canvas layer once at the start.
 */
using System.Runtime.InteropServices;
using Casolet.DressUp;
using Casolet.Widgets;

namespace Casolet.App;

// If the background or effect changes several times in one frame, only the last change is shown.

/// <summary>Shows the background image behind the character.</summary>
public sealed class DressUpChangeBgController : BaseStagehandBehaviourController
{
    public SpriteRenderer? spriteRenderer;

    string? wanted;

    /// <summary>
    /// An empty path selects the default background, so removing a background is also a change that
    /// LateUpdate has to carry out.
    /// </summary>
    protected override void Enabled() => this.RegisterEvent<DressUpImageChange>(change =>
        wanted = string.IsNullOrEmpty(change.imagePath) ? DressUpSystem.DefaultBackgroundPath : change.imagePath).DisposeWhenDisabled(this);

    protected override void LateUpdate()
    {
        if (wanted == null)
            return;
        // If the image can't be loaded, the previous sprite stays. The request is dropped either
        // way, so a missing image isn't loaded again in each frame.
        if (spriteRenderer != null && ResourceUtil.LoadAsset<DynamicTexture>(wanted) is { } picture)
            spriteRenderer.Sprite = picture.RectAt(0)?.CreateSprite(picture.texture);
        wanted = null;
    }
}

/// <summary>Plays the particle effect that surrounds the character, if the outfit includes one.</summary>
public sealed class DressUpChangeBgEffectsController : BaseStagehandBehaviourController
{
    public Vector2 bgEffectPos;
    public float scaleValue = 1.7f;

    /// <summary>
    /// Null means no change, while an empty string means that the current effect must be removed.
    /// </summary>
    string? wanted;
    StageObject? effect;

    protected override void Enabled() =>
        this.RegisterEvent<DressUpEffectsChange>(change => wanted = change.effectsPath ?? "").DisposeWhenDisabled(this);

    protected override void LateUpdate()
    {
        // Without a grandparent to hold the effect, the request is kept and tried again in the
        // next frame.
        if (wanted == null || Object.Parent?.Parent is not { } stage)
            return;
        // The old effect goes first, even if the new one then can't be created.
        if (effect.Exists())
            effect.Destroy();
        effect = wanted.Length > 0 ? ParticleUtil.PlayParticle(wanted + ".blueprint", stage) : null;
        wanted = null;
        if (effect == null)
            return;
        effect.LocalPosition = new Vector3(bgEffectPos, 0);
        effect.LocalScale = new Vector3(scaleValue);
        SoundManager.ExecuteEvent("SFX_Common_Particle_DressUp");
    }
}

/// <summary>Plays a short particle effect when an item is put on, or when another character or pet appears.</summary>
public sealed class DressUpEffectOnChangeDressController : BaseStagehandBehaviourController
{
    public Vector2 bigEffectPos;
    public Vector2 topSmallEffectPos;
    public Vector2 bottomSmallEffectPos;
    public Vector2 changePersonEffectPos;
    public Vector2 petEffectPos;

    StageObject? gameViewNode;

    protected override void Enabled()
    {
        this.RegisterEvent<ChangeDressShowBigEffect>(_ => Play("DressUp002", bigEffectPos)).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangeDressShowTopSmallEffect>(_ => Play("DressUp001", topSmallEffectPos)).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangeDressShowBottomSmallEffect>(_ => Play("DressUp001", bottomSmallEffectPos)).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangePersonEffect>(_ => Play("RoleChange", changePersonEffectPos)).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangePetEffect>(_ => Play("PetChange", petEffectPos)).DisposeWhenDisabled(this);
    }

    /// <summary>
    /// Events that arrive before this has run play nothing, because Play needs the node as parent.
    /// </summary>
    protected override void Start() => gameViewNode = Object.Parent?.Parent;

    void Play(string name, Vector2 place)
    {
        if (!gameViewNode.Exists())
            return;
        ParticleUtil.PlayParticle($"Particles/NonUI/DressUp/PersonShow/Gfx_Fashion_{name}.blueprint", gameViewNode, position: new Vector3(place, 0));
        SoundManager.ExecuteEvent("SFX_P004DressUp_Particle");
    }
}

/// <summary>Creates a background of a single color.</summary>
public sealed class DressUpCreateSpriteBg : Component
{
    public int width = 960;
    public int height = 1667;
    public Color32 color = new(10, 154, 56);

    Sprite? bgSprite;

    public void SetBg(SpriteRenderer renderer)
    {
        // The sprite is built once and reused, so later changes to width, height or color have no
        // effect.
        if (bgSprite == null)
        {
            // Four bytes per pixel: 960 × 1667 × 4 = 6,401,280 bytes with the default size.
            var pixels = new byte[width * height * 4];
            // The cast is a view of the same memory, so filling it with colors writes straight
            // into the byte array.
            MemoryMarshal.Cast<byte, Color32>(pixels.AsSpan()).Fill(color);
            bgSprite = new Sprite(new Texture(width, height, pixels) { HasStraightAlpha = true });
        }
        renderer.Sprite = bgSprite;
    }

    /// <summary>
    /// This component made the texture, so it also destroys it. Renderers that still use the sprite
    /// lose their image then.
    /// </summary>
    protected override void Destroyed() => bgSprite?.Texture.Destroy();
}

/// <summary>Moves a tutorial's canvas to the given sorting layer.</summary>
public sealed class DressUpGuidLayoutController : UpdatableComponent
{
    public string shortingLayoutName = "";
    public Canvas? guidLayoutCanvas;

    protected override void Start()
    {
        if (shortingLayoutName.Length > 0)
            guidLayoutCanvas?.SortingLayer = shortingLayoutName;
    }
}
