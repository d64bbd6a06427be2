using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Plays the sound of an item when it is placed, moved or rotated. A pet that is put on a seat or into its basket makes no sound.</summary>
public sealed class FurnishingSounds : AbstractSystem
{
    protected override void OnInit() => this.RegisterEvent<RoomItemChangedEvent>(static e =>
    {
        if (e.IsFurnishing && e.ChangeType != ItemChangeType.Removed && e.Item is not { Type: PutItemType.Creature, Parent: not null })
            Play(e.Item);
    });

    public static void Play(PutItem item) =>
        SoundManager.ExecuteEvent(Architecture.Current.GetSystem<DecorSystem>().GetPutItemConfig(item.Record.ConfigKey)?.creatSoundName ?? "");
}
