namespace Casolet.Build;

/// <summary>A finished file of the game's content.</summary>
/// <param name="Bundle">The bundle that it goes into; empty for what is built in.</param>
/// <param name="Path">As the game asks for it.</param>
sealed record Product(string Bundle, string Path, byte[] Bytes);
