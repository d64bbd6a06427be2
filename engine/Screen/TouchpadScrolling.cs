using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Makes lists follow the fingers on a touchpad. SDL reports touchpads as mouse wheels that turn by many small fractions of a notch.
/// </summary>
static class TouchpadScrolling
{
    /// <summary>Finger movement that SDL reports as one notch, in pixels. An average: it is 10 on macOS and Wayland, and 15 on X11.</summary>
    const float PixelsPerNotch = 12;

    /// <summary>Longest pause between two events of the same swipe.</summary>
    const ulong MaxPauseNanoseconds = 300_000_000;

    // The smallest movement of a mouse wheel is a whole notch on macOS. On Linux, mouse wheels with a high resolution report multiples of 1/120.
    static readonly float wheelStepsPerNotch = OperatingSystem.IsMacOS() ? 1 : 120;

    static ulong swipeEnd;

    /// <summary>Converts a scroll event to the number of mouse wheel notches that scroll the same distance.</summary>
    /// <param name="scroll">Reported movement, in notches.</param>
    /// <param name="time">Time of the event, in nanoseconds.</param>
    /// <param name="pixelDensity">Pixel density of the window, for example 2 on a high-resolution display.</param>
    public static Vector2 ToWheelNotches(Vector2 scroll, ulong time, float pixelDensity)
    {
        // On Windows, the reported notches already scroll at a suitable speed.
        if (OperatingSystem.IsWindows())
            return scroll;
        // Values that a mouse wheel can't report come from a touchpad. Other values are part of the same swipe if they follow soon after.
        if (!IsWheelMovement(scroll.X) || !IsWheelMovement(scroll.Y))
            swipeEnd = time + MaxPauseNanoseconds;
        else if (time > swipeEnd)
            return scroll;
        return scroll * (PixelsPerNotch * pixelDensity / GameScreen.Scale / ScrollView.WheelStep);
    }

    static bool IsWheelMovement(float notches) => Math.Abs(notches * wheelStepsPerNotch - MathF.Round(notches * wheelStepsPerNotch)) < .01f;
}
