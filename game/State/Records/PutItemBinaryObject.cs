/*
 * Creates the record of a furniture item either from its configuration or from its identity and
 * place in the room. Both constructors set Degree, but otherwise they fill different members, so
 * the caller must set whatever else it needs.
 */
namespace Casolet.State;

public partial class PutItemBinaryObject
{
    public PutItemBinaryObject() { }

    public PutItemBinaryObject(int configKey, string? scriptObjectPath, Degree degree, NowState nowState, PutItemType putItemType, string? belongTab,
        bool canPutItem, bool canPutNpc, bool canSet, int animationState, AnimationType animationType)
    {
        ConfigKey = configKey;
        ScriptObjectPath = scriptObjectPath;
        Degree = degree;
        NowState = nowState;
        PutItemType = putItemType;
        BelongTab = belongTab;
        CanPutItem = canPutItem;
        CanPutNpc = canPutNpc;
        CanSet = canSet;
        AnimationState = animationState;
        AnimationType = animationType;
    }

    /// <summary>
    /// Leaves ConfigKey and the flags, such as CanPutItem, at their initial values.
    /// </summary>
    public PutItemBinaryObject(string uid, int indexX, int indexY, Degree degree, Vector3 worldPosition)
    {
        Uid = uid;
        IndexX = indexX;
        IndexY = indexY;
        Degree = degree;
        WorldPosition = worldPosition;
    }
}
