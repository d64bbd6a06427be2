using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// Gathers the triangles of one view and draws them in few calls: what follows each other with the same material and at most
/// eight textures is one. Buffers are kept from frame to frame.
/// </summary>
public sealed unsafe class DrawList
{
    internal const int MostTextures = 8;
    const int MostClips = 8;

    /// <summary>One draw call.</summary>
    struct Call
    {
        public Material? Material;
        public Blend Blend;
        public int FirstIndex, IndexCount, FirstTexture, TextureCount, FirstClip, ClipCount;
        public DrawFeatures Features;
        public Stencil Stencil;
        public byte StencilLevel;
    }

    internal enum Stencil : byte { None, Inside, Outside, Raise, Lower }

    Vertex[] vertices = GC.AllocateUninitializedArray<Vertex>(4096, pinned: true);
    uint[] indices = GC.AllocateUninitializedArray<uint>(6144, pinned: true);
    int vertexCount;
    int indexCount;
    readonly List<Call> calls = [];
    readonly List<Texture?> textures = [];
    readonly List<Vector4> clips = [];
    Call call;
    Texture? lastTexture;
    byte lastSlot;
    Rect? clip;
    byte clipSlot;
    uint vertexArray, vertexBuffer, indexBuffer;
    int context = -1;
    int pass;

    /// <summary>How many calls the last view took.</summary>
    public static int CallCount { get; private set; }

    int MostTexturesHere => Gpu.IsSoftware ? 1 : MostTextures;

    /// <summary>What comes next wears this material.</summary>
    public Material? Material
    {
        get => call.Material;
        set
        {
            if (call.Material == value && call.Blend == (value?.Blend ?? Blend.Normal))
                return;
            Break();
            call.Material = value;
            call.Blend = value?.Blend ?? Blend.Normal;
        }
    }

