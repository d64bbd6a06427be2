namespace Casolet.Build;

/// <summary>A finished file of the game's content.</summary>
/// <param name="Bundle">The bundle that contains the file. Empty for files that are built into the program.</param>
/// <param name="Path">The path by which the game loads the file.</param>
/// <param name="Source">The path of the source file, if it is used without changes. Otherwise null.</param>
sealed record BuiltFile(string Bundle, string Path, byte[] Bytes, string? Source = null);
