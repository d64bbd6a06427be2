namespace Casolet.Content.Things.Shared;

/// <summary>What one sees through a window when it is dark outside.</summary>
public static class Nightfall
{
    /// <summary>A window whose view follows the hour.</summary>
    /// <param name="window">Gets what it puts the colors of its view through.</param>
    public static Thing Over(Func<Func<Vector3, Vector3>, Thing> window)
    {
        var made = window(static color => color);
        made.AtNight = window(Dim);
        return made;
    }

    // Everything turns blue; what was bright catches the moon.
    static Vector3 Dim(Vector3 day)
    {
        var bright = Vector3.Dot(day, new(.3f, .5f, .2f));
        return Vector3.Lerp(Vector3.Lerp(Rgb(0x2F3C92), Rgb(0x93A6EE), bright * bright), day * Rgb(0x8C9AE6), .3f);
    }
}
