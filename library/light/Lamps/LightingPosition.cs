using System.Numerics;

namespace Casolet.Light;

/// <summary>The plane of the 2D lights in the 3D world. FLIPPED means that the plane is seen from the other side.</summary>
public enum CoreAxis { XY, XYFLIPPED, XZ, XZFLIPPED }

/// <summary>Whether developer tools show the objects that draw the lights.</summary>
public enum ManagerInternal { HideInHierarchy, ShowInHierarchy }

[DataInclude]
public sealed class Light2DSettings
{
    public CoreAxis coreAxis;
    public int maxLightSize = 100;
    public ManagerInternal managerInternal;

    public static Light2DSettings? Instance { get; internal set; }
}

public static class Lighting2D
{
    public static CoreAxis CoreAxis => Light2DSettings.Instance?.coreAxis ?? CoreAxis.XY;
}

/// <summary>Converts 3D positions and rotations to the 2D coordinates that the lights use.</summary>
public static class LightingPosition
{
    static (int Frame, Rect Rect) main = (-1, default);

    /// <summary>The area that the main camera sees, plus a margin. Lights outside this area aren't drawn.</summary>
    internal static Rect MainCameraRect
    {
        get
        {
            if (main.Frame != Clock.Frame)
                main = (Clock.Frame, Camera.Main is { } camera ? GetWorldRect(camera) : default);
            return main.Rect;
        }
    }

    public static Vector2 GetPosition2D(Vector3 position) => Lighting2D.CoreAxis switch
    {
        CoreAxis.XY => new(position.X, position.Y),
        CoreAxis.XYFLIPPED => new(-position.X, position.Y),
        CoreAxis.XZ => new(position.X, -position.Z),
        CoreAxis.XZFLIPPED => new(position.X, position.Z),
        _ => default,
    };

    /// <summary>Returns the object's rotation in the plane in which lights are drawn, in degrees. The plane is XY or XZ.</summary>
    public static float GetRotation2D(StageObject thing) => Lighting2D.CoreAxis switch
    {
        CoreAxis.XY => thing.Turn,
        CoreAxis.XYFLIPPED => -thing.Turn,
        CoreAxis.XZ => thing.LocalEuler.Y - 180,
        CoreAxis.XZFLIPPED => -thing.LocalEuler.Y,
        _ => 0,
    };

    /// <summary>Returns the area in which the camera draws lights. It is slightly larger than the camera's view.</summary>
    public static Rect GetWorldRect(Camera camera)
    {
        var (at, size) = (GetPosition2D(camera.Object.Position), camera.View.Size * (1 + 2 * RenderObjectPass.RelativeLightTextureMargin));
        return new Rect(at.X - size.X / 2, at.Y - size.Y / 2, size.X, size.Y);
    }
}
