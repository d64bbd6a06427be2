using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// The root of UI objects. It fills the view of its camera, and its scale converts canvas units to world units. A canvas inside another canvas only
/// changes the drawing order of its objects.
/// </summary>
public sealed class Canvas : Component
{
    Camera? worldCamera;

    public Camera? WorldCamera { get => worldCamera; set => Set(ref worldCamera, value); }

    public Vector2 ReferenceResolution { get; set => Set(ref field, value); } = new(1080, 1920);

    /// <summary>
    /// Which side of <see cref="ReferenceResolution"/> is fitted to the screen: 0 for the width, 1 for the height. Values in between are a mixture.
    /// </summary>
    public float Match { get; set => Set(ref field, value); }

    public string SortingLayer { get; set => Set(ref field, value); } = SortingLayers.Default;

    public int OrderInLayer { get; set => Set(ref field, value); }

    /// <summary>Whether a canvas inside another canvas uses its own sorting layer and order instead of those of the root.</summary>
    public bool OverridesSorting { get; set => Set(ref field, value); }

    public bool IsRoot => Object.Parent?.GetInParents<Canvas>() == null;

    public Canvas Root
    {
        get
        {
            var root = this;
            while (root.Object.Parent?.GetInParents<Canvas>() is { } above)
                root = above;
            return root;
        }
    }

    /// <summary>Pixels of the game screen per canvas unit.</summary>
    public float ScaleFactor =>
        MathF.Pow(GameScreen.Width / ReferenceResolution.X, 1 - Match) * MathF.Pow(GameScreen.Height / ReferenceResolution.Y, Match);

    /// <summary>Converts a point on the game screen to local coordinates of an object on this canvas.</summary>
    public Vector2 ToLocal(StageObject rect, Vector2 screenPoint)
    {
        var world = Root.worldCamera.Exists() ? Root.worldCamera.ScreenToWorld(screenPoint) : new Vector3(screenPoint, 0);
        var local = rect.ToLocal(world);
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Returns the canvas whose sorting layer and order apply to an object, or null if the object isn't on a canvas.</summary>
    internal static Canvas? Sorting(StageObject thing)
    {
        Canvas? found = null;
        for (var at = thing; at != null; at = at.Parent)
            if (at.Get<Canvas>() is { } canvas)
            {
                found = canvas;
                if (canvas.OverridesSorting)
                    break;
            }
        return found;
    }

    private protected override void OnEnabledCore()
    {
        // Notify all graphics, because they may now belong to this canvas.
        Tree.Changed();
        GameScreen.Resized += FitToScreen;
        FitToScreen();
    }

    private protected override void OnDisabledCore()
    {
        Tree.Changed();
        GameScreen.Resized -= FitToScreen;
    }

    protected internal override void Destroyed() => worldCamera?.Fits.Remove(this);

    internal void FitToScreen()
    {
        if (!IsRoot)
            return;
        if (!worldCamera.Exists())
            worldCamera = Camera.All.FirstOrDefault(camera => camera.CanSee(Object));
        var size = GameScreen.Size / ScaleFactor;
        Object.EnsureRect();
        Object.AnchorMin = Object.AnchorMax = new Vector2(.5f);
        Object.Pivot = new Vector2(.5f);
        Object.SizeDelta = size;
        if (!worldCamera.Exists())
            return;
        worldCamera.Fits.Remove(this);
        worldCamera.Fits.Add(this);
        var unit = 2 * worldCamera.Size / size.Y;
        Object.LocalScale = new Vector3(unit);
        var at = worldCamera.Object.Position;
        Object.Position = new Vector3(at.X, at.Y, Object.Position.Z);
    }

    void Set<T>(ref T field, T value)
    {
        if (!TryChange(ref field, value))
            return;
        Scene.OnOrderChanged();
        if (WasCreated)
            FitToScreen();
    }
}
