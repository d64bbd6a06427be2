using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>How the colors of an object are combined with those behind it.</summary>
public enum Blend { Normal, Add, Multiply, Replace, Brighten }

/// <summary>
/// A shader with values for its uniforms. Renderers that share a material can be drawn together; renderers with copies of it can't.
/// </summary>
public sealed class Material(Shader shader) : Asset
{
    static readonly Dictionary<string, object> globals = [];

    readonly Dictionary<string, object> values = [];
    readonly SortedSet<string> keywords = [];

    public Shader Shader { get; set => Scene.Set(ref field, value); } = shader;

    public Blend Blend { get; set => Scene.Set(ref field, value); } = shader.Blend;

    internal string Keywords { get; private set; } = "";

    public bool HasValue(string name) => values.ContainsKey(name);

    public float GetFloat(string name) => values.GetValueOrDefault(name) is float value ? value : 0;
    public Vector4 GetVector(string name) => values.GetValueOrDefault(name) is Vector4 value ? value : default;
    public Texture? GetTexture(string name) => values.GetValueOrDefault(name) as Texture;

    public void Set(string name, float value) => PutValue(values, name, value);
    public void Set(string name, Color value) => PutValue(values, name, new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string name, Vector4 value) => PutValue(values, name, value);
    public void Set(string name, Vector4[] value) => Put(values, name, value);
    public void Set(string name, Texture value) => Put(values, name, value);

    /// <summary>Sets a value for all materials that don't have their own value with this name.</summary>
    public static void SetGlobal(string name, float value) => PutValue(globals, name, value);
    public static void SetGlobal(string name, Color value) => PutValue(globals, name, new Vector4(value.R, value.G, value.B, value.A));
    public static void SetGlobal(string name, Texture value) => Put(globals, name, value);

    public void Switch(string keyword, bool on)
    {
        if (on ? !keywords.Add(keyword) : !keywords.Remove(keyword))
            return;
        Keywords = string.Join(' ', keywords);
        Scene.Changed();
    }

    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, Blend = Blend, Keywords = Keywords };
        foreach (var (name, value) in values)
            copy.values[name] = Own(value);
        copy.keywords.UnionWith(keywords);
        return copy;
    }

    /// <summary>Copies all values of another material into this one. Values that only this material has don't change.</summary>
    public void CopyValues(Material other)
    {
        foreach (var (name, value) in other.values)
            Put(values, name, Own(value));
    }

    /// <summary>Sets the uniforms of a shader program. Binds textures to texture units, starting with <paramref name="unit"/>.</summary>
    internal void Apply(ShaderProgram program, int unit)
    {
        foreach (var (name, value) in globals)
            if (!values.ContainsKey(name))
                Apply(program, name, value, ref unit);
        foreach (var (name, value) in values)
            Apply(program, name, value, ref unit);
    }

    static unsafe void Apply(ShaderProgram program, string name, object value, ref int unit)
    {
        var gl = Gpu.Gl;
        var place = program.GetUniformLocation(name);
        if (place < 0)
            return;
        switch (value)
        {
            case float number:
                gl.Uniform1(place, number);
                break;
            case Vector4 vector:
                gl.Uniform4(place, vector);
                break;
            case Vector4[] vectors:
                fixed (Vector4* first = vectors)
                    gl.Uniform4(place, (uint)vectors.Length, (float*)first);
                break;
            case Texture texture:
                gl.ActiveTexture(TextureUnit.Texture0 + unit);
                gl.BindTexture(TextureTarget.Texture2D, texture.Exists() ? texture.Use() : 0);
                gl.Uniform1(place, unit++);
                break;
        }
    }

    static void Put(Dictionary<string, object> into, string name, object value)
    {
        if (into.TryGetValue(name, out var old) && old.Equals(value))
            return;
        into[name] = value;
        Changed();
    }

    static object Own(object value) => value switch { float v => v, Vector4 v => v, _ => value };

    // Some values change in every frame. Overwriting the boxed value avoids an allocation.
    static void PutValue<T>(Dictionary<string, object> into, string name, T value) where T : struct, IEquatable<T>
    {
        if (into.TryGetValue(name, out var old) && old is T same)
        {
            if (same.Equals(value))
                return;
            Unsafe.Unbox<T>(old) = value;
        }
        else
            into[name] = value;
        Changed();
    }

    // Render passes set values while a frame is being drawn. These changes must not request another frame.
    static void Changed()
    {
        if (!Camera.IsDrawing)
            Scene.Changed();
    }
}
