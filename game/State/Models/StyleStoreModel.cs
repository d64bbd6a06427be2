namespace Casolet.State;

/// <summary>The player's purchases in the style store.</summary>
public sealed class StyleStoreModel : AdvanceManagedModel<StyleStoreBinaryObject>
{
    public override string GetModelName() => "stylestore";
}
