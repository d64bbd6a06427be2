namespace Casolet.State;

/// <summary>What the player has bought in the style store.</summary>
public sealed class StyleStoreModel : AdvanceManagedModel<StyleStoreBinaryObject>
{
    public override string GetModelName() => "stylestore";
}
