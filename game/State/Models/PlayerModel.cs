namespace Casolet.State;

/// <summary>The player's name, and what the player and the partner wear.</summary>
public sealed partial class PlayerModel : AdvanceManagedModel<PlayerModelBinaryObject>
{
    // Skins of earlier programs were packed in another way.
    const string FirstWithTheseSkins = "1.0.3";

    /// <summary>At first the base outfit.</summary>
    public DressUpData PlayerDressUpData
    {
        get => playerDressUpData ??= new() { dressAsset = [.. BaseOutfit.Player()] };
        set => playerDressUpData = value;
    }

    public DressUpData PartnerDressUpData
    {
        get => partnerDressUpData ??= new() { dressAsset = [.. BaseOutfit.Partner()] };
        set => partnerDressUpData = value;
    }

    public override string GetModelName() => "player";

    public DressUpData GetPlayerDressUpData() => PlayerDressUpData;

    public DressUpData GetPartnerDressUpData() => PartnerDressUpData;

    protected override void OnLoaded()
    {
        if (string.IsNullOrEmpty(MainPlayerName.Value))
            MainPlayerName.Value = "Player";
        var before = SerializerData.AppVersion;
        if (before != ProgramAround.AppVersion && !VersionName.IsAtLeast(before, FirstWithTheseSkins))
            dirtyDynData = true;
    }

    /// <summary>What nobody has changed yet is saved too.</summary>
    public override byte[] ToBytes()
    {
        _ = (PlayerDressUpData, PartnerDressUpData);
        return base.ToBytes();
    }

    public override void FromBytes(byte[] bytes)
    {
        base.FromBytes(bytes);
        (playerDressUpData, partnerDressUpData) = (Outfit(playerDressUpData), Outfit(partnerDressUpData));
    }

    // Nobody wears nothing: such an outfit was saved before there were clothes.
    static DressUpData? Outfit(DressUpData? saved) => saved is { dressAsset.Count: > 0 } ? saved : null;

    /// <summary>What another player's record shows.</summary>
    public PlayerModelBinaryObject FromBytesData(byte[] bytes)
    {
        var record = bytes.DeserializeToPlayerModelBinaryObject();
        record.dirtyDynData = false;
        return record;
    }
}
