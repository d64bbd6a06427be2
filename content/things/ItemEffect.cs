namespace Casolet.Content.Things;

/// <summary>A particle effect of an item, such as steam.</summary>
/// <param name="Name">The end of the name of its template: Gfx_House_*.blueprint in content/common/Particles/NonUI/House.</param>
/// <param name="At">Where the particles appear. In rotations in which the item hides this point, there is no effect.</param>
/// <param name="Size">The size of the particles and their paths, relative to the template.</param>
public sealed record ItemEffect(string Name, Vector3 At, float Size);
