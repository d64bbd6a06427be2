using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>New pictures on their way to the card. Behind a cover they can come a few at a time, so that what covers them goes on moving.</summary>
public static class Uploads
{
    static readonly Texture nothing = new(1, 1);
    static TimeSpan spent;

    /// <summary>What the new pictures of a frame may take, of those that are merely shown. The next frames show the others.</summary>
    public static TimeSpan MostInAFrame { get; set; } = TimeSpan.MaxValue;

    /// <summary>Whether the screen shows all that it should.</summary>
    public static bool AreDone { get; private set; } = true;

    /// <summary>Whether it is the player's screen that is drawn: pictures that are taken are whole.</summary>
    internal static bool AreSpread { get; private set; }

    internal static void Begin()
    {
        (AreSpread, spent) = (MostInAFrame != TimeSpan.MaxValue, default);
        AreDone = true;
    }

    internal static void End() => AreSpread = false;

    /// <summary>The texture, or nothing for now.</summary>
    internal static Texture Admit(Texture texture)
    {
        if (texture.IsOnCard)
            return texture;
        var began = Stopwatch.GetTimestamp();
        var isThere = spent < MostInAFrame && texture.TryUpload();
        spent += Stopwatch.GetElapsedTime(began);
        if (isThere)
            return texture;
        AreDone = false;
        Scene.Changed();
        return nothing;
    }
}
