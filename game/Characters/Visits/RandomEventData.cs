using Casolet.Config;

namespace Casolet.Characters;

public enum RandomEventType { None = -1, Atmosphere, LongerConversation, Task, Pet }

/// <summary>How the player has interacted with a character, for analytics.</summary>
public enum InteractType { DialogueAfterAward, DialogueAward, Task, GetPet, Click, Drag }

/// <summary>A visitor on the main page: the character, the position, and the progress of the dialogue.</summary>
public sealed class RandomEventData(int eventId, string positionID, EventCharacterConfigTemplate character, EventConfigTemplate visit)
{
    readonly DialogueSelector dialogues = new(visit.GroupId, visit.IsRandom), shortDialogues = new(visit.ShortGroupId, visit.IsRandom);

    public int EventId { get; } = eventId;
    public RandomEventType EventType { get; } = (RandomEventType)visit.Type;
    public string CharacterName { get; } = character.CharacterName;
    public string SceneBlueprintPath { get; } = character.SceneBlueprintPath;
    public float SceneNpcScale { get; } = character.SceneCharacterScale;
    public string DialogueBlueprintPath { get; } = character.DialogueBlueprintPath;
    public float DialogueSpeakerScale { get; } = character.DialogueCharacterScale;
    public string PositionID { get; } = positionID;

    /// <summary>Whether the visitor stands in one place instead of walking.</summary>
    public bool IsPot { get; } = visit.IfPot;

    public bool IsOpenDialogue { get; set; }
    public bool IsShowContentEnded { get; set; }

    /// <summary>Whether the visitor's long dialogue is over. After that, the visitor only has short dialogues.</summary>
    public bool IsFinishedLongContent { get; set; }

    public bool IsGetMatchTask { get; set; }
    public string MatchTaskId { get; set; } = "";

    public bool IsPetDialogue() => EventType == RandomEventType.Pet;

    /// <summary>Returns the id of the visitor's next dialogue.</summary>
    public string GetGroupId() => DeveloperPanel.ShowsDialoguesInTurn ? dialogues.NextInTurn() : dialogues.Next();

    /// <summary>Returns the id of the visitor's next short dialogue, or an empty string if there is none.</summary>
    public string GetShortGroupId() => shortDialogues.Next();
}
