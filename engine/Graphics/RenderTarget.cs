using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>A texture that cameras and render passes can draw into.</summary>
public sealed class RenderTarget(int width, int height) : Texture(width, height)
{
    static readonly DrawList pictures = new();
    static RenderTarget? active;

    uint frame;
    uint stencil;
    int context = -1;

    /// <summary>The texture that is currently drawn into. Null for the screen.</summary>
    internal static RenderTarget? Active
    {
        get => active;
        set
        {
            active = value;
            if (value.Exists())
            {
                value.Bind();
                return;
            }
            Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            GameScreen.ApplyViewport();
        }
    }

    /// <summary>Draws another texture into the target, optionally with a material.</summary>
    /// <param name="keepsContent">Whether to draw over the target's content instead of clearing it.</param>
    /// <param name="part">Part of both textures to use, from 0 to 1. Null for all of it.</param>
    public void Blit(Texture source, Material? material = null, int pass = 0, bool keepsContent = false, Rect? part = null)
    {
        var before = Active;
        Active = this;
        if (!keepsContent)
            Clear(Color.Clear);
        Cover(source, material, pass, part, part);
        Active = before;
    }

    /// <summary>Copies the screen to this texture. While a camera is drawing, copies what it has drawn so far.</summary>
    public void CopyFromScreen()
    {
        if (!Camera.IsDrawing)
        {
            Camera.DrawScreen(this);
            return;
        }
        var before = Active;
        var from = before.Exists() ? new Rect(0, 0, before.Width, before.Height) : GameScreen.Viewport;
        // Setting Active also creates the framebuffer of this target.
        Active = this;
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, before.Exists() ? before.frame : 0);
        gl.BlitFramebuffer((int)from.X, (int)from.Y, (int)from.Right, (int)from.Top, 0, 0, Width, Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        Active = before;
    }

    public void Empty()
    {
        var before = Active;
        Active = this;
        Clear(Color.Clear);
        Active = before;
    }

    public Texture Copy() => new(Width, Height, (byte[])Pixels.Clone()) { Name = Name };

    internal static void Clear(Color color)
    {
        var gl = Gpu.Gl;
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        // The depth buffer isn't used. But it shares its memory with the stencil buffer, and clearing both is faster than clearing one.
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.StencilBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Draws a texture over the active target.</summary>
    /// <param name="part">Part of the texture to draw, as fractions of its size. Null for all of it.</param>
    /// <param name="onto">Part of the target to cover, as fractions of its size. Null for all of it.</param>
    internal static void Cover(Texture picture, Material? material, int pass, Rect? part = null, Rect? onto = null)
    {
        var all = new Rect(0, 0, 1, 1);
        var shown = part ?? all;
        pictures.Begin(pass);
        pictures.Material = material;
        pictures.AddQuad(picture, Matrix3x2.Identity, onto ?? all, shown.Min, shown.Max, Color32.White);
        pictures.Draw(new Vector4(2, 2, -1, -1));
    }

    /// <summary>Gives the active target a stencil buffer if it has none. Most targets never need one.</summary>
    internal static void EnsureStencil()
    {
        if (!active.Exists() || active.stencil != 0)
            return;
        var gl = Gpu.Gl;
        active.stencil = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, active.stencil);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)active.Width, (uint)active.Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment,
            RenderbufferTarget.Renderbuffer, active.stencil);
        gl.StencilMask(0xFF);
        gl.Clear(ClearBufferMask.StencilBufferBit);
    }

    // Frees the graphics memory of targets that were never destroyed explicitly.
    ~RenderTarget() => FreeGpuMemory();

    protected override void Release()
    {
        FreeGpuMemory();
        base.Release();
    }

    void FreeGpuMemory()
    {
        if (context >= 0)
            Gpu.FreeLater(new UnusedGpuObjects(context, Frame: frame, Stencil: stencil));
        context = -1;
    }

    void Bind()
    {
        var texture = Use();
        KeepOnlyOnGpu();
        if (context != Gpu.ContextNumber)
            Make(texture);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        DrawingArea.Set(new Rect(0, 0, Width, Height), isWholeTarget: true);
    }

    void Make(uint texture)
    {
        var gl = Gpu.Gl;
        (context, stencil) = (Gpu.ContextNumber, 0);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        if (Gpu.HasContext && gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            Log.UnexpectedError($"The graphics card can't draw into a texture of {Width} × {Height} pixels");
    }
}
