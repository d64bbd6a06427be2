using System.Numerics;

namespace Casolet.Base;

public enum CommandPosEnum { LeftTop, Top, RightTop, Right, RightBottom, Bottom, LeftBottom, Left }

/// <summary>A hidden debug switch. The user toggles it by tapping certain points at the edge of the screen in the right order.</summary>
public sealed class RuntimeDebug : UpdatableComponent
{
    int currentInx;

    /// <summary>Radius of the areas that must be tapped, relative to the screen's width.</summary>
    public float areaRatio { get; set; } = 0.2f;

    public CommandPosEnum[] CommandPositions { get; set; } = [];

    public bool IsSomethingEnabled { get; private set; }

    public event Action<bool>? OnEnableStateChanged;

    public int areaInPixel => (int)(areaRatio * GameScreen.Width);

    public static RuntimeDebug CreateRuntimeCommand(string cmdName, CommandPosEnum[] cmds, Action<bool> onEnableStateChanged)
    {
        var command = new StageObject(cmdName).Add<RuntimeDebug>();
        command.CommandPositions = cmds;
        command.OnEnableStateChanged += onEnableStateChanged;
        return command;
    }

    public void SetOnEnableStateChangedCallback(Action<bool> callback) => OnEnableStateChanged += callback;

    protected override void Start()
    {
        if (Object.Parent == null)
            Object.KeepAcrossPages();
    }

    protected override void Update()
    {
        if (CommandPositions.Length == 0)
            return;
        if (currentInx >= CommandPositions.Length)
        {
            currentInx = 0;
            IsSomethingEnabled = !IsSomethingEnabled;
            OnEnableStateChanged?.Invoke(IsSomethingEnabled);
            Log.Warning($"Succeed: {Name}enabled {IsSomethingEnabled}");
        }
        if (Input.WasPressedThisFrame)
            Check(Input.MousePosition);
    }

    void Check(Vector2 press)
    {
        if (!IsTapAt(press, CommandPositions[currentInx]))
        {
            if (currentInx > 1)
                Log.Information($"failed: {CommandPositions[currentInx]}    <----{currentInx}");
            currentInx = 0;
            // A wrong tap ends the sequence, but can be the first tap of a new one.
            if (!IsTapAt(press, CommandPositions[0]))
                return;
        }
        Log.Information($"Passed: {Name}     {CommandPositions[currentInx]}    <----{currentInx}");
        currentInx++;
    }

    bool IsTapAt(Vector2 press, CommandPosEnum position) => Vector2.Distance(press, GetScreenPoint(position)) <= areaInPixel;

    static Vector2 GetScreenPoint(CommandPosEnum position) => GameScreen.Size * (Vector2)(position switch
    {
        CommandPosEnum.LeftTop => new Vector2(0, 1),
        CommandPosEnum.Top => new(.5f, 1),
        CommandPosEnum.RightTop => new(1, 1),
        CommandPosEnum.Right => new(1, .5f),
        CommandPosEnum.RightBottom => new(1, 0),
        CommandPosEnum.Bottom => new(.5f, 0),
        CommandPosEnum.LeftBottom => new(0, 0),
        _ => new(0, .5f),
    });
}
