using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Characters;

public enum RandomEventType { None = -1, Atmosphere, LongerConversation, Task, Pet }

/// <summary>What a tap on a visitor leads to, as analytics counts it.</summary>
public enum InteractType { DialogueAfterAward, DialogueAward, Task, GetPet, Click, Drag }

/// <summary>A visit on the main page: who comes, where they stand, and how far the player has got with them.</summary>
/// <param name="positionID">The place on the page.</param>
public sealed class RandomEventData(int eventId, string positionID, EventCharacterConfigTemplate character, EventConfigTemplate visit)
{
    const string InTurn = "DialogueOrderCheat";

    int groupIdIndex;
    int shortGroupIdIndex;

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

    /// <summary>The long talk is over, and what it brings was given; or there was nothing left to bring.</summary>
    public bool IsFinishedLongContent { get; set; }

    public bool IsGetMatchTask { get; set; }
    public string MatchTaskId { get; set; } = "";

    public bool IsPetDialogue() => EventType == RandomEventType.Pet;

    /// <summary>The next talk.</summary>
    public string GetGroupId() => Next(visit.GroupId, visit.IsRandom && KeyValueSettings.Get(InTurn, 0) == 0, ref groupIdIndex);

    /// <summary>The next talk once the long one is over; empty when there is none.</summary>
    public string GetShortGroupId() => Next(visit.ShortGroupId, visit.IsRandom, ref shortGroupIdIndex);

    static string Next(string[] groups, bool isRandom, ref int index) =>
        groups.Length == 0 ? "" : groups[isRandom ? Random.Shared.Next(groups.Length) : index++ % groups.Length];
}
