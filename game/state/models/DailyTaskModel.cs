namespace Casolet.State;

/// <summary>The day's tasks and how far the player is with them.</summary>
public sealed class DailyTaskModel : AdvanceManagedModel<DailyTaskModelBinaryObject>
{
    public override string GetModelName() => "dailyTask";

    protected override void OnInit()
    {
        base.OnInit();
        StampVersions();
        SerializerData.tasksData ??= [];
    }

    public override byte[] ToBytes() => SerializerData.SerializeFast();

    public override void FromBytes(byte[] bytes) => serializer = bytes.DeserializeToDailyTaskModelBinaryObject();
}
