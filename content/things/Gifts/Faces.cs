namespace Casolet.Content.Things.Gifts;

/// <summary>Adds faces to animals and objects.</summary>
static class Faces
{
    /// <summary>Adds eyes and red cheeks to a head that faces the front.</summary>
    /// <param name="apart">The distance of each eye from the middle of the face, relative to the size of the head.</param>
    /// <param name="eye">The radius of each eye, in units of the 3D model.</param>
    /// <param name="up">The height of the eyes above the middle of the face, relative to the size of the head.</param>
    public static void Face(this Model3D on, Shape head, Vector3 middle, double apart = .42, double eye = .3, double up = .1, bool asleep = false)
    {
        foreach (var side in new[] { -1, 1 })
        {
            Vector3 Skin(double x, double z) => Leaves.FindSurfacePoint(head, middle, Vector3.Normalize(V(side * x, 1, z)));
            var at = Skin(apart, up);
            on.Add(Surfaces.Ink, asleep
                ? BentRod(at + V(-eye * 1.6, .05, eye * .5), at + V(0, .15, -eye * 1.5), at + V(eye * 1.6, .05, eye * .5), .16, .16)
                : Egg(at, V(eye, eye * .8, eye * 1.2)));
            on.Add(Cloth.Felt(0xF9A8A0), Egg(Skin(apart * 1.6, up - .32), V(eye * 1.4, eye * .8, eye)));
        }
    }
}