    /// <summary>What comes next shows only within this rectangle of the world.</summary>
    public Rect? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            clipSlot = 0;
        }
    }

    public void Quad(Texture? texture, in Matrix3x2 place, Rect local, Vector2 uvMin, Vector2 uvMax, Color32 color, Paint paint = Paint.Picture)
    {
        var slot = Prepare(texture, ref paint, 4, 6);
        var clipped = clipSlot;
        ref var v0 = ref vertices[vertexCount];
        ref var v1 = ref vertices[vertexCount + 1];
        ref var v2 = ref vertices[vertexCount + 2];
        ref var v3 = ref vertices[vertexCount + 3];
        v0.Position = Vector2.Transform(local.Min, place);
        v2.Position = Vector2.Transform(local.Max, place);
        v1.Position = Vector2.Transform(new Vector2(local.X, local.Top), place);
        v3.Position = v0.Position + v2.Position - v1.Position;
        v0.Uv = uvMin;
        v1.Uv = new Vector2(uvMin.X, uvMax.Y);
        v2.Uv = uvMax;
        v3.Uv = new Vector2(uvMax.X, uvMin.Y);
        v0.Color = v1.Color = v2.Color = v3.Color = color;
        v0.Slot = v1.Slot = v2.Slot = v3.Slot = slot;
        v0.Paint = v1.Paint = v2.Paint = v3.Paint = paint;
        v0.Clip = v1.Clip = v2.Clip = v3.Clip = clipped;
        v0.Width = v1.Width = v2.Width = v3.Width = 0;
        AddQuadIndices();
    }

    /// <summary>Four vertices a quad: lower left, upper left, upper right, lower right.</summary>
    public void Quads(Texture? texture, ReadOnlySpan<Vertex> corners)
    {
        while (corners.Length > 0)
        {
            var paint = corners[0].Paint;
            var slot = Prepare(texture, ref paint, corners.Length, corners.Length / 4 * 6);
            for (var i = 0; i < corners.Length; i += 4)
            {
                for (var j = 0; j < 4; j++)
                {
                    ref var vertex = ref vertices[vertexCount + j];
                    vertex = corners[i + j];
                    vertex.Slot = slot;
                    vertex.Clip = clipSlot;
                    vertex.Paint = paint;
                }
                AddQuadIndices();
            }
            return;
        }
    }

    /// <summary>Any triangles; <paramref name="place"/> brings them into the world.</summary>
    public void Triangles(Texture? texture, ReadOnlySpan<Vertex> corners, ReadOnlySpan<ushort> triangles, in Matrix3x2 place)
    {
        if (triangles.Length == 0)
            return;
        var paint = corners[0].Paint;
        var slot = Prepare(texture, ref paint, corners.Length, triangles.Length);
        var first = (uint)vertexCount;
        foreach (var corner in corners)
        {
            ref var vertex = ref vertices[vertexCount++];
            vertex = corner;
            vertex.Position = Vector2.Transform(corner.Position, place);
            vertex.Slot = slot;
            vertex.Clip = clipSlot;
            vertex.Paint = paint;
        }
        foreach (var index in triangles)
            indices[indexCount++] = first + index;
        call.IndexCount += triangles.Length;
    }

    /// <summary>The innermost mask that cuts what comes next. Entering and leaving masks draws their shapes into the stencil.</summary>
    internal Mask? Mask
    {
        get => mask;
        set
        {
            if (mask == value)
                return;
            var wanted = new Stack<Mask>();
            for (var at = value; at != null; at = at.Above)
                wanted.Push(at);
            while (mask != null && !wanted.Contains(mask))
            {
                Shape(mask, Stencil.Lower);
                mask = mask.Above;
                maskLevel--;
            }
            foreach (var next in wanted)
            {
                if (next.Level <= maskLevel)
                    continue;
                Shape(next, Stencil.Raise);
                mask = next;
                maskLevel++;
            }
            SetStencil(maskLevel == 0 ? Stencil.None : Stencil.Inside, maskLevel);
        }
    }

    Mask? mask;
    int maskLevel;

    void Shape(Mask shape, Stencil stencil)
    {
        var (worn, cut) = (Material, Clip);
        SetStencil(stencil, maskLevel);
        Material = null;
        Clip = null;
        shape.DrawShape(this);
        Material = worn;
        Clip = cut;
    }

    internal void SetStencil(Stencil stencil, int level)
    {
        if (call.Stencil == stencil && call.StencilLevel == level)
            return;
        Break();
        call.Stencil = stencil;
        call.StencilLevel = (byte)level;
    }

    internal void Begin(int pass = 0)
    {
        this.pass = pass;
        vertexCount = indexCount = 0;
        calls.Clear();
        textures.Clear();
        clips.Clear();
        call = default;
        lastTexture = null;
        clip = null;
        clipSlot = 0;
        mask = null;
        maskLevel = 0;
    }

    /// <summary>Draws all that was gathered.</summary>
    /// <param name="view">Scale and then offset from the world to the screen's -1 to 1.</param>
    internal void Draw(Vector4 view)
    {
        Break();
        CallCount = calls.Count;
        if (calls.Count == 0)
            return;
        Upload();
        var gl = Gpu.Gl;
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(calls))
        {
            var shader = one.Material is { } material && material.Exists() ? material.Shader : Shader.Default;
            var keywords = one.Stencil is Stencil.Raise or Stencil.Lower ? "MASK" : one.Material?.Keywords ?? "";
            if (shader.Use(one.TextureCount, one.Features, keywords, pass) is not { } program)
                continue;
            program.Use();
            gl.Uniform4(program.PlaceOf("view"), view);
            if (one.ClipCount > 0)
                fixed (Vector4* first = CollectionsMarshal.AsSpan(clips)[one.FirstClip..])
                    gl.Uniform4(program.PlaceOf("clips"), (uint)one.ClipCount, (float*)first);
            for (var i = 0; i < one.TextureCount; i++)
            {
                gl.ActiveTexture(TextureUnit.Texture0 + i);
                gl.BindTexture(TextureTarget.Texture2D, textures[one.FirstTexture + i] is { IsGone: false } texture ? texture.Use() : 0);
            }
            one.Material?.Apply(program, MostTextures);
            SetBlend(one.Blend);
            ApplyStencil(one.Stencil, one.StencilLevel);
            gl.DrawElements(PrimitiveType.Triangles, (uint)one.IndexCount, DrawElementsType.UnsignedInt, (void*)(one.FirstIndex * sizeof(uint)));
        }
        ApplyStencil(Stencil.None, 0);
        Gpu.TellErrors("drawing");
    }

    byte Prepare(Texture? texture, ref Paint paint, int newVertices, int newIndices)
    {
        if (vertexCount + newVertices > vertices.Length)
            Grow(ref vertices, vertexCount, vertexCount + newVertices);
        if (indexCount + newIndices > indices.Length)
            Grow(ref indices, indexCount, indexCount + newIndices);
        if (texture == null)
            paint = Paint.Plain;
        else if (texture.IsStraight && paint == Paint.Picture)
            paint = Paint.StraightPicture;
        if (clip != null && clipSlot == 0)
            TakeClip(clip.Value);
        call.Features |= paint switch
        {
            Paint.Glyph => DrawFeatures.Glyphs,
            Paint.Plain => DrawFeatures.Plain,
            Paint.StraightPicture => DrawFeatures.Straight,
            _ => DrawFeatures.None,
        };
        if (texture == null)
            return 0;
        return texture == lastTexture ? lastSlot : TakeTexture(texture);
    }

    byte TakeTexture(Texture texture)
    {
        var slot = 0;
        while (slot < call.TextureCount && textures[call.FirstTexture + slot] != texture)
            slot++;
        if (slot == call.TextureCount)
        {
            if (slot == MostTexturesHere)
            {
                var features = call.Features;
                Break();
                call.Features = features;
                if (clip != null)
                    TakeClip(clip.Value);
                slot = 0;
            }
            if (call.TextureCount == 0)
                call.FirstTexture = textures.Count;
            textures.Add(texture);
            call.TextureCount++;
        }
        lastTexture = texture;
        return lastSlot = (byte)slot;
    }

    void TakeClip(Rect area)
    {
        if (call.ClipCount == MostClips)
            Break();
        if (call.ClipCount == 0)
            call.FirstClip = clips.Count;
        clips.Add(new Vector4(area.X, area.Y, area.Right, area.Top));
        clipSlot = (byte)++call.ClipCount;
        call.Features |= DrawFeatures.Clips;
    }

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

    void Break()
    {
        if (call.IndexCount > 0)
            calls.Add(call);
        call = new Call
        {
            Material = call.Material,
            Blend = call.Blend,
            Stencil = call.Stencil,
            StencilLevel = call.StencilLevel,
            FirstIndex = indexCount,
        };
        lastTexture = null;
        clipSlot = 0;
    }

    void Upload()
    {
        var gl = Gpu.Gl;
        if (context != Gpu.Context)
            MakeBuffers();
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(vertexCount * sizeof(Vertex)), (void*)Marshal.UnsafeAddrOfPinnedArrayElement(vertices, 0), BufferUsageARB.StreamDraw);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(indexCount * sizeof(uint)), (void*)Marshal.UnsafeAddrOfPinnedArrayElement(indices, 0), BufferUsageARB.StreamDraw);
    }

    void MakeBuffers()
    {
        context = Gpu.Context;
        var gl = Gpu.Gl;
        vertexArray = gl.GenVertexArray();
        vertexBuffer = gl.GenBuffer();
        indexBuffer = gl.GenBuffer();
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

    static void ApplyStencil(Stencil stencil, int level)
    {
        var gl = Gpu.Gl;
        if (stencil == Stencil.None)
        {
            gl.Disable(EnableCap.StencilTest);
            gl.ColorMask(true, true, true, true);
            return;
        }
        gl.Enable(EnableCap.StencilTest);
        var writes = stencil is Stencil.Raise or Stencil.Lower;
        gl.ColorMask(!writes, !writes, !writes, !writes);
        gl.StencilFunc(stencil == Stencil.Outside ? StencilFunction.Greater : StencilFunction.Equal, level, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, stencil switch
        {
            Stencil.Raise => StencilOp.Incr,
            Stencil.Lower => StencilOp.Decr,
            _ => StencilOp.Keep,
        });
    }

    static void Grow<T>(ref T[] buffer, int used, int needed)
    {
        var larger = GC.AllocateUninitializedArray<T>(Math.Max(needed, buffer.Length * 2), pinned: true);
        Array.Copy(buffer, larger, used);
        buffer = larger;
    }
}
