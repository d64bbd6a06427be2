namespace Casolet.Launcher;

/// <summary>What the program is called among other programs.</summary>
public static class Package
{
    public const string Name = "com.casolet.home";
}
