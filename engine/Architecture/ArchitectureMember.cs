namespace Casolet.Engine;

/// <summary>Marks classes that can access the program's models and systems, with the methods in <see cref="ArchitectureExtensions"/>.</summary>
public interface IModelAndSystemUser;

public abstract class ArchitectureMember : IModelAndSystemUser
{
    internal bool IsInitialised { get; set; }

    protected internal virtual void OnInit() { }

    protected internal virtual void OnReset() { }
}

/// <summary>A part of the program's state, with the code that loads and saves it.</summary>
public abstract class AbstractModel : ArchitectureMember;

/// <summary>The logic of one feature, such as the weather. There is one instance, which exists until the program ends.</summary>
public abstract class AbstractSystem : ArchitectureMember;

/// <summary>An action that is created with its arguments and runs once.</summary>
public abstract class Command : IModelAndSystemUser
{
    protected abstract void OnExecute();

    internal void Run() => OnExecute();
}

/// <summary>An action that is created with its arguments, runs once and returns a result.</summary>
public abstract class Command<T> : IModelAndSystemUser
{
    protected abstract T OnExecute();

    internal T Run() => OnExecute();
}

/// <summary>A request for information. It changes no state.</summary>
public abstract class Query<T> : IModelAndSystemUser
{
    protected abstract T OnDo();

    internal T Run() => OnDo();
}
