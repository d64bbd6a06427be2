/*
 * Keeps purchases in the record alone, with no properties beside it, so loading just swaps the
 * record and saving serializes it as it stands.
 */
namespace Casolet.State;

/// <summary>What the player has bought in the style store.</summary>
public sealed class StyleStoreModel : AdvanceManagedModel<StyleStoreBinaryObject>
{
    public override string GetModelName() => "stylestore";

    protected override void OnInit()
    {
        base.OnInit();
        StampVersions();
    }

    public override byte[] ToBytes() => SerializerData.SerializeFast();

    public override void FromBytes(byte[] bytes) => serializer = bytes.DeserializeToStyleStoreBinaryObject();
}
