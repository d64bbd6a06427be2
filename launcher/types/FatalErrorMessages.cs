namespace Casolet.Launcher;

/// <summary>Messages for errors that prevent the game from starting or continuing. They need no files, because any file may be missing.</summary>
public static class FatalErrorMessages
{
    public const string Title = "Note";

    public const string DiskFull = "There is not enough space on your device, please clear the space and try again. "
        + "If any help is needed, please contact customer service.";

    public const string Network = "Network error. Please check your connection.";

    public const string Damaged = "The app file is damaged, please download it again from the app store and install it again. "
        + "If any help is needed, please contact customer service.";

    public const string Folder = "Casolet can’t read or write the files that keep your home. "
        + "Please make sure that they are yours, not write-protected and not in use by another program, then start the game again.";

    public const string NotResponding = "Casolet is already open, but it isn’t responding. Please close it, then start it again.";

    public const string Settings = "Casolet can’t read settings.json, so your last settings stay as they were. "
        + "The file is kept as settings.json.damaged.";

    public const string Graphics = "Casolet can’t draw: it needs OpenGL 3.3. "
        + "Please update the driver of your graphics card, then start the game again.";
}
