namespace Casolet.Content.Things.Shared;

/// <summary>Creates windows whose view is darker at night.</summary>
public static class Nightfall
{
    /// <summary>Creates a window with different views for day and night.</summary>
    /// <param name="window">Creates the model of the window. Its argument is a function that converts the colors of the view.</param>
    public static Thing Over(Func<Func<Vector3, Vector3>, Thing> window)
    {
        var made = window(static color => color);
        made.AtNight = window(Dim);
        return made;
    }

    // Converts a color by day to one at night. Colors become dark and blue, and bright ones look lit by the moon.
    static Vector3 Dim(Vector3 day)
    {
        var bright = Vector3.Dot(day, new(.3f, .5f, .2f));
        return Vector3.Lerp(Vector3.Lerp(Rgb(0x2F3C92), Rgb(0x93A6EE), bright * bright), day * Rgb(0x8C9AE6), .3f);
    }
}
