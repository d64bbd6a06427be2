namespace Casolet.Launcher;

/// <summary>Identifies the program, for example to the local analytics server.</summary>
public static class Package
{
    public const string Name = "com.casolet.home";
}
