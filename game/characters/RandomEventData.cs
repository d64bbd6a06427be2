using Casolet.Config;

namespace Casolet.Characters;

public enum RandomEventType { None = -1, Atmosphere, LongerConversation, Task, Pet }

/// <summary>A visit on the main page: who comes, where they stand, and how far the player has got with them.</summary>
/// <param name="positionID">The place on the page.</param>
public sealed class RandomEventData(int eventId, string positionID, EventCharacterConfigTemplate character, EventConfigTemplate visit)
{
    public int EventId { get; } = eventId;
    public RandomEventType EventType { get; } = (RandomEventType)visit.Type;
    public string CharacterName { get; } = character.CharacterName;
    public string SceneBlueprintPath { get; } = character.SceneBlueprintPath;
    public float SceneNpcScale { get; } = character.SceneCharacterScale;
    public string DialogueBlueprintPath { get; } = character.DialogueBlueprintPath;
    public float DialogueSpeakerScale { get; } = character.DialogueCharacterScale;
    public string PositionID { get; } = positionID;

    /// <summary>Stays where it is instead of walking about.</summary>
    public bool IsPot { get; } = visit.IfPot;

    public bool IsOpenDialogue { get; set; }
    public bool IsShowContentEnded { get; set; }
    public bool IsFinishedLongContent { get; set; }
    public bool IsGetMatchTask { get; set; }
    public string MatchTaskId { get; set; } = "";

    /// <summary>Talks are drawn instead of held in turn.</summary>
    public bool IsRandom { get; } = visit.IsRandom;

    public IReadOnlyList<string> GroupIds { get; } = [.. visit.GroupId];
    public IReadOnlyList<string> ShortGroupIds { get; } = [.. visit.ShortGroupId];
    public int GroupIdIndex { get; set; }
    public int ShortGroupIdIndex { get; set; }
}
