using System.Diagnostics.CodeAnalysis;

namespace Casolet.Engine;

/// <summary>What can be destroyed while others still hold it: objects, components and assets.</summary>
public abstract class Destroyable
{
    static int lastId;

    /// <summary>Unique in this process and never reused, so it can name tweens and the like.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    internal bool IsGone { get; private protected set; }

    public sealed override int GetHashCode() => Id;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}

public static class DestroyableExtensions
{
    /// <summary>The one test for things that may be gone: false for null and for what was destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Destroyable? thing) => thing is { IsGone: false };
}
