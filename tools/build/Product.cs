namespace Casolet.Build;

/// <summary>A finished file of the game's content.</summary>
/// <param name="Bundle">The bundle that it goes into; empty for what is built in.</param>
/// <param name="Path">As the game asks for it.</param>
/// <param name="Source">The file that people edit, where it is this one.</param>
sealed record Product(string Bundle, string Path, byte[] Bytes, string? Source = null);
