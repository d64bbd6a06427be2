using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>Something that can be taken back.</summary>
public interface ICustomCommand
{
    void Execute();

    void Undo();
}

/// <summary>What has been done, a stack for each key. People use their names.</summary>
public sealed class UndoSystem : AbstractSystem
{
    readonly Dictionary<string, Stack<ICustomCommand>> mUndoCommands = [];

    /// <summary>Does it, and keeps it.</summary>
    public void PushCommand(string key, ICustomCommand command)
    {
        if (!mUndoCommands.TryGetValue(key, out var done))
            mUndoCommands[key] = done = [];
        done.Push(command);
        command.Execute();
    }

    /// <summary>Takes back what was done last under that key, if anything is left.</summary>
    public void UndoCommand(string key)
    {
        if (mUndoCommands.GetValueOrDefault(key)?.TryPop(out var last) == true)
            last.Undo();
    }

    protected override void OnInit() => mUndoCommands.Clear();
}

/// <summary>The cell into which somebody is walking. It is theirs through their own thing in the room, so that nothing changes there.</summary>
public sealed class PutItemUndoCommand(Vector2Int endPos) : ICustomCommand
{
    public Vector2Int EndPos => endPos;

    public void Execute() { }

    public void Undo() { }
}
