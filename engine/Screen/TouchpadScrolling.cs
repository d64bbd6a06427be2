using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Makes lists follow the fingers on a touchpad. SDL reports touchpads as mouse wheels that turn by many small fractions of a notch.
/// </summary>
static class TouchpadScrolling
{
    /// <summary>Finger movement that is reported as one notch, in pixels. 10 on macOS and Wayland, 15 on X11.</summary>
    const float PixelsPerNotch = 12;

    /// <summary>Longest pause between two events of the same swipe, in nanoseconds.</summary>
    const ulong MaxPause = 300_000_000;

    // The smallest movement of a mouse wheel is a whole notch on macOS. On Linux, mouse wheels with a high resolution report multiples of 1/120.
    static readonly float wheelStepsPerNotch = OperatingSystem.IsMacOS() ? 1 : 120;

    static ulong swipeEnd;

    /// <summary>Returns by how many notches a mouse wheel would have to turn for the same scroll distance.</summary>
    /// <param name="scroll">Reported movement, in notches.</param>
    /// <param name="time">Time of the event, in nanoseconds.</param>
    /// <param name="pixelDensity">Number of window pixels per pixel of <see cref="PixelsPerNotch"/>.</param>
    public static Vector2 ToWheelNotches(Vector2 scroll, ulong time, float pixelDensity)
    {
        // Windows converts the movement to notches with a suitable speed.
        if (OperatingSystem.IsWindows())
            return scroll;
        // Within a swipe, a movement can also be a whole notch by chance.
        if (!IsWheelMovement(scroll.X) || !IsWheelMovement(scroll.Y))
            swipeEnd = time + MaxPause;
        else if (time > swipeEnd)
            return scroll;
        return scroll * (PixelsPerNotch * pixelDensity / GameScreen.Scale / ScrollView.WheelStep);
    }

    static bool IsWheelMovement(float notches) => Math.Abs(notches * wheelStepsPerNotch - MathF.Round(notches * wheelStepsPerNotch)) < .01f;
}
