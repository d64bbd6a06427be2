using System.Diagnostics.CodeAnalysis;

namespace Casolet.Engine;

/// <summary>Base class of objects, components and assets, which can be destroyed while references to them still exist.</summary>
public abstract class Destroyable
{
    static int lastId;

    /// <summary>Unique in this process and never reused, so it can serve as the id of tweens, for example.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    internal bool IsDestroyed { get; private protected set; }

    public sealed override int GetHashCode() => Id;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public override string ToString() => $"{GetType().Name} \"{Name}\"";

    /// <summary>Sets the field behind a property. Returns false if it already has this value.</summary>
    public static bool TryChange<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        return true;
    }
}

public static class DestroyableExtensions
{
    /// <summary>Whether the object is neither null nor destroyed. Use this instead of a null check.</summary>
    public static bool Exists([NotNullWhen(true)] this Destroyable? thing) => thing is { IsDestroyed: false };
}
