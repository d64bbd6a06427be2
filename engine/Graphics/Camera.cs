using System.Numerics;

namespace Casolet.Engine;

/// <summary>When a camera's pass runs, as a number: games list passes between these.</summary>
public static class PassEvent
{
    public const int BeforeAll = 0;
    public const int Opaque = 300;
    public const int AfterTransparent = 500;
    public const int End = 1000;
}

/// <summary>Something more that a camera does while it draws.</summary>
public interface ICameraPass
{
    int Event { get; }

    void Run(Camera camera);
}

/// <summary>Draws the view layers that it names, one camera over the other by their depth; the first clears.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly DrawList list = new();

    readonly List<ICameraPass> passes = [];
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

    /// <summary>What it runs while it draws, in the order of the events.</summary>
    public IReadOnlyList<ICameraPass> Passes => passes;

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

    public void AddPass(ICameraPass pass)
    {
        passes.Insert(passes.FindLastIndex(other => other.Event <= pass.Event) + 1, pass);
        Scene.Changed();
    }

    public void RemovePass(ICameraPass pass)
    {
        passes.Remove(pass);
        Scene.Changed();
    }

    /// <summary>The size in pixels of what it draws into.</summary>
    public (int Width, int Height) PixelSize => RenderTarget.Active is { } target ? (target.Width, target.Height) : GameScreen.PixelSize;

    /// <summary>Draws into a picture inside this call.</summary>
    public void DrawTo(RenderTarget target, Color? background = null) => DrawTo(target, background ?? Color.Clear, "", 0);

    /// <summary>For passes: draws only what wears a shader with that tag, which the camera itself leaves out.</summary>
    public void DrawTagged(string tag, RenderTarget target, int pass = 0) => DrawTo(target, Color.Clear, tag, pass);

    /// <summary>For passes: draws a picture over all that the camera has drawn so far.</summary>
    public void Cover(Texture picture, Material? material = null, int pass = 0) => RenderTarget.Cover(picture, material, pass);

    /// <summary>Draws what the player sees into a picture: one camera over the other.</summary>
    internal static void DrawScreen(RenderTarget? target)
    {
        RenderTarget.Active = target;
        var isFirst = true;
        foreach (var camera in all)
        {
            if (camera.Target.Exists())
                continue;
            if (isFirst)
            {
                RenderTarget.Clear(camera.Background);
                if (target == null)
                    GameScreen.DrawSurround();
            }
            isFirst = false;
            camera.DrawView(camera.View, camera.sheets);
        }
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
            if (camera.Sees(renderer.Object) && camera.View.Overlaps(bounds))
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

    void DrawTo(RenderTarget target, Color background, string tag, int pass)
    {
        var before = RenderTarget.Active;
        RenderTarget.Active = target;
        RenderTarget.Clear(background);
        var view = ViewOf((float)target.Width / target.Height);
        if (tag.Length > 0)
            DrawRenderers(view, tag, pass, null);
        else
            DrawView(view, null);
        RenderTarget.Active = before;
    }

    void DrawView(Rect view, Sheets? kept)
    {
        RunPasses(PassEvent.BeforeAll, PassEvent.AfterTransparent);
        DrawRenderers(view, "", 0, kept);
        RunPasses(PassEvent.AfterTransparent, int.MaxValue);
    }

    void DrawRenderers(Rect view, string tag, int pass, Sheets? kept)
    {
        list.Begin(pass);
        var hasMasks = DrawMasks();
        var renderers = DrawOrder.BackToFront();
        var layers = DrawOrder.ViewLayers;
        if (kept != null)
            view = kept.Begin(view);
        for (var i = 0; i < renderers.Length; i++)
        {
            if ((viewLayers >> layers[i] & 1) == 0)
                continue;
            if (kept?.Draw(renderers[i..], layers[i..], viewLayers, view, list) is > 0 and var count)
            {
                i += count - 1;
                continue;
            }
            var renderer = renderers[i];
            if ((renderer.Material?.Shader.Tag ?? "") == tag && renderer.WorldBounds.Overlaps(view))
                list.Add(renderer);
        }
        kept?.End();
        list.Mask = null;
        list.Draw(Projection(view));
        // The next camera has masks and figures of its own.
        if (hasMasks || list.HasFigures)
            Gpu.Gl.Clear(Silk.NET.OpenGL.ClearBufferMask.StencilBufferBit);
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
            list.SetStencil(DrawList.Stencil.Mark, 0);
            mask.Draw(list);
        }
        return hasMasks;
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
