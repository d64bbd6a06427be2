/*
 * Sends ad requests to the platform as an action number with a text, without waiting for a result;
 * while Host is null, they are dropped silently.
 */
using System.Globalization;

namespace Casolet.Platform;

/// <summary>For most ads, use <see cref="VTNative"/> instead of this class.</summary>
public static class VTAdUtils
{
    public const int ACTION_VOID_SHOW_CHARTBOOST = 2000;
    public const int ACTION_VOID_SET_AD_SWITCH = 2100;

    /// <summary>
    /// The position of a value is what gets sent, LEVEL_RESUME as "2" for example, so reordering
    /// these or inserting one changes the request.
    /// </summary>
    public enum ChartboostLevel
    {
        LEVEL_START_UP,
        LEVEL_CLICK_PLAY_BUTTON,
        LEVEL_RESUME,
        LEVEL_PICTURE,
        LEVEL_LOADING_IN_GAME,
        LEVEL_LOADING_OUT_GAME,
    }

    public static IPlatformServices? Host { get; set; }

    public static void ShowChartboost(ChartboostLevel location) =>
        Host?.Send(ACTION_VOID_SHOW_CHARTBOOST, ((int)location).ToString(CultureInfo.InvariantCulture));

    public static void SetAdSwitch(string switchTag) => Host?.Send(ACTION_VOID_SET_AD_SWITCH, switchTag);
}
