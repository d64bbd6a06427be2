using System.IO.Hashing;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// Collects the triangles of one view and draws them with few draw calls. Consecutive triangles with the same material share a call if
/// their textures are on the same <see cref="TexturePage"/>. The buffers are reused in every frame.
/// </summary>
public sealed unsafe partial class DrawList
{
    const int MaxClipsPerCall = 8;

    // OpenGL only uses the mipmap if more texels than this fall on one pixel, in x or y. Depends on BIAS in ShaderProgram.
    const float MaxTexelsPerPixelWithoutMipmap = 2.1f;

    /// <summary>Number of vertices at which <see cref="DrawIfLarge"/> draws. Smaller values take more processor time in software renderers.</summary>
    const int LargeVertexCount = 40_000;

    /// <summary>The state and the indices of one draw call.</summary>
    struct Call
    {
        public Material? Material;
        public Blend Blend;
        public int FirstIndex, IndexCount, FirstClip, ClipCount;
        public DrawFeatures Features;
        public Stencil Stencil;
        public byte StencilLevel;
        public byte ShadowedCharacterNumber;

        /// <summary>The texture of this draw call. Null if it only uses textures on <see cref="Page"/>.</summary>
        public Texture? Texture;
        public TexturePage? Page;
    }

    readonly record struct Triangle(uint A, uint B, uint C);

    Vertex[] vertices = GC.AllocateUninitializedArray<Vertex>(4096, pinned: true);
    uint[] indices = GC.AllocateUninitializedArray<uint>(6144, pinned: true);
    int vertexCount;
    int indexCount;
    readonly List<Call> calls = [];
    readonly List<Vector4> clips = [];
    Call call;
    Texture? lastTexture;
    int lastTextureVersion;
    TexturePlace lastTexturePlace;
    int textureHash;
    Vector2 uvScale = Vector2.One;
    Vector2 uvOffset;
    Rect? clip;
    byte clipRectIndexInDrawCall;
    ExtraVertexData extraData;
    ExtraVertexData[] extraDataByVertex = [];
    int firstVertexWithoutExtraData;
    bool isExtraVertexDataSet, hasExtraVertexDataToUpload, lastUploadHadExtraVertexData;
    Material? overridingMaterial;
    float nearDepth, depthRange = 1;
    Color32 depthAsColor;
    uint vertexArray, vertexBuffer, indexBuffer, extraDataBuffer;
    int context = -1;
    int pass;
    float minDensity;

    /// <summary>Number of draw calls in the current frame.</summary>
    internal static int CallCount { get; set; }

