namespace Casolet.Widgets;

/// <summary>An animation of a mesh. Each key contains the shape of the mesh at one point in time.</summary>
[DataInclude]
public sealed class VertexFrameCurve
{
    const float TimeTolerance = .01f;

    public List<VertexFrame> keys = [];

    public int KeyCount => keys.Count;

    public VertexFrame this[int index] => GetKey(index);

    /// <summary>Returns the index of the curve's key at this time, or -1 if there is none.</summary>
    public int FindKey(float time) => keys.FindIndex(key => Math.Abs(key.time - time) < TimeTolerance);

    /// <summary>Adds a key to the animation and returns its index, or -1 if there already is a key at this time.</summary>
    public int AddKey(float time, VertexFrame frame)
    {
        if (FindKey(time) >= 0)
            return -1;
        frame.time = time;
        keys.Add(frame);
        Sort();
        return FindKey(time);
    }

    public void RemoveKey(int index) => keys.RemoveAt(index);

    /// <summary>Replaces a key of the animation and sorts all keys by time. Returns the key's new index, or -1 if the old one is invalid.</summary>
    public int MoveKey(int index, VertexFrame frame)
    {
        if (index < 0 || index >= keys.Count)
            return -1;
        keys[index] = frame;
        Sort();
        return FindKey(frame.time);
    }

    public void ClearKeys() => keys.Clear();

    public VertexFrame GetKey(int index) => keys.ElementAtOrDefault(index);

    public VertexFrame Evaluate(float time)
    {
        Sort();
        var next = keys.FindIndex(key => key.time > time);
        if (next == 0)
            return keys[0];
        if (next < 0)
            return keys.Count == 0 ? VertexFrame.defaultValid : keys[^1];
        var (from, to) = (keys[next - 1], keys[next]);
        return VertexFrame.Evaluate(from, to, (time - from.time) / (to.time - from.time));
    }

    public float GetDuration() => keys.Count == 0 ? 0 : keys[^1].time;

    public override string ToString() => $"{keys.Count}";

    void Sort() => keys.Sort(static (a, b) => a.time.CompareTo(b.time));
}

public sealed class VertexFrameCurveAsset : DataAsset
{
    public VertexFrameCurve curve = new();

    public override string ToString() => $"{Name} : {curve}";
}

public sealed class VertexFrameAsset : DataAsset
{
    public VertexFrameObject[] frameObjects = [];
}

[DataInclude]
public struct VertexFrameObject()
{
    public string name = "";
    public string[] tags = [];
    public VertexFrame frame;
}
