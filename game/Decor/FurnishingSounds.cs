using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Plays the sound of an item when it is placed, moved or rotated.</summary>
public sealed class FurnishingSounds : AbstractSystem
{
    protected override void OnInit() => this.RegisterEvent<RoomItemChangedEvent>(static e =>
    {
        if (e.IsFurnishing && e.ChangeType != ItemChangeType.Removed)
            Play(e.Item);
    });

    public static void Play(PutItem item) =>
        SoundManager.ExecuteEvent(Architecture.Current.GetSystem<DecorSystem>().GetPutItemConfig(item.Record.ConfigKey)?.creatSoundName ?? "");
}