    internal ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);

    /// <summary>The material of all triangles that are added after setting it.</summary>
    public Material? Material
    {
        get => call.Material;
        set
        {
            value = overridingMaterial ?? value;
            if (call.Material == value && call.Blend == (value?.Blend ?? Blend.Normal))
                return;
            FinishCall();
            call.Material = value;
            call.Blend = value?.Blend ?? Blend.Normal;
        }
    }

    /// <summary>Rectangle in world coordinates that clips all triangles added after setting it. Null for no clipping.</summary>
    public Rect? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            clipRectIndexInDrawCall = 0;
        }
    }

    /// <summary>Additional shader inputs. A new value applies to all vertices that are added afterwards.</summary>
    public ExtraVertexData ExtraVertexData
    {
        get => extraData;
        set
        {
            if (extraData == value)
                return;
            StoreExtraVertexData();
            extraData = value;
            isExtraVertexDataSet = value != default;
        }
    }

    /// <param name="isStretched">Whether the quad is a stretched part of a sprite, such as the middle of a panel. Such parts have no details.</param>
    public void AddQuad(Texture? texture, in Matrix3x2 place, Rect local, Vector2 uvMin, Vector2 uvMax, Color32 color,
        ShadingMode paint = ShadingMode.Picture, Color32 second = default, bool isStretched = false)
    {
        if (texture?.FullSizeCopy is { } copy && !isStretched)
        {
            var density = Vector2.Abs((uvMax - uvMin) * texture.Size / local.Size) / GetScale(place);
            texture = copy.Choose(MathF.Max(density.X, density.Y) / Camera.PixelsPerUnit, minDensity);
        }
        PrepareCall(texture, ref paint, 4, 6);
        if (color != Color32.White)
            call.Features |= DrawFeatures.Tints;
        var (low, high) = (uvMin * uvScale + uvOffset, uvMax * uvScale + uvOffset);
        if (overridingMaterial != null)
            second = depthAsColor;
        var clipIndex = clipRectIndexInDrawCall;
        var corners = vertices.AsSpan(vertexCount, 4);
        Write(ref corners[0], Vector2.Transform(local.Min, place), low);
        Write(ref corners[1], Vector2.Transform(new Vector2(local.X, local.Top), place), new Vector2(low.X, high.Y));
        Write(ref corners[2], Vector2.Transform(local.Max, place), high);
        Write(ref corners[3], Vector2.Transform(new Vector2(local.Right, local.Y), place), new Vector2(high.X, low.Y));
        AddQuadIndices();

        // Writes each field directly into the list. This is faster than preparing a vertex and then copying it.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        void Write(ref Vertex corner, Vector2 position, Vector2 uv)
        {
            corner.Position = position;
            corner.Uv = uv;
            corner.Color = color;
            corner.Second = second;
            corner.Paint = paint;
            corner.Clip = clipIndex;
            corner.Width = 0;
        }
    }

    /// <summary>Adds quads with four vertices each: lower left, upper left, upper right, lower right.</summary>
    public void AddQuads(Texture? texture, ReadOnlySpan<Vertex> corners)
    {
        if (corners.Length == 0)
            return;
        var paint = corners[0].Paint;
        PrepareCall(texture, ref paint, corners.Length, corners.Length / 4 * 6);
        for (var i = 0; i < corners.Length; i += 4)
        {
            for (var j = 0; j < 4; j++)
                CopyVertex(corners[i + j], ref vertices[vertexCount + j], paint);
            AddQuadIndices();
        }
    }

    /// <summary>Adds triangles. <paramref name="place"/> transforms them to world coordinates.</summary>
    /// <param name="extraDataByCorner">Additional shader input for each corner. Empty to use <see cref="ExtraVertexData"/> for all of them.</param>
    public void Triangles(Texture? texture, ReadOnlySpan<Vertex> corners, ReadOnlySpan<ushort> triangles, in Matrix3x2 place,
        ReadOnlySpan<Vector2> extraDataByCorner = default)
    {
        if (triangles.Length == 0)
            return;
        if (texture?.FullSizeCopy is { } copy)
        {
            ref readonly var corner = ref corners[triangles[0]];
            ref readonly var second = ref corners[triangles[1]];
            ref readonly var third = ref corners[triangles[2]];
            var texels = Cross(second.Uv - corner.Uv, third.Uv - corner.Uv) * texture.Width * texture.Height;
            var units = Cross(second.Position - corner.Position, third.Position - corner.Position) * place.GetDeterminant();
            texture = copy.Choose(MathF.Sqrt(MathF.Abs(texels / units)) / Camera.PixelsPerUnit, minDensity);
        }
        var paint = corners[0].Paint;
        PrepareCall(texture, ref paint, corners.Length, triangles.Length);
        var first = (uint)vertexCount;
        foreach (ref readonly var corner in corners)
        {
            ref var vertex = ref vertices[vertexCount++];
            CopyVertex(corner, ref vertex, paint);
            vertex.Position = Vector2.Transform(corner.Position, place);
        }
        foreach (var index in triangles)
            indices[indexCount++] = first + index;
        call.IndexCount += triangles.Length;
        if (extraDataByCorner.Length == corners.Length)
            StoreExtraVertexData((int)first, extraDataByCorner);
    }

    /// <summary>Uses one material for all objects that are added from now on. Null to use their own materials.</summary>
    /// <param name="near">The z coordinate at which the second vertex color is black.</param>
    /// <param name="far">The z coordinate at which the second vertex color is white.</param>
    internal void OverrideMaterial(Material? material, float near, float far)
    {
        overridingMaterial = material;
        (nearDepth, depthRange) = (near, far - near);
    }

    /// <summary>Adds the triangles of a renderer to this list. Logs its exceptions instead of throwing them.</summary>
    /// <param name="isInView">False if the renderer can't be seen at the moment, so that its images needn't be sharp.</param>
    internal void Add(Renderer renderer, bool isInView = true)
    {
        // Particles have no details that could look blurred. After a small window was enlarged, all images that are still halved look blurred.
        minDensity = renderer is ParticleSystem ? 0
            : !Texture.AreLargeImagesHalved ? float.PositiveInfinity
            : !isInView ? 0
            : renderer is SpriteRenderer ? FullSizeCopy.MinDensityOfSprites : FullSizeCopy.MinDensity;
        if (overridingMaterial != null)
        {
            var depth = (byte)(Math.Clamp(depthRange == 0 ? 1 : (renderer.Object.World().Z - nearDepth) / depthRange, 0, 1) * 255);
            depthAsColor = new Color32(depth, depth, depth);
        }
        Material = renderer.Material;
        if (clip != null)
            Clip = null;
        if (isExtraVertexDataSet)
            ExtraVertexData = default;
        if (renderer is not Graphic)
            UseSpriteMasks(renderer.MaskUse);
        try
        {
            renderer.Draw(this);
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(ExceptionGuard.Describe(renderer, nameof(Renderer.Draw)), problem);
        }
    }

    /// <summary>Adds a renderer like <see cref="Add"/>. Returns the area of its triangles, and a hash of them and their textures.</summary>
    internal (Rect Area, ulong Hash) AddAndDescribe(Renderer renderer, bool isInView)
    {
        var first = vertexCount;
        (textureHash, lastTexture) = (0, null);
        Add(renderer, isInView);
        var corners = vertices.AsSpan(first..vertexCount);
        if (corners.IsEmpty)
            return default;
        var (min, max) = (corners[0].Position, corners[0].Position);
        foreach (ref readonly var corner in corners)
            (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        return (Rect.FromCorners(min, max), XxHash3.HashToUInt64(MemoryMarshal.AsBytes(corners), textureHash));
    }

    internal void Begin(int pass = 0)
    {
        this.pass = pass;
        Clear();
        textureHash = 0;
        call = default;
        lastTexture = null;
        clip = null;
        clipRectIndexInDrawCall = 0;
        (extraData, isExtraVertexDataSet) = (default, false);
        mask = null;
        maskLevel = 0;
        shadowedCharacterCount = 0;
    }

    /// <summary>
    /// If the list has many vertices, draws and removes its triangles. Software renderers then draw them on other cores while the caller adds more.
    /// </summary>
    internal void DrawIfLarge(Vector4 view)
    {
        if (vertexCount < LargeVertexCount)
            return;
        Draw(view);
        Gpu.Gl.Flush();
        Clear();
    }

    void Clear()
    {
        vertexCount = indexCount = call.FirstIndex = firstVertexWithoutExtraData = 0;
        hasExtraVertexDataToUpload = false;
        calls.Clear();
        clips.Clear();
    }

    /// <summary>Whether characters with shadows have written to the stencil buffer. If so, it must be cleared after drawing.</summary>
    internal bool HasCharacterShadows => shadowedCharacterCount > 0;

    /// <summary>Draws all triangles that were added.</summary>
    /// <param name="view">Maps world coordinates to OpenGL's range from -1 to 1: scale in x and y, offset in z and w.</param>
    internal void Draw(Vector4 view)
    {
        FinishCall();
        CallCount += calls.Count;
        if (calls.Count == 0)
            return;
        Upload();
        var gl = Gpu.Gl;
        DrawingArea.BeginClipping();
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(calls))
        {
            var shader = one.Material is { } material && material.Exists() ? material.Shader : Shader.Default;
            var keywords = one.Stencil is Stencil.Raise or Stencil.Lower or Stencil.Mark ? "MASK" : one.Material?.Keywords ?? "";
            var features = one.Stencil == Stencil.CharacterPart ? one.Features | DrawFeatures.Shape : one.Features;
            if (shader.Use(features, keywords, pass) is not { } program)
                continue;
            program.Use();
            gl.Uniform4(program.GetUniformLocation("view"), view);
            gl.Uniform1(program.GetUniformLocation("viewportScale"), (float)DrawingArea.ViewportScale);
            if (one.ClipCount > 0)
                fixed (Vector4* first = CollectionsMarshal.AsSpan(clips)[one.FirstClip..])
                    gl.Uniform4(program.GetUniformLocation("clips"), (uint)one.ClipCount, (float*)first);
            if (one.Page is { } page)
                page.Bind(usesMipmap: !Gpu.IsSoftware || NeedsMipmap(one, new Vector2(view.X, view.Y)));
            else if (one.Texture != null)
            {
                var texture = one.Texture.Exists() ? one.Texture.Use(needsMipmaps: shader == Shader.Default) : 0;
                gl.ActiveTexture(TextureUnit.Texture0);
                gl.BindTexture(TextureTarget.Texture2D, texture);
            }
            one.Material?.Apply(program, 1);
            SetBlend(one.Blend);
            ApplyStencil(one.Stencil, one.StencilLevel, one.ShadowedCharacterNumber);
            gl.DrawElements(PrimitiveType.Triangles, (uint)one.IndexCount, DrawElementsType.UnsignedInt, (void*)(one.FirstIndex * sizeof(uint)));
        }
        DrawingArea.EndClipping();
        ApplyStencil(Stencil.None, 0, 0);
        Gpu.LogError();
    }

    /// <summary>Whether any texture is drawn so small that OpenGL selects its mipmap.</summary>
    /// <param name="scale">Converts world coordinates to OpenGL's range from -1 to 1.</param>
    bool NeedsMipmap(in Call call, Vector2 scale)
    {
        const float limit = MaxTexelsPerPixelWithoutMipmap / TexturePage.Side;
        var pixels = scale * DrawingArea.Size / 2;
        foreach (var triangle in MemoryMarshal.Cast<uint, Triangle>(indices.AsSpan(call.FirstIndex, call.IndexCount)))
        {
            ref readonly var corner = ref vertices[triangle.A];
            if (corner.Paint is ShadingMode.Glyph or ShadingMode.Plain)
                continue;
            ref readonly var second = ref vertices[triangle.B];
            ref readonly var third = ref vertices[triangle.C];
            var (a, b) = ((second.Position - corner.Position) * pixels, (third.Position - corner.Position) * pixels);
            var (uvA, uvB) = (second.Uv - corner.Uv, third.Uv - corner.Uv);
            var area = Cross(a, b);
            // How much the texture coordinates change per pixel to the right and upwards, multiplied by the area to avoid a division.
            var (right, up) = (uvA * b.Y - uvB * a.Y, uvB * a.X - uvA * b.X);
            if (area != 0 && Math.Max(right.LengthSquared(), up.LengthSquared()) > limit * limit * area * area)
                return true;
        }
        return false;
    }

    static Vector2 GetScale(in Matrix3x2 place) => new(new Vector2(place.M11, place.M12).Length(), new Vector2(place.M21, place.M22).Length());

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Enlarges the buffers if needed. Starts a new draw call if the current one can't include the texture or clip rectangle.</summary>
    void PrepareCall(Texture? texture, ref ShadingMode paint, int newVertices, int newIndices)
    {
        if (vertexCount + newVertices > vertices.Length)
            Grow(ref vertices, vertexCount, vertexCount + newVertices);
        if (indexCount + newIndices > indices.Length)
            Grow(ref indices, indexCount, indexCount + newIndices);
        if (Uploads.AreLimited && texture != null && texture != lastTexture && CanUseTexturePage)
            texture = Uploads.UploadOrGetPlaceholder(texture);
        if (texture == null)
        {
            paint = ShadingMode.Plain;
            // Without a texture, use texture coordinates from 0 to 1, because the game's own shaders expect them.
            (uvScale, uvOffset, lastTexture) = (Vector2.One, Vector2.Zero, null);
        }
        else if (texture.HasStraightAlpha && paint == ShadingMode.Picture)
            paint = ShadingMode.StraightAlphaPicture;
        if (clip != null && clipRectIndexInDrawCall == 0 && !TrySelectClip(clip.Value) && call.ClipCount == MaxClipsPerCall)
            FinishCall();
        // The texture may be the same but have new pixels: drawing text can add glyphs to a texture that was already used.
        if (texture != null && (texture != lastTexture || texture.Version != lastTextureVersion))
            SelectTexture(texture);
        if (clip != null && clipRectIndexInDrawCall == 0 && !TrySelectClip(clip.Value))
            AddClip(clip.Value);
        call.Features |= paint switch
        {
            ShadingMode.Glyph => DrawFeatures.Glyphs,
            ShadingMode.Plain => DrawFeatures.Plain,
            ShadingMode.StraightAlphaPicture => DrawFeatures.StraightAlpha,
            ShadingMode.Additive => DrawFeatures.Tints,
            ShadingMode.ColorMixed => DrawFeatures.ColorMix,
            _ => DrawFeatures.None,
        };
    }

    // The game's own shaders expect texture coordinates from 0 to 1, but a texture on a TexturePage only has a part of this range.
    bool CanUseTexturePage => call.Material == null || call.Material.Shader == Shader.Default;

    void SelectTexture(Texture texture)
    {
        if (CanUseTexturePage && texture.TryPlaceOnPage(out lastTexturePlace))
        {
            if (call.Texture != null || call.Page != null && call.Page != lastTexturePlace.Page)
                FinishCall();
            call.Page = lastTexturePlace.Page;
            (uvScale, uvOffset) = (lastTexturePlace.Scale, lastTexturePlace.Offset);
        }
        else
        {
            if (call.Page != null || call.Texture != null && call.Texture != texture)
                FinishCall();
            call.Texture = texture;
            (uvScale, uvOffset) = (Vector2.One, Vector2.Zero);
        }
        (lastTexture, lastTextureVersion) = (texture, texture.Version);
        // The hash changes if another texture is used, or if the pixels of a texture change.
        textureHash = HashCode.Combine(textureHash, texture, texture.Version);
    }

    bool TrySelectClip(Rect area)
    {
        var wanted = new Vector4(area.X, area.Y, area.Right, area.Top);
        for (var i = 0; i < call.ClipCount; i++)
            if (clips[call.FirstClip + i] == wanted)
            {
                clipRectIndexInDrawCall = (byte)(i + 1);
                return true;
            }
        return false;
    }

    void AddClip(Rect area)
    {
        if (call.ClipCount == 0)
            call.FirstClip = clips.Count;
        clips.Add(new Vector4(area.X, area.Y, area.Right, area.Top));
        clipRectIndexInDrawCall = (byte)++call.ClipCount;
        call.Features |= DrawFeatures.Clips;
    }

    void CopyVertex(in Vertex corner, ref Vertex into, ShadingMode paint)
    {
        if (corner.Color != Color32.White)
            call.Features |= DrawFeatures.Tints;
        into = corner;
        into.Uv = corner.Uv * uvScale + uvOffset;
        into.Clip = clipRectIndexInDrawCall;
        into.Paint = paint;
        if (overridingMaterial != null)
            into.Second = depthAsColor;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void AddQuadIndices()
    {
        var first = (uint)vertexCount;
        var at = indexCount;
        indices[at] = first;
        indices[at + 1] = first + 1;
        indices[at + 2] = first + 2;
        indices[at + 3] = first + 2;
        indices[at + 4] = first + 3;
        indices[at + 5] = first;
        vertexCount += 4;
        indexCount += 6;
        call.IndexCount += 6;
    }

    void FinishCall()
    {
        if (call.IndexCount > 0)
            calls.Add(call);
        call = new Call
        {
            Material = call.Material,
            Blend = call.Blend,
            Stencil = call.Stencil,
            StencilLevel = call.StencilLevel,
            ShadowedCharacterNumber = (byte)shadowedCharacterCount,
            FirstIndex = indexCount,
        };
        lastTexture = null;
        clipRectIndexInDrawCall = 0;
    }

    // Copies ExtraVertexData to each vertex that was added since the last call.
    void StoreExtraVertexData()
    {
        if (isExtraVertexDataSet && vertexCount > firstVertexWithoutExtraData)
        {
            if (extraDataByVertex.Length < vertexCount)
                Grow(ref extraDataByVertex, extraDataByVertex.Length, vertices.Length);
            extraDataByVertex.AsSpan(firstVertexWithoutExtraData..vertexCount).Fill(extraData);
            hasExtraVertexDataToUpload = true;
        }
        firstVertexWithoutExtraData = vertexCount;
    }

    void StoreExtraVertexData(int first, ReadOnlySpan<Vector2> own)
    {
        StoreExtraVertexData();
        if (extraDataByVertex.Length < vertexCount)
            Grow(ref extraDataByVertex, extraDataByVertex.Length, vertices.Length);
        for (var i = 0; i < own.Length; i++)
            extraDataByVertex[first + i] = new(new(own[i], 0, 0), default, default);
        hasExtraVertexDataToUpload = true;
    }

    void UploadExtraVertexData()
    {
        const uint first = 5, count = 3;
        StoreExtraVertexData();
        var gl = Gpu.Gl;
        if (hasExtraVertexDataToUpload)
        {
            if (extraDataByVertex.Length < vertexCount)
                Grow(ref extraDataByVertex, extraDataByVertex.Length, vertices.Length);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, extraDataBuffer);
            Send(BufferTargetARB.ArrayBuffer, extraDataByVertex, vertexCount);
        }
        for (var i = 0u; i < count; i++)
            if (hasExtraVertexDataToUpload)
            {
                gl.VertexAttribPointer(first + i, 4, VertexAttribPointerType.Float,
                    false, (uint)sizeof(ExtraVertexData), (void*)(i * sizeof(Vector4)));
                gl.EnableVertexAttribArray(first + i);
            }
            else
                gl.DisableVertexAttribArray(first + i);
    }

    void Upload()
    {
        var gl = Gpu.Gl;
        if (context != Gpu.ContextNumber)
            CreateBuffers();
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        Send(BufferTargetARB.ArrayBuffer, vertices, vertexCount);
        Send(BufferTargetARB.ElementArrayBuffer, indices, indexCount);
        if (hasExtraVertexDataToUpload || lastUploadHadExtraVertexData || isExtraVertexDataSet)
            UploadExtraVertexData();
        lastUploadHadExtraVertexData = hasExtraVertexDataToUpload;
    }

    ~DrawList()
    {
        if (context >= 0)
            Gpu.FreeLater(new UnusedGpuObjects(context, VertexArray: vertexArray, Buffers: [vertexBuffer, indexBuffer, extraDataBuffer]));
    }

    void CreateBuffers()
    {
        context = Gpu.ContextNumber;
        var gl = Gpu.Gl;
        vertexArray = gl.GenVertexArray();
        vertexBuffer = gl.GenBuffer();
        indexBuffer = gl.GenBuffer();
        extraDataBuffer = gl.GenBuffer();
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        var size = (uint)sizeof(Vertex);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedByte, size, (void*)24);
        for (var i = 0u; i < 5; i++)
            gl.EnableVertexAttribArray(i);
    }

    static void SetBlend(Blend blend)
    {
        var gl = Gpu.Gl;
        gl.Enable(EnableCap.Blend);
        var (source, below) = blend switch
        {
            Blend.Add => (BlendingFactor.One, BlendingFactor.One),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            Blend.Brighten => (BlendingFactor.DstColor, BlendingFactor.One),
            Blend.Replace => (BlendingFactor.One, BlendingFactor.Zero),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        gl.BlendFunc(source, below);
    }

    static void Send<T>(BufferTargetARB target, T[] buffer, int used) where T : unmanaged
    {
        var (gl, size) = (Gpu.Gl, used * sizeof(T));
        var data = (void*)Marshal.UnsafeAddrOfPinnedArrayElement(buffer, 0);
        if (Gpu.IsSoftware)
        {
            // Reuse the buffer, because allocating a new one is slow. Graphics cards need a new one, because they may still be reading the old one.
            gl.GetBufferParameter(target, BufferPNameARB.Size, out int room);
            if (size <= room)
            {
                gl.BufferSubData(target, 0, (nuint)size, data);
                return;
            }
            size = buffer.Length * sizeof(T);
        }
        gl.BufferData(target, (nuint)size, data, BufferUsageARB.StreamDraw);
    }

    static void Grow<T>(ref T[] buffer, int used, int needed)
    {
        var larger = GC.AllocateUninitializedArray<T>(Math.Max(needed, buffer.Length * 2), pinned: true);
        Array.Copy(buffer, larger, used);
        buffer = larger;
    }
}
