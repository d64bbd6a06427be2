namespace Casolet.Engine;

public readonly record struct SkinEntry(int Slot, string Name, Attachment Attachment);

/// <summary>The images (attachments) that the slots of a skeleton can show, by slot and name. Can be changed while a skeleton uses it.</summary>
public sealed class Skin(string name)
{
    readonly Dictionary<(int Slot, string Name), int> places = [];
    SkinEntry[] entries = [];
    int count;

    public string Name { get; } = name;

    /// <summary>All entries in the order in which they were added. Changes during an enumeration don't affect it.</summary>
    public IEnumerable<SkinEntry> Entries => new ArraySegment<SkinEntry>(entries, 0, count);

    public IEnumerable<SkinEntry> GetSlotEntries(int slot) => Entries.Where(entry => entry.Slot == slot);

    public Attachment? Find(int slot, string name) => places.TryGetValue((slot, name), out var place) ? entries[place].Attachment : null;

    /// <summary>Adds an attachment, or replaces the one with the same slot and name.</summary>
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
