using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Draws static objects, such as furniture, to textures (sheets) and reuses these in later frames. Otherwise, a moving camera would redraw every
/// object in every frame, which is slow.
/// </summary>
sealed class StaticObjectCache(int orders)
{
    /// <summary>Largest width and height of a cached texture, in pixels. Objects that need a larger one are drawn directly.</summary>
    const int MaxTextureSide = 4096;

    /// <summary>
    /// If a world unit is shown on this many pixels of the screen or fewer, cached textures have double resolution and are scaled down. Otherwise,
    /// thin lines would have gaps.
    /// </summary>
    const float MinPixelsPerUnit = 60;

    /// <summary>Empty pixels around a cached texture, so that it doesn't have to be enlarged when an object at its edge moves slightly.</summary>
    const int Margin = 24;

    readonly List<Sheet> all = [];
    readonly List<Renderer> together = [];
    int used;
    int newSheetsLeft;
    bool canRescale;
    float lastScale;

    /// <summary>Pixels per world unit.</summary>
    float Scale { get; set; }

    bool IsZooming => lastScale != 0 && lastScale != Scale;

    /// <summary>Begins a frame. Returns the camera's view, rounded to whole pixels so that images stay sharp.</summary>
    public Rect Begin(Rect view)
    {
        used = 0;
        // Behind the loading page, draw only one new sheet per frame. Otherwise, the loading page would stutter.
        newSheetsLeft = Uploads.AreLimited ? 1 : int.MaxValue;
        // After zooming, redraw only one sheet per frame at the new size, because each one can take 80 ms.
        canRescale = true;
        (lastScale, Scale) = (Scale, GameScreen.PixelSize.Height / view.Height);
        return view with { X = MathF.Round(view.X * Scale) / Scale, Y = MathF.Round(view.Y * Scale) / Scale };
    }

    /// <summary>Draws as many of the next objects as possible with a single cached texture.</summary>
    /// <returns>The number of objects that the caller can skip. 0 if the first one can't be cached.</returns>
    public int Draw(ReadOnlySpan<Renderer> next, ReadOnlySpan<byte> layers, uint viewLayers, Rect view, DrawList list)
    {
        var order = GetCachedTextureNumber(next[0]);
        if (order <= 0)
            return 0;
        together.Clear();
        var count = 0;
        for (; count < next.Length; count++)
        {
            if ((viewLayers >> layers[count] & 1) == 0)
                continue;
            if (GetCachedTextureNumber(next[count]) != order)
                break;
            next[count].LastVisibleScreenDrawNumber = Camera.ScreenDrawCount;
            together.Add(next[count]);
        }
        if (used == all.Count)
            all.Add(new());
        if (all[used++].Draw(together, view, Scale, IsZooming, list, canBegin: newSheetsLeft > 0, ref canRescale))
            newSheetsLeft--;
        return count;
    }

    /// <summary>Ends a frame. Frees the cached textures that weren't used in it.</summary>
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

    // Returns 0 for renderers that can't be cached, such as animated ones.
    int GetCachedTextureNumber(Renderer renderer) =>
        renderer is not (Graphic or ParticleSystem or SkeletonRenderer { ChangesInSteps: true }) && renderer.Material == null
            && renderer.MaskUse == MaskUse.None && renderer.SortingLayer == SortingLayers.Default
            ? renderer.OrderInLayer / orders
            : 0;

    sealed class Sheet
    {
        DrawList now = new(), before = new();
        RenderTarget? picture;
        Rect area;
        float scale;
        bool isMoving, isStale;

        /// <param name="canBegin">Whether a new sheet can be drawn in this frame.</param>
        /// <param name="canRescale">Whether a sheet can be redrawn at another size in this frame. Set to false after drawing one.</param>
        /// <returns>Whether a new sheet was drawn.</returns>
        public bool Draw(List<Renderer> renderers, Rect view, float wanted, bool isZooming, DrawList list, bool canBegin, ref bool canRescale)
        {
            var bounds = renderers[0].WorldBounds;
            foreach (var renderer in renderers)
                bounds = bounds.Union(renderer.WorldBounds);
            if (!bounds.Overlaps(view))
                return false;
            (now, before) = (before, now);
            now.Begin();
            var (isNew, missing) = (!picture.Exists(), Uploads.MissingCount);
            foreach (var renderer in renderers)
                now.Add(renderer, isInView: renderer.WorldBounds.Overlaps(view));
            if (isNew && (!canBegin || Uploads.MissingCount > missing))
            {
                isMoving = false;
                Uploads.ContinueInNextFrame();
                return false;
            }
            var wasMoving = isMoving;
            isMoving = !now.HasSameContent(before);
            isStale |= isMoving || !picture.Exists();
            var fine = wanted > MinPixelsPerUnit ? wanted : wanted * 2;
            var isTooLarge = MathF.Max(bounds.Width, bounds.Height) * fine > MaxTextureSide - 2 * Margin;
            if (isMoving && wasMoving || isTooLarge)
            {
                foreach (var renderer in renderers)
                    if (renderer.WorldBounds.Overlaps(view))
                        list.Add(renderer);
            }
            else
            {
                if (isStale || scale != fine && !isZooming && canRescale)
                {
                    Redraw(bounds, fine);
                    canRescale = false;
                }
                list.Material = null;
                list.Clip = null;
                list.UseSpriteMasks(MaskUse.None);
                list.AddQuad(picture, Matrix3x2.Identity, area, Vector2.Zero, Vector2.One, Color32.White);
            }
            // Request another frame, so that the cached texture is updated as soon as the objects and the zoom stop changing.
            if (isMoving || scale != fine && !isTooLarge)
                Scene.Changed();
            return isNew && picture.Exists();
        }

        public void Forget()
        {
            picture?.Destroy();
            picture = null;
        }

        void Redraw(Rect bounds, float newScale)
        {
            if (!picture.Exists() || scale != newScale || !area.Union(bounds).Equals(area))
            {
                var low = new Vector2(MathF.Floor(bounds.X * newScale) - Margin, MathF.Floor(bounds.Y * newScale) - Margin);
                var size = new Vector2(MathF.Ceiling(bounds.Right * newScale), MathF.Ceiling(bounds.Top * newScale)) + new Vector2(Margin) - low;
                if (!picture.Exists() || picture.Size != size)
                {
                    picture?.Destroy();
                    picture = new RenderTarget((int)size.X, (int)size.Y);
                }
                (area, scale) = (Rect.FromCorners(low / newScale, (low + size) / newScale), newScale);
            }
            var screen = RenderTarget.Active;
            RenderTarget.Active = picture;
            RenderTarget.Clear(Color.Clear);
            now.Draw(Camera.CreateProjection(area));
            RenderTarget.Active = screen;
            isStale = false;
        }
    }
}
