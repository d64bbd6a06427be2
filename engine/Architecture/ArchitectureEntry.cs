namespace Casolet.Engine;

/// <summary>Marks what may reach the container; the members of <see cref="ArchitectureAccess"/> are its ways.</summary>
public interface IArchitectureMember;

public abstract class ArchitectureEntry : IArchitectureMember
{
    internal bool IsInitialised { get; set; }

    protected internal virtual void OnInit() { }

    protected internal virtual void OnReset() { }
}

/// <summary>State, and how it is loaded and saved.</summary>
public abstract class AbstractModel : ArchitectureEntry;

/// <summary>Logic that lives for the whole run.</summary>
public abstract class AbstractSystem : ArchitectureEntry;

/// <summary>Something to do, made with its arguments and done once.</summary>
public abstract class Command : IArchitectureMember
{
    protected abstract void OnExecute();

    internal void Run() => OnExecute();
}

/// <summary>Something to do that tells how it went.</summary>
public abstract class Command<T> : IArchitectureMember
{
    protected abstract T OnExecute();

    internal T Run() => OnExecute();
}

/// <summary>A question; asking changes nothing.</summary>
public abstract class Query<T> : IArchitectureMember
{
    protected abstract T OnDo();

    internal T Run() => OnDo();
}
