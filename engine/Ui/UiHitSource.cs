using System.Numerics;

namespace Casolet.Engine;

/// <summary>Finds the UI objects under the pointer, from front to back.</summary>
sealed class UiHitSource : IPointerHitSource
{
    public void Collect(Vector2 screenPoint, List<PointerHit> hits)
    {
        var renderers = DrawOrder.GetSortedRenderers();
        for (var c = Camera.All.Count - 1; c >= 0; c--)
        {
            var camera = Camera.All[c];
            if (camera.Target.Exists())
                continue;
            var world = camera.ScreenToWorld(screenPoint);
            for (var i = renderers.Length - 1; i >= 0; i--)
                if (renderers[i] is Graphic { IsHitTarget: true, IsActiveAndEnabled: true } graphic
                    && camera.CanSee(graphic.Object) && graphic.IsHit(new Vector2(world.X, world.Y)))
                    hits.Add(new PointerHit(graphic.Object, true));
        }
    }
}
