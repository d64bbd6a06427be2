using System.Numerics;
using Silk.NET.OpenGL;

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

    /// <param name="target">What the camera draws into; null for the screen.</param>
    void Run(Camera camera, RenderTarget? target);
}

/// <summary>Draws the view layers that it names, one camera over the other by their depth; the first clears.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];
    static readonly DrawList list = new();

    float size = 9.6f;
    int depth;
    uint viewLayers = 1;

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

    public List<ICameraPass> Passes { get; } = [];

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

    /// <summary>Draws into a picture inside this call.</summary>
    public void DrawTo(RenderTarget target, Color? background = null)
    {
        target.Bind();
        Clear(background ?? Color.Clear);
        DrawView(ViewOf((float)target.Width / target.Height), target);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        GameScreen.UseViewport();
    }

    /// <summary>Draws over what a picture shows already, as on the screen.</summary>
    internal void DrawOver(RenderTarget target, bool clears)
    {
        target.Bind();
        if (clears)
            Clear(Background);
        DrawView(View, target);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        GameScreen.UseViewport();
    }

    internal static void DrawAll()
    {
        Gpu.FreeUnused();
        var isFirst = true;
        foreach (var camera in all)
        {
            if (camera.Target.Exists())
            {
                camera.DrawTo(camera.Target, camera.Background);
                continue;
            }
            if (isFirst)
            {
                GameScreen.UseViewport();
                Clear(camera.Background);
            }
            isFirst = false;
            camera.DrawView(camera.View, null);
        }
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
        Scene.Changed();
    }

    void DrawView(Rect view, RenderTarget? target)
    {
        RunPasses(PassEvent.BeforeAll, PassEvent.AfterTransparent, target);
        list.Begin();
        if (SpriteMask.All.Count > 0)
            DrawMasks();
        foreach (var renderer in DrawOrder.BackToFront())
        {
            if (!Sees(renderer.Object) || !renderer.WorldBounds.Overlaps(view))
                continue;
            list.Material = renderer.Material;
            list.Clip = null;
            if (renderer is not Graphic)
                list.SetStencil(renderer.MaskUse switch
            {
                MaskUse.VisibleInside => DrawList.Stencil.Inside,
                MaskUse.VisibleOutside => DrawList.Stencil.Outside,
                _ => DrawList.Stencil.None,
            }, renderer.MaskUse == MaskUse.None ? 0 : 1);
            try
            {
                renderer.Draw(list);
            }
            catch (Exception problem)
            {
                Log.Fault(Guard.Describe(renderer, nameof(Renderer.Draw)), problem);
            }
        }
        list.Mask = null;
        list.Draw(new Vector4(2 / view.Width, 2 / view.Height, -2 * view.Center.X / view.Width, -2 * view.Center.Y / view.Height));
        RunPasses(PassEvent.AfterTransparent, int.MaxValue, target);
    }

    void DrawMasks()
    {
        foreach (var mask in SpriteMask.All)
            if (Sees(mask.Object))
            {
                list.SetStencil(DrawList.Stencil.Raise, 0);
                mask.Draw(list);
            }
    }

    void RunPasses(int from, int to, RenderTarget? target)
    {
        if (Passes.Count == 0)
            return;
        foreach (var pass in Passes.OrderBy(static pass => pass.Event).ToArray())
            if (pass.Event >= from && pass.Event < to)
                pass.Run(this, target);
    }

    Rect ViewOf(float aspect)
    {
        var at = Object.World().Matrix;
        return new Rect(at.M31 - size * aspect, at.M32 - size, size * aspect * 2, size * 2);
    }

    static void Clear(Color color)
    {
        var gl = Gpu.Gl;
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.StencilBufferBit);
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
