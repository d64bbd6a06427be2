namespace Casolet.Light;

/// <summary>The light of a lamp, which brightens everything around its object. It isn't drawn by day.</summary>
public sealed class Light2D : UpdatableComponent
{
    const int StepsPerSecond = 8;

    static Sprite? defaultSprite;

    // In seconds. Random, so that neighbouring fires aren't in step.
    readonly double breathStart = EffectRandom.Shared.NextDouble() * 60;

    public Light2DModel? model;

    LightBorder? border;
    Renderer? sortingRenderer;
    bool isActiveSorting;

    /// <summary>All enabled lights.</summary>
    public static List<Light2D> List { get; } = [];

    public LightFreeForm freeForm { get; } = new();

    /// <summary>Whether the light was in the main camera's view when it was last updated.</summary>
    public bool inScreen { get; private set; }

    /// <summary>Area that the light can reach, in world coordinates.</summary>
    public Rect WorldRect
    {
        get
        {
            var (at, size) = (LightingPosition.GetPosition2D(Object.Position), model.Exists() ? model.size : 0);
            return new Rect(at.X - size, at.Y - size, size * 2, size * 2);
        }
    }

    /// <summary>The outline that this light can't cross: the nearest one among the parents of its object. Null if there is none.</summary>
    public LightBorder? Border
    {
        get
        {
            // Return the cached result if its object is still a parent of this one. This is faster than a new search.
            for (var above = border.Exists() ? Object : null; above != null; above = above.Parent)
                if (above == border!.Object)
                    return border;
            return border = Object.GetInParents<LightBorder>();
        }
    }

    /// <summary>The time for lights that change, in seconds. It advances in steps too small to be seen, to save time.</summary>
    internal static double Time => Math.Floor(Clock.Time * StepsPerSecond) / StepsPerSecond;

    /// <summary>
    /// The light's current strength, from 0 to 1. Unlike <see cref="LightFlicker"/>, it doesn't change the model, which other lights share.
    /// </summary>
    internal float Strength
    {
        get
        {
            if (model!.breath == 0)
                return 1;
            var time = Time + breathStart;
            return 1 - model.breath * (float)(.5 + .3 * Math.Sin(time * 1.7) + .2 * Math.Sin(time * 4.1));
        }
    }

    protected override bool IsVisibleOnScreen => Light2DRenderFeature.Instance.IsOn;

    public void BindModel(Light2DModel newModel)
    {
        model = newModel;
        Object.LocalPosition = newModel.localPosition;
        Object.LocalEuler = newModel.localRotation;
    }

    /// <summary>Recalculates the light's shape and color immediately, instead of at the end of the frame.</summary>
    public void ForceUpdate()
    {
        freeForm.update = true;
        UpdateMeshMode(true);
    }

    /// <summary>Sets whether the light takes its sorting layer and order from this renderer.</summary>
    public void ActiveSorting(bool active, Renderer? renderer) => (isActiveSorting, sortingRenderer) = (active, renderer);

    /// <summary>Returns the sprite that gives the light its shape. If none is set, uses a soft round one.</summary>
    public Sprite? GetSprite()
    {
        if (model!.sprite?.Texture.Exists() != true)
            model.sprite = GetDefaultSprite();
        return model.sprite;
    }

    public static Sprite? GetDefaultSprite()
    {
        if (defaultSprite?.Texture.Exists() != true)
            defaultSprite = Resources.Load<Sprite>("Sprites/gfx_light");
        return defaultSprite;
    }

    public bool InCamera(Camera? camera) => camera.Exists() && Overlap(WorldRect, LightingPosition.GetWorldRect(camera));

    public bool InCameras()
    {
        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
            if ((cameras[i].ViewLayers >> Object.ViewLayer & 1) != 0 && InCamera(cameras[i]))
                return true;
        return false;
    }

    protected override void Enabled()
    {
        List.Add(this);
        LightingMeshRenderer.Version++;
        ForceUpdate();
    }

    protected override void Disabled()
    {
        List.Remove(this);
        LightingMeshRenderer.Version++;
        // Hide the light now. Its renderer's next update may come after the next frame is drawn, and that frame's light texture is reused.
        if (LightingMeshRenderer.map.TryGetValue(this, out var drawn) && drawn.meshRenderer.Exists())
            drawn.meshRenderer.IsEnabled = false;
    }

    protected override void Destroyed() => MeshRendererManager.DestroyLight(this);

    protected override void LateUpdate()
    {
        if (!model.Exists() || !Light2DRenderFeature.Instance.IsOn)
            return;
        if (isActiveSorting && sortingRenderer.Exists())
            (model.meshMode.sortingLayer.name, model.meshMode.sortingLayer.Order) = (sortingRenderer.SortingLayer, sortingRenderer.OrderInLayer);
        UpdateMeshMode(false);
    }

    void UpdateMeshMode(bool force)
    {
        if (!model.Exists() || !Light2DRenderFeature.Instance.IsOn)
            return;
        if (model.lightType is LightType.FreeForm or LightType.FreeUVFlow)
        {
            freeForm.Update(model);
            force |= freeForm.UpdateNeeded;
        }
        if (inScreen = IsActiveAndEnabled && Overlap(WorldRect, LightingPosition.MainCameraRect))
            MeshRendererManager.Pull(this)?.UpdateLight(this, model.meshMode, force);
    }

    // Rectangles that only touch don't overlap.
    static bool Overlap(Rect light, Rect view) => light.Right > view.X && light.X < view.Right && light.Top > view.Y && light.Y < view.Top;
}
