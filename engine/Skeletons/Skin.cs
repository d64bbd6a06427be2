namespace Casolet.Engine;

public readonly record struct SkinEntry(int Slot, string Name, Attachment Attachment);

/// <summary>The attachments that a figure's slots can show, by slot and name. Those of a running figure can be changed.</summary>
public sealed class Skin(string name)
{
    readonly Dictionary<(int Slot, string Name), int> places = [];
    SkinEntry[] entries = [];
    int count;

    public string Name { get; } = name;

    /// <summary>In the order in which they came. Changes made while somebody walks through them show the next time.</summary>
    public IEnumerable<SkinEntry> Entries => new ArraySegment<SkinEntry>(entries, 0, count);

    public IEnumerable<SkinEntry> EntriesOf(int slot) => Entries.Where(entry => entry.Slot == slot);

    public Attachment? Find(int slot, string name) => places.TryGetValue((slot, name), out var place) ? entries[place].Attachment : null;

    /// <summary>Takes the place of what is there under that slot and name.</summary>
    public void Set(int slot, string name, Attachment attachment)
    {
        var entry = new SkinEntry(slot, name, attachment);
        if (places.TryGetValue((slot, name), out var place))
        {
            entries = [.. entries];
            entries[place] = entry;
            return;
        }
        if (count == entries.Length)
            Array.Resize(ref entries, Math.Max(count * 2, 8));
        places[(slot, name)] = count;
        entries[count++] = entry;
    }

    public void Add(Skin other)
    {
        foreach (var (slot, name, attachment) in other.Entries)
            Set(slot, name, attachment);
    }
}
