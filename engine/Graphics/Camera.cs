using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>Draws the view layers that it names, one camera over the other by their depth; the first clears.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly DrawList list = new();

    // Letters may stand out of their rectangles that far, as a share of the view.
    static readonly Vector2 overhang = new(.05f);

    // Of its view, in shares: nothing else is being drawn.
    static Rect? part;

    readonly List<RenderFeature> features = [];

    // Of the drawing that goes on.
    readonly List<ICameraPass> passes = [];

    // On the screen. Behind the curtain of a camera above it a camera shows nothing at all.
    Renderer? curtain;
    bool isHidden;

    float size = 9.6f;
    int depth;
    uint viewLayers = 1;
    Sheets? sheets;

    /// <summary>From the lowest to the one in front.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The lowest camera that draws the first view layer: the world's.</summary>
    public static Camera? Main => all.Find(static camera => (camera.viewLayers & 1) != 0);

    /// <summary>Half of the view's height, in world units.</summary>
    public float Size
    {
        get => size;
        set
        {
            if (size == value)
                return;
            size = value;
            Scene.Changed();
            foreach (var canvas in Fits.ToArray())
                canvas.Fit();
        }
    }

    /// <summary>The canvases that fill this camera's view.</summary>
    internal List<Canvas> Fits { get; } = [];

    /// <summary>Higher ones draw over lower ones.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            Set(ref depth, value);
            Sort();
        }
    }

    /// <summary>A bit for each view layer.</summary>
    public uint ViewLayers { get => viewLayers; set => Set(ref viewLayers, value); }

    /// <summary>Behind everything, when this camera is the first.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>Draws here instead of on the screen, each frame.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>
    /// Above 0, what lies still on the default layer is kept in pictures, one for so many orders, and the camera goes from pixel
    /// to pixel: for views that move before much that doesn't.
    /// </summary>
    public int SheetOrders
    {
        get;
        set
        {
            Set(ref field, value);
            sheets = value > 0 ? new Sheets(value) : null;
        }
    }

    /// <summary>Of its view layers, those that features leave as they are: signs read at night as well. They lie over all others then.</summary>
    public uint FrontLayers { get; set => Set(ref field, value); }

    public IReadOnlyList<RenderFeature> Features => features;

    public float Aspect => Target.Exists() ? (float)Target.Width / Target.Height : GameScreen.Width / GameScreen.Height;

    /// <summary>What it sees of the world.</summary>
    public Rect View => ViewOf(Aspect);

    public Vector3 ScreenToWorld(Vector2 point, float z = 0) => ViewportToWorld(point / GameScreen.Size, z);

    public Vector2 WorldToScreen(Vector3 point) => WorldToViewport(point) * GameScreen.Size;

    /// <param name="point">From 0 to 1, from the lower left corner.</param>
    public Vector3 ViewportToWorld(Vector2 point, float z = 0)
    {
        var view = View;
        return new Vector3(view.Min + point * view.Size, z);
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

    /// <summary>For features: runs a pass in this drawing, after those that were handed over for the same event.</summary>
    public void AddPass(ICameraPass pass)
    {
        var place = passes.Count;
        while (place > 0 && passes[place - 1].Event > pass.Event)
            place--;
        passes.Insert(place, pass);
    }

    /// <summary>For passes: what of the world is being drawn.</summary>
    public Rect DrawnView { get; private set; }

    /// <summary>The size in pixels of what it draws into.</summary>
    public (int Width, int Height) PixelSize => RenderTarget.Active is { } target ? (target.Width, target.Height) : GameScreen.PixelSize;

    /// <summary>Draws into a picture inside this call.</summary>
    public void DrawTo(RenderTarget target, Color? background = null)
    {
        var before = RenderTarget.Active;
        RenderTarget.Active = target;
        RenderTarget.Clear(background ?? Color.Clear);
        DrawView(ViewOf((float)target.Width / target.Height), null);
        RenderTarget.Active = before;
    }

    /// <summary>For passes: draws only what wears a shader with that tag, which the camera itself leaves out.</summary>
    /// <param name="area">Of the world, instead of what the camera sees.</param>
    /// <param name="keeps">Draws over what the target holds already.</param>
    public void DrawTagged(string tag, RenderTarget target, int pass = 0, Color background = default, Rect? area = null, bool keeps = false)
    {
        var before = RenderTarget.Active;
        RenderTarget.Active = target;
        if (!keeps)
            RenderTarget.Clear(background);
        DrawRenderers(area ?? DrawnView, viewLayers, tag, pass, null);
        RenderTarget.Active = before;
    }

    /// <summary>
    /// For passes: draws all things of some view layers once more, each in the same material instead of its own. Its shader finds the
    /// thing's depth in the second color: black at the near z, white at the far one.
    /// </summary>
    /// <param name="target">What it fills; over what was drawn so far without one.</param>
    public void DrawWorn(Material worn, uint layers, RenderTarget? target = null, float near = 0, float far = 1, Color background = default)
    {
        var before = RenderTarget.Active;
        if (target != null)
        {
            RenderTarget.Active = target;
            RenderTarget.Clear(background);
        }
        list.Wear(worn, near, far);
        DrawRenderers(DrawnView, viewLayers & layers, "", 0, null);
        list.Wear(null, 0, 1);
        if (target != null)
            RenderTarget.Active = before;
    }

    /// <summary>For passes: what of the view is taken by things of some view layers.</summary>
    public Rect BoundsOf(uint layers)
    {
        Rect? bounds = null;
        var renderers = DrawOrder.BackToFront();
        for (var i = 0; i < renderers.Length; i++)
            if ((viewLayers & layers & 1u << DrawOrder.ViewLayers[i]) != 0 && renderers[i].WorldBounds is var one && one.Overlaps(DrawnView))
                bounds = bounds?.Union(one) ?? one;
        return bounds is { } all ? Rect.Between(Vector2.Max(all.Min, DrawnView.Min), Vector2.Min(all.Max, DrawnView.Max)) : default;
    }

    /// <summary>For passes: draws a picture over all that the camera has drawn so far.</summary>
    /// <param name="part">Of the picture, in shares.</param>
    /// <param name="onto">The part of the view that it covers, in shares.</param>
    public void Cover(Texture picture, Material? material = null, int pass = 0, Rect? part = null, Rect? onto = null) =>
        RenderTarget.Cover(picture, material, pass, part, onto);

    /// <summary>Whether there is something that was drawn so far.</summary>
    internal static bool IsDrawing { get; private set; }

    /// <summary>The number of the screen's last drawing.</summary>
    internal static int Drawing { get; private set; }

    protected internal override bool IsSeen => true;

    /// <summary>Draws what the player sees into a picture: one camera over the other.</summary>
    internal static void DrawScreen(RenderTarget? target)
    {
        RenderTarget.Active = target;
        // What lies elsewhere is still seen.
        if (part == null)
            Drawing++;
        if (target == null)
            Uploads.Begin();
        LookForCurtains();
        var isFirst = true;
        foreach (var camera in all)
        {
            if (camera.Target.Exists())
                continue;
            if (isFirst)
            {
                RenderTarget.Clear(camera.Background);
                if (target == null && part == null)
                    GameScreen.DrawSurround();
            }
            isFirst = false;
            if (!camera.isHidden)
                camera.DrawView(camera.View, camera.sheets, camera.curtain?.DrawPlace ?? 0);
        }
        Uploads.End();
        RenderTarget.Active = null;
    }

    /// <summary>Whether the screen can be drawn in parts: effects and sheets need all of it.</summary>
    internal static bool CanDrawParts => !all.Exists(static camera => camera.features.Count > 0 || camera.sheets != null);

    /// <summary>Draws the screen anew where a text was and is now.</summary>
    internal static void DrawPart(Text text, Rect before)
    {
        _ = text.Layout;
        var place = before.Union(text.Ink);
        if (all.Find(camera => !camera.Target.Exists() && camera.Sees(text.Object)) is not { } camera)
            return;
        var screen = GameScreen.Viewport;
        var (low, high) = (camera.WorldToViewport(new(place.Min, 0)) * screen.Size, camera.WorldToViewport(new(place.Max, 0)) * screen.Size);
        low = Vector2.Max(new(MathF.Floor(low.X) - 1, MathF.Floor(low.Y) - 1), Vector2.Zero);
        high = Vector2.Min(new(MathF.Ceiling(high.X) + 1, MathF.Ceiling(high.Y) + 1), screen.Size);
        if (low.X >= high.X || low.Y >= high.Y)
            return;
        part = Rect.Between(low / screen.Size - overhang, high / screen.Size + overhang);
        var gl = Gpu.Gl;
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)(screen.X + low.X), (int)(screen.Y + low.Y), (uint)(high.X - low.X), (uint)(high.Y - low.Y));
        DrawScreen(null);
        gl.Disable(EnableCap.ScissorTest);
        part = null;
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
            if (camera.Sees(renderer.Object) && (camera.Target.Exists() || !camera.Hides(renderer)) && camera.View.Overlaps(bounds))
                return true;
        return false;
    }

    internal bool Sees(StageObject thing) => (viewLayers >> thing.ViewLayer & 1) != 0;

    private protected override void WentLive()
    {
        all.Add(this);
        Sort();
    }

    private protected override void WentDead()
    {
        all.Remove(this);
        sheets?.Forget();
        Scene.Changed();
    }

    static void LookForCurtains()
    {
        DrawOrder.BackToFront();
        var isHidden = false;
        for (var i = all.Count - 1; i >= 0; i--)
        {
            var camera = all[i];
            (camera.isHidden, camera.curtain) = (isHidden, null);
            if (isHidden || camera.Target.Exists())
                continue;
            for (var c = 0; c < Renderer.Curtains.Count; c++)
                if (Renderer.Curtains[c] is var one && camera.Sees(one.Object) && !(one.DrawPlace < camera.curtain?.DrawPlace))
                    camera.curtain = one;
            isHidden = camera.curtain != null;
        }
    }

    // What moves may have come before the curtain since the last drawing: its place there doesn't count.
    bool Hides(Renderer renderer) => isHidden || curtain is { IsLive: true } && renderer.SortKey.CompareTo(curtain.SortKey) < 0;

    void DrawView(Rect view, Sheets? kept, int from = 0)
    {
        var wasDrawing = IsDrawing;
        IsDrawing = true;
        passes.Clear();
        for (var i = 0; i < features.Count; i++)
            Ask(features[i]);
        DrawnView = kept?.Begin(view) ?? view;
        RunPasses(int.MinValue, PassEvent.AfterOpaque);
        var lit = Has(PassEvent.AfterTransparent, int.MaxValue) ? viewLayers & ~FrontLayers : viewLayers;
        // What shows other things through it finds all that lies behind it: passes look at that before each such thing, or at the end.
        var stops = Has(PassEvent.AfterOpaque, PassEvent.AfterTransparent);
        var drawn = DrawRenderers(DrawnView, lit, null, 0, kept, from, stops);
        while (stops)
        {
            RunPasses(PassEvent.AfterOpaque, PassEvent.AfterTransparent);
            stops = drawn < DrawOrder.ViewLayers.Length
                && (drawn = DrawRenderers(DrawnView, lit, null, 0, kept, drawn, true)) < DrawOrder.ViewLayers.Length;
        }
        RunPasses(PassEvent.AfterTransparent, int.MaxValue);
        if (lit != viewLayers)
            DrawRenderers(DrawnView, viewLayers & FrontLayers, null, 0, kept, from);
        kept?.End();
        IsDrawing = wasDrawing;
    }

    /// <param name="tag">Null draws all that passes don't draw.</param>
    /// <param name="stops">Before the next thing that others show through.</param>
    /// <returns>How far in the order it came.</returns>
    int DrawRenderers(Rect view, uint wanted, string? tag, int pass, Sheets? kept, int from = 0, bool stops = false)
    {
        list.Begin(pass);
        var hasMasks = DrawMasks();
        var renderers = DrawOrder.BackToFront();
        var layers = DrawOrder.ViewLayers;
        var end = renderers.Length;
        var drawn = part is { } share
            ? new Rect(view.X + share.X * view.Width, view.Y + share.Y * view.Height, share.Width * view.Width, share.Height * view.Height)
            : view;
        for (var i = from; i < end; i++)
        {
            if ((wanted >> layers[i] & 1) == 0)
                continue;
            var renderer = renderers[i];
            // The one at which it stopped before has had its passes.
            if (stops && i != from && renderer.Material?.Shader.Tag == Shader.Transparent)
            {
                end = i;
                break;
            }
            if (!(tag == null ? renderer.Tag is "" or Shader.Transparent : renderer.Tag == tag))
                continue;
            if (kept?.Draw(renderers[i..], layers[i..], wanted, view, list) is > 0 and var count)
                i += count - 1;
            else if (renderer.WorldBounds.Overlaps(drawn))
            {
                renderer.LastSeen = Drawing;
                list.Add(renderer);
            }
        }
        list.Mask = null;
        list.Draw(Projection(view));
        // The next camera has masks and figures of its own.
        if (hasMasks || list.HasFigures)
            Gpu.Gl.Clear(ClearBufferMask.StencilBufferBit);
        return end;
    }

    /// <summary>Scale and offset that bring a part of the world onto all of the screen.</summary>
    internal static Vector4 Projection(Rect view) =>
        new(2 / view.Width, 2 / view.Height, -2 * view.Center.X / view.Width, -2 * view.Center.Y / view.Height);

    bool DrawMasks()
    {
        var hasMasks = false;
        foreach (var mask in SpriteMask.All)
        {
            if (!Sees(mask.Object))
                continue;
            hasMasks = true;
            mask.LastSeen = Drawing;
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
            Log.Fault(Guard.Describe(feature, nameof(RenderFeature.AddRenderPasses)), problem);
        }
    }

    bool Has(int from, int to)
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
                Log.Fault($"{pass.GetType().Name}.{nameof(ICameraPass.Run)} for the camera \"{Object.Path}\"", problem);
            }
        }
    }

    Rect ViewOf(float aspect)
    {
        var at = Object.World().Matrix;
        return new Rect(at.M31 - size * aspect, at.M32 - size, size * aspect * 2, size * 2);
    }

    static void Sort()
    {
        all.Sort(static (a, b) => a.depth != b.depth ? a.depth.CompareTo(b.depth) : a.Id.CompareTo(b.Id));
        Scene.Changed();
    }

    static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Scene.Changed();
    }
}
