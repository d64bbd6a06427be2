using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Pictures of what lies still before a camera, in layers. Where many things lie over each other, as in a furnished room, a
/// camera that only moves would otherwise fill all their pixels anew in every frame.
/// </summary>
sealed class Sheets(int orders)
{
    /// <summary>Pixels of a picture's side. What is larger is drawn directly.</summary>
    const int Largest = 4096;

    /// <summary>Pixels of the window in one of the game's.</summary>
    const float SmallScreen = .75f;

    /// <summary>Pixels around a new sheet, so that a small movement at its edge needs no other one.</summary>
    const int Margin = 24;

    readonly List<Sheet> all = [];
    readonly List<Renderer> together = [];
    int used;
    float lastScale;

    /// <summary>How many pixels a unit of the world has.</summary>
    float Scale { get; set; }

    bool IsZooming => lastScale != 0 && lastScale != Scale;

    /// <summary>The view, moved to whole pixels, so that pictures stay as sharp as what they show.</summary>
    public Rect Begin(Rect view)
    {
        used = 0;
        (lastScale, Scale) = (Scale, GameScreen.PixelSize.Height / view.Height);
        return view with { X = MathF.Round(view.X * Scale) / Scale, Y = MathF.Round(view.Y * Scale) / Scale };
    }

    /// <summary>
    /// Draws the renderers that come next, as far as one picture can show them. What the camera doesn't see parts nothing: a spark of the
    /// interface may lie between two rooms.
    /// </summary>
    /// <returns>How many it has dealt with.</returns>
    public int Draw(ReadOnlySpan<Renderer> next, ReadOnlySpan<byte> layers, uint viewLayers, Rect view, DrawList list)
    {
        var order = OrderOf(next[0]);
        if (order <= 0)
            return 0;
        together.Clear();
        var count = 0;
        for (; count < next.Length; count++)
        {
            if ((viewLayers >> layers[count] & 1) == 0)
                continue;
            if (OrderOf(next[count]) != order)
                break;
            next[count].LastSeen = Camera.Drawing;
            together.Add(next[count]);
        }
        if (used == all.Count)
            all.Add(new());
        all[used++].Draw(together, view, Scale, IsZooming, list);
        return count;
    }

    /// <summary>Gives back what this frame had no use for.</summary>
    public void End()
    {
        for (var i = used; i < all.Count; i++)
            all[i].Forget();
    }

    public void Forget()
    {
        used = 0;
        End();
    }

    // Materials may change by themselves; masks cut by what lies elsewhere.
    int OrderOf(Renderer renderer) =>
        renderer is not (Graphic or ParticleSystem) && renderer.Material == null && renderer.MaskUse == MaskUse.None
            && renderer.SortingLayer == SortingLayers.Default
            ? renderer.OrderInLayer / orders
            : 0;

    sealed class Sheet
    {
        DrawList now = new(), before = new();
        RenderTarget? picture;
        Rect area;
        float scale;
        bool isMoving, isStale;

        public void Draw(List<Renderer> renderers, Rect view, float wanted, bool isZooming, DrawList list)
        {
            var bounds = renderers[0].WorldBounds;
            foreach (var renderer in renderers)
                bounds = bounds.Union(renderer.WorldBounds);
            if (!bounds.Overlaps(view))
                return;
            (now, before) = (before, now);
            now.Begin();
            foreach (var renderer in renderers)
                now.Add(renderer);
            var wasMoving = isMoving;
            isMoving = !now.HoldsTheSameAs(before);
            isStale |= isMoving || !picture.Exists();
            // On small screens pictures are much finer than pixels: drawn larger and then shrunk, thin lines stay whole.
            var fine = GameScreen.Scale > SmallScreen ? wanted : wanted * 2;
            if (isMoving && wasMoving || MathF.Max(bounds.Width, bounds.Height) * fine > Largest - 2 * Margin)
            {
                foreach (var renderer in renderers)
                    if (renderer.WorldBounds.Overlaps(view))
                        list.Add(renderer);
            }
            else
            {
                if (isStale || scale != fine && !isZooming)
                    Paint(bounds, fine);
                list.Material = null;
                list.Clip = null;
                list.UseSpriteMasks(MaskUse.None);
                list.Quad(picture, Matrix3x2.Identity, area, Vector2.Zero, Vector2.One, Color32.White);
            }
            // What moves or is stretched now gets its picture as soon as it rests.
            if (isMoving || scale != fine && isZooming)
                Scene.Changed();
        }

        public void Forget()
        {
            picture?.Destroy();
            picture = null;
        }

        void Paint(Rect bounds, float wanted)
        {
            if (!picture.Exists() || scale != wanted || !area.Union(bounds).Equals(area))
            {
                var low = new Vector2(MathF.Floor(bounds.X * wanted) - Margin, MathF.Floor(bounds.Y * wanted) - Margin);
                var size = new Vector2(MathF.Ceiling(bounds.Right * wanted), MathF.Ceiling(bounds.Top * wanted)) + new Vector2(Margin) - low;
                if (!picture.Exists() || picture.Size != size)
                {
                    picture?.Destroy();
                    picture = new RenderTarget((int)size.X, (int)size.Y);
                }
                (area, scale) = (Rect.Between(low / wanted, (low + size) / wanted), wanted);
            }
            var screen = RenderTarget.Active;
            RenderTarget.Active = picture;
            RenderTarget.Clear(Color.Clear);
            now.Draw(Camera.Projection(area));
            RenderTarget.Active = screen;
            isStale = false;
        }
    }
}
