using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Casolet.Serialization;

namespace Casolet.Benchmarks.Serialization;

/// <summary>Compares our serializer with System.Text.Json and its generated code, on the same records.</summary>
sealed partial class SerializerSpeed : IBenchmark
{
    // Duration of a measurement. Long enough for the runtime to recompile both serializers with full optimization.
    const int Seconds = 3;
    const int Calls = 300;

    public sealed class Room
    {
        public string? Key;
        public bool IsOpen;
        public List<Item>? Items;
    }

    public sealed class Item
    {
        public string? Name;
        public int X;
        public int Y;
        public float Height;
        public double Price;
        public int[]? Colors;
    }

    [JsonSourceGenerationOptions(IncludeFields = true)]
    [JsonSerializable(typeof(Room))]
    sealed partial class Json : JsonSerializerContext;

    public void Run(string[] arguments)
    {
        var room = new Room
        {
            Key = "Room1",
            IsOpen = true,
            Items = [.. Enumerable.Range(0, 100).Select(static i => new Item
            {
                Name = $"Thing {i}",
                X = i,
                Y = i * 31,
                Height = i / 3f,
                Price = i * 1.25,
                Colors = [i, i + 1, i + 2],
            })],
        };
        var bytes = room.Serialize();
        var json = JsonSerializer.SerializeToUtf8Bytes(room, Json.Default.Room);
        Compare("writing", () => room.Serialize(), () => JsonSerializer.SerializeToUtf8Bytes(room, Json.Default.Room));
        Compare("reading", () => bytes.Deserialize<Room>(), () => JsonSerializer.Deserialize(json, Json.Default.Room));
        Console.WriteLine($"result: {bytes.Length} bytes, allocated while writing: {MeasureAllocatedBytes(() => room.Serialize())}");
        var (reading, copying) = (MeasureAllocatedBytes(() => bytes.Deserialize<Room>()), MeasureAllocatedBytes(() => Copy(room)));
        Console.WriteLine($"allocated while reading: {reading}, the records alone: {copying}");
    }

    static Room Copy(Room room) => new()
    {
        Key = new string(room.Key),
        Items = [.. room.Items!.Select(static item => new Item { Name = new string(item.Name), Colors = [.. item.Colors!] })],
    };

    // Measures both serializers in turn, so that other work on the machine affects them equally.
    static void Compare(string what, Func<object?> ours, Func<object?> theirs)
    {
        var (our, their) = (double.MaxValue, double.MaxValue);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < Seconds;)
        {
            our = Math.Min(our, Measure(ours));
            their = Math.Min(their, Measure(theirs));
        }
        Console.WriteLine($"{what}: {our:0.0} µs, System.Text.Json {their:0.0} µs: {their / our:0.0} times as fast");
    }

    static double Measure(Func<object?> work)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Calls; i++)
            work();
        return watch.Elapsed.TotalMicroseconds / Calls;
    }

    static long MeasureAllocatedBytes(Func<object?> work)
    {
        work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
