using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>Access to OpenGL. Without a window, all OpenGL functions do nothing, so that tests can run on computers without a display.</summary>
static unsafe class Gpu
{
    public const string DesktopShaderHeader = "#version 330 core\n";
    public const string EmbeddedShaderHeader = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

    static readonly System.Collections.Concurrent.ConcurrentQueue<UnusedGpuObjects> unused = new();

    public static GL Gl { get; private set; } = GL.GetApi(GetNoOpFunction);

    /// <summary>Whether there is a window with an OpenGL context. If not, nothing is drawn.</summary>
    public static bool HasContext { get; private set; }

    /// <summary>Whether a software renderer is used, which draws on the processor instead of a graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Whether the renderer is Mesa's llvmpipe, which computers without a graphics card use on Linux.</summary>
    public static bool IsMesaSoftware { get; private set; }

    /// <summary>Whether ASTC textures can stay compressed in graphics memory. False for software renderers: they decompress too slowly.</summary>
    public static bool SupportsAstc { get; internal set; }

    public static string Name { get; private set; } = "none";

    public static string Version { get; private set; } = "none";

    /// <summary>The first lines of every shader, with the GLSL version.</summary>
    public static string ShaderHeader { get; private set; } = DesktopShaderHeader;

    /// <summary>Number of the current OpenGL context. Textures and buffers from an earlier context are invalid.</summary>
    public static int ContextNumber { get; private set; }

    public static void Use(Func<string, nint> findFunction)
    {
        Gl = GL.GetApi(findFunction);
        HasContext = true;
        Name = Gl.GetStringS(StringName.Renderer);
        Version = Gl.GetStringS(StringName.Version);
        ShaderHeader = Version.StartsWith("OpenGL ES") ? EmbeddedShaderHeader : DesktopShaderHeader;
        IsSoftware = Name.Contains("llvmpipe") || Name.Contains("softpipe") || Name.Contains("SwiftShader");
        IsMesaSoftware = Name.StartsWith("llvmpipe");
        SupportsAstc = !IsSoftware && Gl.IsExtensionPresent("GL_KHR_texture_compression_astc_ldr");
        ContextNumber++;
    }

    public static void Disable()
    {
        Gl = GL.GetApi(GetNoOpFunction);
        HasContext = false;
        Name = Version = "none";
        ContextNumber++;
    }

    /// <summary>Frees graphics memory at the start of the next frame. Can be called on any thread.</summary>
    public static void FreeLater(UnusedGpuObjects memory) => unused.Enqueue(memory);

    public static void FreeUnused()
    {
        while (unused.TryDequeue(out var memory))
        {
            if (memory.ContextNumber != ContextNumber)
                continue;
            if (memory.Place is { } place)
                TexturePage.Free(place);
            // A value of 0 means that there is no such object. OpenGL ignores it.
            Gl.DeleteTexture(memory.Texture);
            Gl.DeleteFramebuffer(memory.Frame);
            Gl.DeleteRenderbuffer(memory.Stencil);
            Gl.DeleteVertexArray(memory.VertexArray);
            foreach (var buffer in memory.Buffers ?? [])
                Gl.DeleteBuffer(buffer);
        }
    }

    /// <summary>Returns the pixels of the last drawn frame, four bytes each, the bottom row first. The area is in window pixels.</summary>
    public static byte[] ReadScreen(Rect area)
    {
        var pixels = new byte[(int)area.Width * (int)area.Height * 4];
        fixed (byte* into = pixels)
            Gl.ReadPixels((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        return pixels;
    }

    /// <summary>Logs one error that OpenGL has recorded. Doesn't loop until there are none left, because some drivers never stop reporting.</summary>
    public static void LogError()
    {
        if (HasContext && Gl.GetError() is var error and not GLEnum.NoError)
            Log.UnexpectedError($"OpenGL: {error}");
    }

    static nint GetNoOpFunction(string name) => (nint)(delegate* unmanaged[Cdecl]<nint>)&Nothing;

    // Replaces all OpenGL functions if there is no window.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Nothing() => 0;
}

/// <summary>The graphics memory of an object that no longer exists, to be freed.</summary>
readonly record struct UnusedGpuObjects(int ContextNumber, uint Texture = 0, uint Frame = 0, uint Stencil = 0, TexturePlace? Place = null,
    uint VertexArray = 0, uint[]? Buffers = null);
