namespace Casolet.Launcher;

/// <summary>The program's package identifier.</summary>
public static class Package
{
    public const string Name = "com.casolet.home";
}
