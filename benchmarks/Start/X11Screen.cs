/*
 * Reads pixels and sends mouse input through libX11 and libXtst. The constructor opens the one
 * connection that all methods share and finds the root window, from which Row and Color read.
 * Click sends its events over the same connection and waits for the server to process them.
 */
using System.Runtime.InteropServices;

namespace Casolet.Benchmarks.Start;

/// <summary>Reads colors from the screen of the X server in DISPLAY, and simulates clicks on it.</summary>
sealed unsafe partial class X11Screen
{
    /// <summary>
    /// All bits are set, so no bits of a color are masked out.
    /// </summary>
    const nint AllPlanes = -1;
    const int ZPixmap = 2;

    /// <summary>
    /// Xlib takes the name from DISPLAY if it is null. This runs before the constructor's body,
    /// which can therefore test the result.
    /// </summary>
    readonly nint display = XOpenDisplay(null);
    readonly nint root;

    public X11Screen()
    {
        if (display == 0)
            throw new InvalidOperationException("Can't connect to an X server. Run this benchmark with xvfb-run.");
        root = XDefaultRootWindow(display);
    }

    /// <summary>Returns a part of a row of pixels, as 0xRRGGBB.</summary>
    public uint[] Row(int x, int y, int width)
    {
        var image = (Image*)XGetImage(display, root, x, y, (uint)width, 1, AllPlanes, ZPixmap);
        var colors = new ReadOnlySpan<uint>(image->Data, width).ToArray();
        // The pixels and the structure are separate blocks of memory. Free the pixels first,
        // because their address is in the structure.
        XFree((nint)image->Data);
        XFree((nint)image);
        // Clears the unused top byte: 0xFFFBEFE2 becomes 0xFBEFE2.
        return Array.ConvertAll(colors, static color => color & 0xFFFFFF);
    }

    public uint Color(int x, int y) => Row(x, y, 1)[0];

    public void Click(int x, int y)
    {
        XTestFakeMotionEvent(display, -1, x, y, 0);
        XTestFakeButtonEvent(display, 1, true, 0);
        // Sends the buffered press now. Otherwise it could wait in the buffer during the pause and
        // arrive together with the release.
        XSync(display, false);
        Thread.Sleep(50);
        XTestFakeButtonEvent(display, 1, false, 0);
        XSync(display, false);
    }

    /// <summary>
    /// The beginning of Xlib's XImage, up to the pointer to the pixels. The order and the types of
    /// these fields must match it.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Image
    {
        public int Width, Height, Offset, Format;
        public void* Data;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XGetImage(nint display, nint window, int x, int y, uint width, uint height, nint planes, int format);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(nint memory);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, [MarshalAs(UnmanagedType.Bool)] bool discard);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeButtonEvent(nint display, uint button, [MarshalAs(UnmanagedType.Bool)] bool isPress, nuint delay);
}
