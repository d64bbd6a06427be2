using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>The way to OpenGL. Until a window gives one, all functions are empty: tests and benchmarks run without a screen.</summary>
static unsafe class Gpu
{
    public const string DesktopHead = "#version 330 core\n";
    public const string EmbeddedHead = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

    static readonly System.Collections.Concurrent.ConcurrentQueue<CardMemory> unused = new();

    public static GL Gl { get; private set; } = GL.GetApi(NoFunction);

    /// <summary>Whether anything is really drawn.</summary>
    public static bool IsReal { get; private set; }

    /// <summary>A software renderer draws: the processor does all the work.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>What was drawn last is still there when the next drawing begins: it was copied to the window.</summary>
    public static bool KeepsScreen { get; private set; }

    /// <summary>Textures can stay compressed on the card. The software renderer says so too, but decompresses them, more slowly than we do.</summary>
    public static bool ReadsAstc { get; internal set; }

    public static string Name { get; private set; } = "none";

    public static string Version { get; private set; } = "none";

    /// <summary>What shaders begin with.</summary>
    public static string ShaderHead { get; private set; } = DesktopHead;

    /// <summary>What was made for one context is worth nothing in the next.</summary>
    public static int Context { get; private set; }

    public static void Use(Func<string, nint> findFunction)
    {
        Gl = GL.GetApi(findFunction);
        IsReal = true;
        Name = Gl.GetStringS(StringName.Renderer);
        Version = Gl.GetStringS(StringName.Version);
        ShaderHead = Version.StartsWith("OpenGL ES") ? EmbeddedHead : DesktopHead;
        IsSoftware = Name.Contains("llvmpipe") || Name.Contains("softpipe") || Name.Contains("SwiftShader");
        KeepsScreen = Name.Contains("llvmpipe");
        ReadsAstc = !IsSoftware && Gl.IsExtensionPresent("GL_KHR_texture_compression_astc_ldr");
        Context++;
    }

    public static void UseNothing()
    {
        Gl = GL.GetApi(NoFunction);
        IsReal = false;
        Name = Version = "none";
        Context++;
    }

    /// <summary>Frees it with the next frame, from whatever thread it is told.</summary>
    public static void GiveBack(CardMemory memory) => unused.Enqueue(memory);

    public static void FreeUnused()
    {
        while (unused.TryDequeue(out var memory))
        {
            if (memory.Context != Context)
                continue;
            if (memory.Place is { } place)
                SharedPages.GiveBack(place);
            // OpenGL overlooks zeros.
            Gl.DeleteTexture(memory.Texture);
            Gl.DeleteFramebuffer(memory.Frame);
            Gl.DeleteRenderbuffer(memory.Stencil);
        }
    }

    /// <summary>What was drawn last, as it lies there.</summary>
    public static byte[] ReadScreen(Rect area)
    {
        var pixels = new byte[(int)area.Width * (int)area.Height * 4];
        fixed (byte* into = pixels)
            Gl.ReadPixels((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        return pixels;
    }

    public static void TellErrors(string where)
    {
        if (!IsReal)
            return;
        for (var error = Gl.GetError(); error != GLEnum.NoError; error = Gl.GetError())
            Log.Fault($"OpenGL, {where}: {error}");
    }

    static nint NoFunction(string name) => (nint)(delegate* unmanaged[Cdecl]<nint>)&Nothing;

    // Stands in for every function, whatever its arguments: the caller takes them off the stack.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Nothing() => 0;
}

/// <summary>What something that is gone still holds on the card.</summary>
readonly record struct CardMemory(int Context, uint Texture = 0, uint Frame = 0, uint Stencil = 0, PagePlace? Place = null);
