using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>A picture that cameras and passes draw into.</summary>
public sealed class RenderTarget(int width, int height) : Texture(width, height)
{
    static readonly DrawList blits = new();

    uint texture;
    uint frame;
    uint stencil;
    int context = -1;

    internal override uint Use()
    {
        if (context != Gpu.Context)
            Make();
        return texture;
    }

    internal void Bind()
    {
        Use();
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Brings what was drawn into <see cref="Texture.Pixels"/>.</summary>
    internal override unsafe void ReadBack()
    {
        Bind();
        fixed (byte* into = Pixels)
            Gpu.Gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    /// <summary>Fills it with a picture, through a material if one is given.</summary>
    public void Blit(Texture source, Material? material = null)
    {
        Bind();
        blits.Begin();
        blits.Material = material;
        blits.Quad(source, System.Numerics.Matrix3x2.Identity, new Rect(0, 0, 1, 1), default, System.Numerics.Vector2.One, new Color32(255, 255, 255));
        Gpu.Gl.ClearColor(0, 0, 0, 0);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.StencilBufferBit);
        blits.Draw(new System.Numerics.Vector4(2, 2, -1, -1));
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        GameScreen.UseViewport();
    }

    /// <summary>A lasting copy of what was drawn.</summary>
    public Texture Copy()
    {
        ReadBack();
        return new Texture(Width, Height, (byte[])Pixels.Clone()) { Name = Name };
    }

    protected override void Release()
    {
        base.Release();
        if (context != Gpu.Context)
            return;
        Gpu.Gl.DeleteFramebuffer(frame);
        Gpu.Gl.DeleteRenderbuffer(stencil);
        Gpu.Gl.DeleteTexture(texture);
        context = -1;
    }

    unsafe void Make()
    {
        var gl = Gpu.Gl;
        context = Gpu.Context;
        texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        foreach (var (name, value) in ((TextureParameterName, int)[])[
            (TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge), (TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge),
            (TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear), (TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear)])
            gl.TexParameter(TextureTarget.Texture2D, name, value);
        stencil = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, stencil);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)Width, (uint)Height);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, stencil);
        if (Gpu.IsReal && gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            Log.Fault($"The graphics card can't draw into a picture of {Width} × {Height} pixels");
    }
}
