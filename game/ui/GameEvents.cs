using System.Numerics;
using Casolet.App;
using Casolet.Characters;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Ui;

// What the game's parts tell each other. Whoever sends one knows nothing of those who hear it.

public enum CameraCaptureSource { MainScene, DressUp, Casolet, DressUpBackGround, CasoletBackGround }

public enum CameraMoveType { None = -1, UnlockRoomGuide, CompleteMarchTask }

public enum CharacterOnSomethingType { Bed, Chair }

public enum CharacterFsmType { Room, RandomEvent }

public enum MainSceneAd { None, Ball01, Ball02, Ball03 }

public enum TabSystemInfoType { None, Tab, SubTab, AssetItem }

/// <summary>Asks the page for a picture of its background.</summary>
public readonly record struct CameraBackgroundCaptureEvent(CameraCaptureSource Source);

/// <summary>The pictures are there: one for each rectangle that was asked for.</summary>
public readonly record struct CameraCaptureDataEvent(CameraCaptureSource Source, List<Texture> Textures);

public readonly record struct CameraCaptureEvent(CameraCaptureSource Source, List<StageObject> CaptureRects);

public readonly record struct CameraMoveEndEvent(CameraMoveType MoveType);

public readonly record struct CameraMoveEvent(Vector3 Position, bool IsImmediately, CameraMoveType MoveType);

public readonly record struct CharacterChangeStateEvent(GameCharacterName CharacterName, CharacterFsmType CharacterFsmType);

public readonly record struct CharacterCollider2DRefreshEvent(GameCharacterName CharacterName, string BelongTab);

public readonly record struct CharacterDegreeChangedEvent(
    GameCharacterName CharacterName, Degree Degree, bool IsBackSpriteDiffWithFrontSprite, CharacterOnSomethingType CharacterOnSomethingType);

public readonly record struct CharacterSitEvent(GameCharacterName CharacterName, int ItemKey);

public readonly record struct CharacterSleepEvent(GameCharacterName CharacterName, int ItemKey);

/// <summary>The dialogue has come to this node.</summary>
public readonly record struct DialogueContentChangeEvent(BaseDialogueNode CurrentDialogueNode);

/// <summary>The dialogue has ended with this node.</summary>
public readonly record struct DialogueContentEndEvent(BaseDialogueNode CurrentDialogueEvent);

/// <summary>The page stands; its catalogue and its buttons come in.</summary>
public readonly record struct FinishLoadingEvent;

public readonly record struct MainSceneAdCreateEvent(MainSceneAd MainSceneAd);

/// <summary>Somebody comes to visit.</summary>
public readonly record struct MainSceneRandomEventCreateEvent(RandomEventData RandomEventData);

public readonly record struct MainSceneRandomEventPetUnlockEvent(GameCharacterName CharacterName);

public readonly record struct MainUIVisibleEvent(IReadOnlyList<StageObject>? StageObjects, bool Visible);

public readonly record struct MainUiIconRefreshVisibleEvent;

public readonly record struct MatchTaskDialogShowEvent(bool IsNewGuide);

public readonly record struct RandomEventFinishedEvent(string SelectedTask);

public readonly record struct RandomEventIconVisibleEvent(GameCharacterName GameCharacterName, bool Visible);

public readonly record struct RedDotDressUpItemIdAddEvent(int ItemId);

public readonly record struct RedDotDressUpItemIdRemoveEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdAddEvent(int ItemId);

public readonly record struct RedDotHomeDecorItemIdRemoveEvent(int ItemId);

public readonly record struct RefreshEllipseSizeEvent(float width, float height);

/// <param name="subTabType">0 for none.</param>
public readonly record struct TabItemClickInfo(int tabType, TabSystemInfoType type, int subTabType);

public readonly record struct UnlockRoomEvent(string RoomKey);

/// <summary>What the people wear must be saved before the page goes.</summary>
public readonly record struct NpcSaveDny;

public sealed class MainUIVisibleCommand(IReadOnlyList<StageObject>? stageObjects, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new MainUIVisibleEvent(stageObjects, visible));
}

public sealed class RandomEventFinishedCommand(string selectedTask) : Command
{
    protected override void OnExecute() => this.SendEvent(new RandomEventFinishedEvent(selectedTask));
}

public sealed class RandomEventIconVisibleCommand(GameCharacterName characterName, bool visible) : Command
{
    protected override void OnExecute() => this.SendEvent(new RandomEventIconVisibleEvent(characterName, visible));
}
