using System.Text.Json;

namespace Casolet.Widgets;

/// <summary>Converts vertices to and from JSON: <c>{"items":[{"position":{…},"color":{…},"uv":{…}}]}</c>, or "[]" if there are none.</summary>
public static class FrameVertexSerializer
{
    const string None = "[]";

    public static string ToJson(FrameVertex[]? vertices) => vertices is not { Length: > 0 } ? None
        : JsonSerializer.Serialize(new FrameVertexJsonArrayWrapper(Array.ConvertAll(vertices, static vertex => new FrameVertexJsonObject(
            new(vertex.x, vertex.y, vertex.z), new(vertex.r, vertex.g, vertex.b, vertex.a), new(vertex.u, vertex.v)))));

    public static FrameVertex[]? FromJson(string? json)
    {
        if (string.IsNullOrEmpty(json))
        {
            Log.Error("JSON string is null or empty.");
            return null;
        }
        try
        {
            var items = json == None ? null : JsonSerializer.Deserialize<FrameVertexJsonArrayWrapper>(json)?.items;
            return Array.ConvertAll(items ?? [], static item => new FrameVertex(
                new(item.position.x, item.position.y, item.position.z),
                unchecked(new((byte)item.color.r, (byte)item.color.g, (byte)item.color.b, (byte)item.color.a)),
                new(item.uv.x, item.uv.y)));
        }
        catch (JsonException problem)
        {
            Log.Error($"Failed to deserialize JSON: {problem.Message}");
            return null;
        }
    }
}

sealed record FrameVertexJsonArrayWrapper(FrameVertexJsonObject[]? items);

readonly record struct FrameVertexJsonObject(FrameVertexJsonObject.Position position, FrameVertexJsonObject.Color color, FrameVertexJsonObject.UV uv)
{
    public readonly record struct Position(float x, float y, float z);
    public readonly record struct Color(int r, int g, int b, int a);
    public readonly record struct UV(float x, float y);
}
