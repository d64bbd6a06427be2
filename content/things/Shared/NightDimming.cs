namespace Casolet.Content.Things.Shared;

/// <summary>Creates windows with a view that gets darker at night.</summary>
public static class NightDimming
{
    /// <summary>Creates a window with a view that is darker at night.</summary>
    /// <param name="window">Creates the window. Receives a function that adapts each color of the view to day or night.</param>
    public static Model3D Over(Func<Func<Vector3, Vector3>, Model3D> window)
    {
        var made = window(static color => color);
        made.AtNight = window(Dim);
        return made;
    }

    /// <summary>Converts a color of the landscape behind a window from day to night.</summary>
    public static Vector3 Dim(Vector3 day)
    {
        var bright = Vector3.Dot(day, new(.3f, .5f, .2f));
        return Vector3.Lerp(Vector3.Lerp(Rgb(0x2F3C92), Rgb(0x93A6EE), bright * bright), day * Rgb(0x8C9AE6), .3f);
    }
}
