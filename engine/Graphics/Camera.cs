using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>Draws the objects on its view layers. If there are several cameras, each draws over those with a lower depth.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly DrawList list = new();

    readonly List<RenderFeature> features = [];

    // Additional drawing steps for the current frame, such as effects, in the order in which they run.
    readonly List<ICameraPass> passes = [];

    // The frontmost opaque renderer that fills the screen. Nothing behind it is drawn.
    Renderer? frontmostOccluder;
    bool isFullyOccluded;

    float size = 9.6f;
    int depth;
    uint viewLayers = 1;
    StaticObjectCache? staticCache;

    /// <summary>All enabled cameras in drawing order, the one with the lowest depth first.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The camera that draws the game world: the one with the lowest depth that draws view layer 0.</summary>
    public static Camera? Main => all.Find(static camera => (camera.viewLayers & 1) != 0);

    /// <summary>Half the height of the view, in world units.</summary>
    public float Size
    {
        get => size;
        set
        {
            if (!TryChange(ref size, value))
                return;
            Scene.Changed();
            foreach (var canvas in Fits.ToArray())
                canvas.FitToScreen();
        }
    }

    /// <summary>The canvases that are resized with this camera's view.</summary>
    internal List<Canvas> Fits { get; } = [];

    /// <summary>Cameras with a higher depth draw over those with a lower one.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            Scene.Set(ref depth, value);
            Sort();
        }
    }

    /// <summary>Bit mask of the view layers that the camera draws.</summary>
    public uint ViewLayers { get => viewLayers; set => Scene.Set(ref viewLayers, value); }

    /// <summary>Background color of the view. If several cameras draw to the screen, only the color of the first one is used.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The texture that the camera draws into. Null to draw to the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Number of draw orders whose objects share one cached texture. 0 disables the cache.</summary>
    public int OrdersPerCacheTexture
    {
        get;
        set
        {
            Scene.Set(ref field, value);
            staticCache = value > 0 ? new StaticObjectCache(value) : null;
        }
    }

    /// <summary>
    /// View layers that are drawn after all effects and therefore not changed by them, for example signs that stay readable at night.
    /// </summary>
    public uint LayersWithoutEffects { get; set => Scene.Set(ref field, value); }

    public float Aspect => Target.Exists() ? (float)Target.Width / Target.Height : GameScreen.Width / GameScreen.Height;

    /// <summary>The visible part of the world, in world coordinates.</summary>
    public Rect View => GetView(Aspect);

    public Vector3 ScreenToWorld(Vector2 point) => ViewportToWorld(point / GameScreen.Size);

    public Vector2 WorldToScreen(Vector3 point) => WorldToViewport(point) * GameScreen.Size;

    /// <param name="point">Position in the view, from 0 to 1, starting at the lower left corner.</param>
    public Vector3 ViewportToWorld(Vector2 point)
    {
        var view = View;
        return new Vector3(view.Min + point * view.Size, 0);
    }

    public Vector2 WorldToViewport(Vector3 point)
    {
        var view = View;
        return (new Vector2(point.X, point.Y) - view.Min) / view.Size;
    }

    public void AddFeature(RenderFeature feature)
    {
        features.Add(feature);
        Scene.Changed();
    }

    public void RemoveFeature(RenderFeature feature)
    {
        features.Remove(feature);
        Scene.Changed();
    }

    /// <summary>Adds a drawing step to the current frame. Steps run in the order of <see cref="ICameraPass.Event"/>.</summary>
    public void AddPass(ICameraPass pass)
    {
        var place = passes.Count;
        while (place > 0 && passes[place - 1].Event > pass.Event)
            place--;
        passes.Insert(place, pass);
    }

    /// <summary>The part of the world that is being drawn, in world coordinates. Only valid while an <see cref="ICameraPass"/> runs.</summary>
    public Rect DrawnWorldRect { get; private set; }

    /// <summary>Size of the current render target or the screen, in pixels.</summary>
    public (int Width, int Height) PixelSize => RenderTarget.Active is { } target ? (target.Width, target.Height) : GameScreen.PixelSize;

    /// <summary>Draws the camera's view into a texture immediately.</summary>
    public void DrawTo(RenderTarget target, Color? background = null)
    {
        var before = RenderTarget.Active;
        var view = GetView((float)target.Width / target.Height);
        PixelsPerUnit = target.Height / view.Height;
        // A photo can need images at a larger size than the screen. Start to decode all of them before drawing the first one.
        if (target.Height >= GameScreen.PixelSize.Height)
            PrepareView(view, null);
        RenderTarget.Active = target;
        RenderTarget.Clear(background ?? Color.Clear);
        DrawView(view, null);
        RenderTarget.Active = before;
    }

    /// <summary>Draws only the objects whose shader has the given <see cref="Shader.Tag"/>. Called by render passes.</summary>
    /// <param name="area">Part of the world to draw, in world coordinates. Null for the camera's view.</param>
    /// <param name="keepsContent">Whether to draw over the target's content instead of clearing it.</param>
    /// <param name="layers">Bit mask of the view layers to draw.</param>
    public void DrawTagged(
        string tag, RenderTarget target, int pass = 0, Color background = default, Rect? area = null, bool keepsContent = false,
        uint layers = uint.MaxValue)
    {
        var before = RenderTarget.Active;
        RenderTarget.Active = target;
        if (!keepsContent)
            RenderTarget.Clear(background);
        DrawRenderers(area ?? DrawnWorldRect, viewLayers & layers, tag, pass, null);
        RenderTarget.Active = before;
    }

    /// <summary>Draws the objects on the given view layers with one material instead of their own.</summary>
    /// <param name="target">Texture to clear and draw into. Null to draw over what the camera has drawn so far.</param>
    /// <param name="near">Depth at which the second vertex color is black. At <paramref name="far"/>, it is white.</param>
    public void DrawWithMaterial(
        Material material, uint layers, RenderTarget? target = null, float near = 0, float far = 1, Color background = default)
    {
        var before = RenderTarget.Active;
        if (target != null)
        {
            RenderTarget.Active = target;
            RenderTarget.Clear(background);
        }
        list.OverrideMaterial(material, near, far);
        DrawRenderers(DrawnWorldRect, viewLayers & layers, "", 0, null);
        list.OverrideMaterial(null, 0, 1);
        if (target != null)
            RenderTarget.Active = before;
    }

    /// <summary>
    /// Returns the part of the view that contains all objects on the given view layers, in world coordinates. Called by render passes.
    /// </summary>
    public Rect GetLayerBounds(uint layers)
    {
        Rect? bounds = null;
        var renderers = DrawOrder.GetSortedRenderers();
        for (var i = 0; i < renderers.Length; i++)
            if ((viewLayers & layers & 1u << DrawOrder.RendererViewLayers[i]) != 0
                && renderers[i].WorldBounds is var one && one.Overlaps(DrawnWorldRect))
                bounds = bounds?.Union(one) ?? one;
        return bounds is { } all ? Rect.FromCorners(Vector2.Max(all.Min, DrawnWorldRect.Min), Vector2.Min(all.Max, DrawnWorldRect.Max)) : default;
    }

    /// <summary>Draws a texture over everything that the camera has drawn so far. Called by render passes.</summary>
    /// <param name="part">Part of the texture to draw, from 0 to 1. Null for all of it.</param>
    /// <param name="onto">Part of the view to cover, from 0 to 1. Null for all of it.</param>
    public void Cover(Texture picture, Material? material = null, int pass = 0, Rect? part = null, Rect? onto = null) =>
        RenderTarget.Cover(picture, material, pass, part, onto);

    /// <summary>Pixels of the screen or the render target per world unit, in the view that is being drawn.</summary>
    internal static float PixelsPerUnit { get; private set; }

    /// <summary>Whether any camera is currently drawing.</summary>
    internal static bool IsDrawing { get; private set; }

    /// <summary>How many times the screen has been drawn.</summary>
    internal static int ScreenDrawCount { get; private set; }

    protected internal override bool IsVisibleOnScreen => true;

    /// <summary>Draws all cameras to the screen, or into a texture if one is given.</summary>
    internal static void DrawScreen(RenderTarget? target)
    {
        RenderTarget.Active = target;
        ScreenDrawCount++;
        FullSizeCopy.FreeUnused();
        if (target == null)
            Uploads.Begin();
        FindOccluders();
        var isFirst = true;
        foreach (var camera in all)
        {
            if (camera.Target.Exists())
                continue;
            if (isFirst)
            {
                RenderTarget.Clear(camera.Background);
                if (target == null)
                    GameScreen.DrawWindowBackground();
            }
            isFirst = false;
            PixelsPerUnit = camera.PixelSize.Height / camera.View.Height;
            if (!camera.isFullyOccluded)
                camera.DrawView(camera.View, camera.staticCache, camera.frontmostOccluder?.DrawOrderIndex ?? 0);
            // A new page is hidden until its textures are uploaded. Drawing it earlier would take much longer than uploading them.
            else if (Uploads.AreLimited)
                camera.PrepareView(camera.View, camera.staticCache);
        }
        Uploads.End();
        RenderTarget.Active = null;
    }

    internal static void DrawAll()
    {
        Gpu.FreeUnused();
        DrawList.CallCount = 0;
        foreach (var camera in all)
            if (camera.Target.Exists())
                camera.DrawTo(camera.Target, camera.Background);
        DrawScreen(null);
    }

    internal static bool IsInView(Renderer renderer)
    {
        var bounds = renderer.WorldBounds;
        foreach (var camera in all)
            if (camera.CanSee(renderer.Object) && (camera.Target.Exists() || !camera.IsOccluded(renderer)) && camera.View.Overlaps(bounds))
                return true;
        return false;
    }

    internal bool CanSee(StageObject thing) => (viewLayers >> thing.ViewLayer & 1) != 0;

    private protected override void OnEnabledCore()
    {
        all.Add(this);
        Sort();
    }

    private protected override void OnDisabledCore()
    {
        all.Remove(this);
        staticCache?.Forget();
        Scene.Changed();
    }

    static void FindOccluders()
    {
        DrawOrder.GetSortedRenderers();
        var isHidden = false;
        for (var i = all.Count - 1; i >= 0; i--)
        {
            var camera = all[i];
            (camera.isFullyOccluded, camera.frontmostOccluder) = (isHidden, null);
            if (isHidden || camera.Target.Exists())
                continue;
            for (var c = 0; c < Renderer.Occluders.Count; c++)
                if (Renderer.Occluders[c] is var one && camera.CanSee(one.Object) && !(one.DrawOrderIndex < camera.frontmostOccluder?.DrawOrderIndex))
                    camera.frontmostOccluder = one;
            isHidden = camera.frontmostOccluder != null;
        }
    }

    // DrawOrderIndex is from the last frame, so compare the current sort keys instead.
    bool IsOccluded(Renderer renderer) =>
        isFullyOccluded || frontmostOccluder is { IsActiveAndEnabled: true } && renderer.SortKey.CompareTo(frontmostOccluder.SortKey) < 0;

    // Uploads the textures of all objects in the view and fills the cache of static objects, as far as this frame has time for it.
    // Doesn't draw to the screen.
    void PrepareView(Rect view, StaticObjectCache? cache)
    {
        view = cache?.Begin(view) ?? view;
        var renderers = DrawOrder.GetSortedRenderers();
        var layers = DrawOrder.RendererViewLayers;
        list.Begin();
        for (var i = 0; i < renderers.Length; i++)
        {
            if ((viewLayers >> layers[i] & 1) == 0)
                continue;
            if (cache?.Draw(renderers[i..], layers[i..], viewLayers, view, list) is > 0 and var count)
                i += count - 1;
            else if (renderers[i].WorldBounds.Overlaps(view))
                list.Add(renderers[i]);
        }
        cache?.End();
    }

    void DrawView(Rect view, StaticObjectCache? cache, int from = 0)
    {
        var wasDrawing = IsDrawing;
        IsDrawing = true;
        passes.Clear();
        for (var i = 0; i < features.Count; i++)
            Ask(features[i]);
        DrawnWorldRect = cache?.Begin(view) ?? view;
        RunPasses(int.MinValue, RenderPassEvents.AfterOpaque);
        var lit = HasPasses(RenderPassEvents.AfterTransparent, int.MaxValue) ? viewLayers & ~LayersWithoutEffects : viewLayers;
        // If an effect needs to see what is behind transparent objects, drawing stops before each of them.
        var stops = HasPasses(RenderPassEvents.AfterOpaque, RenderPassEvents.AfterTransparent);
        var drawn = DrawRenderers(DrawnWorldRect, lit, null, 0, cache, from, stops);
        while (stops)
        {
            RunPasses(RenderPassEvents.AfterOpaque, RenderPassEvents.AfterTransparent);
            stops = drawn < DrawOrder.RendererViewLayers.Length
                && (drawn = DrawRenderers(DrawnWorldRect, lit, null, 0, cache, drawn, true)) < DrawOrder.RendererViewLayers.Length;
        }
        RunPasses(RenderPassEvents.AfterTransparent, int.MaxValue);
        if (lit != viewLayers)
            DrawRenderers(DrawnWorldRect, viewLayers & LayersWithoutEffects, null, 0, cache, from);
        cache?.End();
        IsDrawing = wasDrawing;
    }

    /// <param name="tag">Draws only objects whose shader has this tag. Null for the normal opaque and transparent objects.</param>
    /// <param name="stops">Whether to stop before the next transparent object.</param>
    /// <returns>The index of the object at which drawing stopped, or the number of objects.</returns>
    int DrawRenderers(Rect view, uint wanted, string? tag, int pass, StaticObjectCache? cache, int from = 0, bool stops = false)
    {
        list.Begin(pass);
        var hasMasks = DrawMasks();
        var projection = CreateProjection(view);
        var renderers = DrawOrder.GetSortedRenderers();
        var layers = DrawOrder.RendererViewLayers;
        var end = renderers.Length;
        for (var i = from; i < end; i++)
        {
            if ((wanted >> layers[i] & 1) == 0)
                continue;
            var renderer = renderers[i];
            // Stop before a transparent object, so that effects can copy what is behind it. Don't stop at the first object, because the last call
            // already stopped there.
            if (stops && i != from && renderer.Material?.Shader.Tag == Shader.Transparent)
            {
                end = i;
                break;
            }
            if (!(tag == null ? renderer.Tag is "" or Shader.Transparent : renderer.Tag == tag))
                continue;
            if (cache?.Draw(renderers[i..], layers[i..], wanted, view, list) is > 0 and var count)
                i += count - 1;
            else if (renderer.WorldBounds.Overlaps(view))
            {
                renderer.LastVisibleScreenDrawNumber = ScreenDrawCount;
                list.Add(renderer);
                list.DrawIfLarge(projection);
            }
        }
        list.Mask = null;
        list.Draw(projection);
        // Masks and characters with shadows write to the stencil buffer. Clear it for the next drawing.
        if (hasMasks || list.HasCharacterShadows)
            Gpu.Gl.Clear(ClearBufferMask.StencilBufferBit);
        return end;
    }

    /// <summary>Returns the scale (x, y) and offset (z, w) that map a part of the world to OpenGL's range from -1 to 1.</summary>
    internal static Vector4 CreateProjection(Rect view) =>
        new(2 / view.Width, 2 / view.Height, -2 * view.Center.X / view.Width, -2 * view.Center.Y / view.Height);

    bool DrawMasks()
    {
        var hasMasks = false;
        foreach (var mask in SpriteMask.All)
        {
            if (!CanSee(mask.Object))
                continue;
            hasMasks = true;
            mask.LastVisibleScreenDrawNumber = ScreenDrawCount;
            list.SetStencil(DrawList.Stencil.Mark, 0);
            mask.Draw(list);
        }
        return hasMasks;
    }

    void Ask(RenderFeature feature)
    {
        try
        {
            feature.AddRenderPasses(this);
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(ExceptionGuard.Describe(feature, nameof(RenderFeature.AddRenderPasses)), problem);
        }
    }

    bool HasPasses(int from, int to)
    {
        foreach (var pass in passes)
            if (pass.Event >= from && pass.Event < to)
                return true;
        return false;
    }

    void RunPasses(int from, int to)
    {
        for (var i = 0; i < passes.Count; i++)
        {
            var pass = passes[i];
            if (pass.Event < from || pass.Event >= to)
                continue;
            try
            {
                pass.Run(this);
            }
            catch (Exception problem)
            {
                Log.UnexpectedError($"{pass.GetType().Name}.{nameof(ICameraPass.Run)} for the camera \"{Object.Path}\"", problem);
            }
        }
    }

    Rect GetView(float aspect)
    {
        var at = Object.World().Matrix;
        return new Rect(at.M31 - size * aspect, at.M32 - size, size * aspect * 2, size * 2);
    }

    static void Sort()
    {
        all.Sort(static (a, b) => a.depth != b.depth ? a.depth.CompareTo(b.depth) : a.Id.CompareTo(b.Id));
        Scene.Changed();
    }
}
