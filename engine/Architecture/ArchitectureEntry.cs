namespace Casolet.Engine;

/// <summary>A class that can use <see cref="Architecture"/> through the extension methods in <see cref="ArchitectureAccess"/>.</summary>
public interface IArchitectureMember;

public abstract class ArchitectureEntry : IArchitectureMember
{
    internal bool IsInitialised { get; set; }

    protected internal virtual void OnInit() { }

    protected internal virtual void OnReset() { }
}

/// <summary>A part of the program's state, with the code that loads and saves it.</summary>
public abstract class AbstractModel : ArchitectureEntry;

/// <summary>The logic of one feature, such as the weather. There is one instance, which exists until the program ends.</summary>
public abstract class AbstractSystem : ArchitectureEntry;

/// <summary>An action that is created with its arguments and runs once.</summary>
public abstract class Command : IArchitectureMember
{
    protected abstract void OnExecute();

    internal void Run() => OnExecute();
}

/// <summary>An action that is created with its arguments, runs once and returns a result.</summary>
public abstract class Command<T> : IArchitectureMember
{
    protected abstract T OnExecute();

    internal T Run() => OnExecute();
}

/// <summary>A request for information. It changes no state.</summary>
public abstract class Query<T> : IArchitectureMember
{
    protected abstract T OnDo();

    internal T Run() => OnDo();
}
