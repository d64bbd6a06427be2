using System.Numerics;

namespace Casolet.Solids;

/// <summary>A transform of a shape: position, rotation, uniform scale and mirroring, with the inverse matrix.</summary>
readonly record struct Placing(Matrix4x4 LocalToModel, Matrix4x4 Back, float Size)
{
    public static readonly Placing None = new(Matrix4x4.Identity, Matrix4x4.Identity, 1);

    public static Placing Moved(Vector3 by) => new(Matrix4x4.CreateTranslation(by), Matrix4x4.CreateTranslation(-by), 1);

    public static Placing Turned(Vector3 axis, float degrees)
    {
        var turn = Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * MathF.PI / 180);
        return new(turn, Matrix4x4.Transpose(turn), 1);
    }

    public static Placing Scaled(float by) => new(Matrix4x4.CreateScale(by), Matrix4x4.CreateScale(1 / by), by);

    public static readonly Placing Mirrored = new(Matrix4x4.CreateScale(-1, 1, 1), Matrix4x4.CreateScale(-1, 1, 1), 1);

    public Placing Then(Placing next) => new(LocalToModel * next.LocalToModel, next.Back * Back, Size * next.Size);

    /// <summary>Returns the bounding box of a transformed box.</summary>
    public (Vector3 Low, Vector3 High) Around(Vector3 low, Vector3 high)
    {
        var middle = Vector3.Transform((low + high) / 2, LocalToModel);
        var half = (high - low) / 2;
        var reach = Vector3.Abs(new(LocalToModel.M11, LocalToModel.M12, LocalToModel.M13)) * half.X
            + Vector3.Abs(new(LocalToModel.M21, LocalToModel.M22, LocalToModel.M23)) * half.Y
            + Vector3.Abs(new(LocalToModel.M31, LocalToModel.M32, LocalToModel.M33)) * half.Z;
        return (middle - reach, middle + reach);
    }
}
