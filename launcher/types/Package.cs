namespace Casolet.Launcher;

/// <summary>Contains the game's application ID.</summary>
public static class Package
{
    public const string Name = "com.casolet.home";
}
