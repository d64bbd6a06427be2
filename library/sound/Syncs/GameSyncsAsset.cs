using System.Diagnostics.CodeAnalysis;

namespace Casolet.Sound;

public enum GameSyncsElementType { Root, VirtualFolder, Group, MinUnit }

/// <summary>Values by which the game controls its sounds, such as the time of day.</summary>
public sealed class GameSyncsAsset : DataAsset
{
    static GameSyncsAsset? _instance;

    public List<SwitchElement> switchElements = [];
    public List<StateElement> stateElements = [];
    public List<GameParameterElement> gameParameterElements = [];

    public static GameSyncsAsset? Instance => _instance.Exists() ? _instance : _instance = SoundManager.LoadAsset<GameSyncsAsset>(GetAssetPath());

    public static void Drop() => _instance = null;

    public static string GetAssetPath() => SoundFileUtil.GetAssetPath("GameSyncs", nameof(GameSyncsAsset));

    public static T? GetElementByName<T>(List<T> elements, string? name) where T : TreeElement
    {
        if (!string.IsNullOrEmpty(name))
            return elements.Find(element => element.m_Name == name);
        SoundLog.LogWarning("Element Name Cannot be Null", LogTag.SystemLog);
        return null;
    }

    public SwitchElement? GetSwitchElementByGuid(string guid) => switchElements.Find(element => element._uniqueID == guid);

    public StateElement? GetStateElementByGuid(string guid) => stateElements.Find(element => element._uniqueID == guid);

    public GameParameterElement? GetGameParameterElementByGuid(string guid) => gameParameterElements.Find(element => element._uniqueID == guid);

    public bool TryGetXAxisByUniqueID(string id, [NotNullWhen(true)] out RTPCXAxis? axis) =>
        (axis = GetGameParameterElementByGuid(id)?.xAxis) != null;

    public bool TryGetXAxisByName(string name, [NotNullWhen(true)] out RTPCXAxis? axis) =>
        (axis = GetElementByName(gameParameterElements, name)?.xAxis) != null;

    public bool TryGetAxisNameByUniqueID(string id, out string name)
    {
        var element = GetGameParameterElementByGuid(id);
        name = element?.m_Name ?? "";
        return element != null;
    }

    protected override void Loaded()
    {
        Link(switchElements);
        Link(stateElements);
        Link(gameParameterElements);
    }

    static void Link<T>(List<T> elements) where T : TreeElement
    {
        if (elements.Count > 0)
            TreeElementUtility.ListToSubTree(elements);
    }
}

[DataInclude]
public abstract class GameSyncsTreeElement : TreeElement
{
    public GameSyncsElementType ElementType;
    public string _uniqueID = IDHelper.CreateUniqueID();

    public string UniqueID => _uniqueID;

    public void SetUniqueID(string id) => _uniqueID = id;
}

/// <summary>A state of the game that influences sounds, such as "paused", or a group of such states.</summary>
[DataInclude]
public sealed partial class StateElement : GameSyncsTreeElement
{
    public StateGroupTransition stateGroupTransition = new();
}

/// <summary>Durations of the transitions between states of the game, such as "Day" and "Night". All other transitions are immediate.</summary>
[DataInclude]
public sealed class StateGroupTransition
{
    public float defaultTransitionTime = 1;
    public List<TransitionData> transitionList = [];

    public TransitionData? GetTargetTransitionData(string from, string to) => transitionList.Find(change =>
        change.fromName == from && change.toName == to || change.bidirectional && change.fromName == to && change.toName == from);
}

/// <summary>Duration of the transition from one state of the game to another, such as from "Day" to "Night". "None" stands for no state.</summary>
[DataInclude]
public sealed class TransitionData
{
    public string fromName = "";

    /// <summary>Duration of the transition, in seconds.</summary>
    public float time;
    public string toName = "";
    public bool bidirectional;
}

/// <summary>A value by which the game selects sounds, such as "wood" for footsteps, or a group of such values.</summary>
[DataInclude]
public sealed partial class SwitchElement : GameSyncsTreeElement
{
    public bool useGameParameter;
    public string selectGameParameter = "";
    public List<SwitchUseGameParameterData> useGameParameterData = [];
}

/// <summary>Selects sounds by a value of the game, such as the time of day.</summary>
[DataInclude]
public sealed class SwitchUseGameParameterData
{
    public string switchGuid = "";

    /// <summary>
    /// The sounds are played if a game value, such as the hour, is in one of these ranges. Each range includes its start X, but not its end Y.
    /// </summary>
    public List<System.Numerics.Vector2> valueArea = [];
}

[DataInclude]
public sealed partial class GameParameterElement : GameSyncsTreeElement
{
    public RTPCXAxis xAxis = new();
}

/// <summary>Name of a value that affects sounds, such as the time of day.</summary>
[DataInclude]
public sealed class GameSyncsElementBox
{
    public string groupName = "";
    public string minUnitName = "";

    public bool IsNull => groupName.Length == 0;
}
