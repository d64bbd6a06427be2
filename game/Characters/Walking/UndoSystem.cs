namespace Casolet.Characters;

/// <summary>An action that can be undone.</summary>
public interface ICustomCommand
{
    void Execute();

    void Undo();
}

/// <summary>Undo stacks, one per key. Characters use their names as keys.</summary>
public sealed class UndoSystem : AbstractSystem
{
    readonly Dictionary<string, Stack<ICustomCommand>> mUndoCommands = [];

    /// <summary>Executes a command and adds it to the undo stack of the key.</summary>
    public void PushCommand(string key, ICustomCommand command)
    {
        if (!mUndoCommands.TryGetValue(key, out var done))
            mUndoCommands[key] = done = [];
        done.Push(command);
        command.Execute();
    }

    /// <summary>Undoes the last command that was added with this key. Does nothing if there is none.</summary>
    public void UndoCommand(string key)
    {
        if (mUndoCommands.GetValueOrDefault(key)?.TryPop(out var last) == true)
            last.Undo();
    }

    protected override void OnInit() => mUndoCommands.Clear();
}

/// <summary>Records the cell to which a character walks. Undo has no effect.</summary>
public sealed class PutItemUndoCommand(Vector2Int endPos) : ICustomCommand
{
    public Vector2Int EndPos => endPos;

    public void Execute() { }

    public void Undo() { }
}
