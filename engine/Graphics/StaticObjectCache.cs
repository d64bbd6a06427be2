using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Draws objects that rarely change, such as furniture, to textures (sheets) and reuses these in later frames. Otherwise, a moving camera would
/// redraw every object in every frame, which is slow. If an object changes, only that part of its sheet is redrawn.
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

    /// <summary>Empty pixels around a sheet, so that it doesn't have to be enlarged whenever an object at its edge moves.</summary>
    const int Margin = 64;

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
        // Particles change all the time. They are only cached if they are between other objects.
        if (together.TrueForAll(static renderer => renderer is ParticleSystem))
            return 0;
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

    // Returns 0 for renderers that can't be cached.
    int GetCachedTextureNumber(Renderer renderer) =>
        renderer is not Graphic && renderer.Material == null && renderer.MaskUse == MaskUse.None && renderer.SortingLayer == SortingLayers.Default
            ? renderer.OrderInLayer / orders
            : 0;

    /// <summary>How an object looks in a frame.</summary>
    /// <param name="Area">The area that the object's triangles cover, in world coordinates.</param>
    /// <param name="Hash">A hash of the triangles and their textures.</param>
    readonly record struct Look(Renderer Renderer, Rect Area, ulong Hash);

    /// <summary>A texture that shows several objects.</summary>
    sealed class Sheet
    {
        static readonly DrawList scratch = new();

        List<Look> looks = [], lastLooks = [];

        /// <summary>The parts of the texture that must be redrawn, in world coordinates. They don't overlap.</summary>
        readonly List<Rect> changes = [];
        RenderTarget? picture;
        Rect area;
        float scale;

        /// <param name="canBegin">Whether a new sheet can be drawn in this frame.</param>
        /// <param name="canRescale">Whether a sheet can be redrawn at another size in this frame. Set to false after drawing one.</param>
        /// <returns>Whether a new sheet was drawn.</returns>
        public bool Draw(List<Renderer> renderers, Rect view, float wanted, bool isZooming, DrawList list, bool canBegin, ref bool canRescale)
        {
            Rect? all = null;
            foreach (var renderer in renderers)
                // A particle system without particles has no size.
                if (renderer.WorldBounds is { Width: > 0 } own)
                    all = all?.Union(own) ?? own;
            if (all is not { } bounds || !bounds.Overlaps(view))
                return false;
            var (isNew, missing) = (!picture.Exists(), Uploads.MissingCount);
            (looks, lastLooks) = (lastLooks, looks);
            looks.Clear();
            scratch.Begin();
            foreach (var renderer in renderers)
            {
                var (covered, hash) = scratch.AddAndDescribe(renderer, isInView: renderer.WorldBounds.Overlaps(view));
                looks.Add(new(renderer, covered, hash));
            }
            if (isNew && (!canBegin || Uploads.MissingCount > missing))
            {
                Uploads.ContinueInNextFrame();
                return false;
            }
            FindChanges();
            var fine = wanted > MinPixelsPerUnit ? wanted : wanted * 2;
            if (MathF.Max(bounds.Width, bounds.Height) * fine > MaxTextureSide - 2 * Margin)
            {
                foreach (var renderer in renderers)
                    if (renderer.WorldBounds.Overlaps(view))
                        list.Add(renderer);
                return false;
            }
            if (isNew || scale != fine && !isZooming && canRescale)
            {
                Resize(bounds, fine);
                canRescale = false;
            }
            else if (!area.Contains(bounds.Min) || !area.Contains(bounds.Max))
                Resize(bounds.Union(area), scale);
            RedrawChanges(view);
            list.Material = null;
            list.Clip = null;
            list.UseSpriteMasks(MaskUse.None);
            list.AddQuad(picture, Matrix3x2.Identity, area, Vector2.Zero, Vector2.One, Color32.White);
            // Request another frame, so that the sheet is redrawn at the right size as soon as the zoom stops changing.
            if (scale != fine)
                Scene.Changed();
            return isNew;
        }

        public void Forget()
        {
            picture?.Destroy();
            picture = null;
        }

        // Finds objects that have changed, were added or removed, or have moved in front of others.
        void FindChanges()
        {
            var next = 0;
            foreach (var look in looks)
            {
                var index = FindLastLook(look.Renderer, next);
                var last = index < 0 ? default : lastLooks[index];
                if (look.Hash != last.Hash || index < next)
                {
                    AddChange(look.Area);
                    AddChange(last.Area);
                }
                if (index < 0)
                    continue;
                lastLooks[index] = default;
                next = Math.Max(next, index + 1);
            }
            foreach (var removed in lastLooks)
                AddChange(removed.Area);
        }

        int FindLastLook(Renderer renderer, int likelyIndex)
        {
            for (var i = 0; i < lastLooks.Count; i++)
                if ((likelyIndex + i) % lastLooks.Count is var index && lastLooks[index].Renderer == renderer)
                    return index;
            return -1;
        }

        void AddChange(Rect change)
        {
            if (change.Width <= 0)
                return;
            for (var i = changes.Count - 1; i >= 0; i--)
                if (changes[i].Overlaps(change))
                {
                    change = change.Union(changes[i]);
                    changes.RemoveAt(i);
                    // The larger part can overlap others, so check all of them again.
                    i = changes.Count;
                }
            changes.Add(change);
        }

        void Resize(Rect bounds, float newScale)
        {
            var low = new Vector2(MathF.Floor(bounds.X * newScale), MathF.Floor(bounds.Y * newScale)) - new Vector2(Margin);
            var size = new Vector2(MathF.Ceiling(bounds.Right * newScale), MathF.Ceiling(bounds.Top * newScale)) + new Vector2(Margin) - low;
            if (!picture.Exists() || picture.Size != size)
            {
                picture?.Destroy();
                picture = new RenderTarget((int)size.X, (int)size.Y);
            }
            (area, scale) = (Rect.FromCorners(low / newScale, (low + size) / newScale), newScale);
            changes.Clear();
            changes.Add(area);
        }

        void RedrawChanges(Rect view)
        {
            for (var i = changes.Count - 1; i >= 0; i--)
                if (changes[i].Overlaps(view))
                {
                    Redraw(changes[i], view);
                    changes.RemoveAt(i);
                }
        }

        void Redraw(Rect part, Rect view)
        {
            // Round to whole pixels.
            var (min, max) = (Vector2.Truncate((part.Min - area.Min) * scale), Vector2.Truncate((part.Max - area.Min) * scale) + Vector2.One);
            part = Rect.FromCorners(area.Min + min / scale, area.Min + max / scale);
            scratch.Begin();
            foreach (var look in looks)
                if (look.Area.Overlaps(part))
                    scratch.Add(look.Renderer, isInView: look.Renderer.WorldBounds.Overlaps(view));
            var screen = RenderTarget.Active;
            RenderTarget.Active = picture;
            DrawingArea.LimitTo(Rect.FromCorners(min, max));
            DrawingArea.BeginClipping();
            RenderTarget.Clear(Color.Clear);
            DrawingArea.EndClipping();
            scratch.Draw(Camera.CreateProjection(area));
            RenderTarget.Active = screen;
        }
    }
}
