namespace Casolet.State;

/// <summary>Saves the player's name and the outfits of the main characters.</summary>
public sealed partial class PlayerModel : AdvanceManagedModel<PlayerModelBinaryObject>
{
    /// <summary>The first version with the current format of skin files. Older skins must be recreated.</summary>
    internal const string FirstVersionWithCurrentSkins = "1.0.3";

    /// <summary>The player's outfit. In a new game, these are the default clothes.</summary>
    public DressUpData PlayerDressUpData
    {
        get => playerDressUpData ??= new() { dressAsset = [.. DefaultOutfits.Player()] };
        set => playerDressUpData = value;
    }

    public DressUpData PartnerDressUpData
    {
        get => partnerDressUpData ??= new() { dressAsset = [.. DefaultOutfits.Partner()] };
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
        if (before != AppEnvironment.AppVersion && !VersionName.IsAtLeast(before, FirstVersionWithCurrentSkins))
            dirtyDynData = true;
    }

    /// <summary>Serializes the record, including outfits that were never changed.</summary>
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

    // Returns null for an empty outfit, so that the character wears the default clothes.
    static DressUpData? Outfit(DressUpData? saved) => saved is { dressAsset.Count: > 0 } ? saved : null;

    /// <summary>
    /// Reads the saved data of another player. Clears the mark for outdated skin files, which only matters on that player's device.
    /// </summary>
    public PlayerModelBinaryObject FromBytesData(byte[] bytes)
    {
        var record = bytes.DeserializeToPlayerModelBinaryObject();
        record.dirtyDynData = false;
        return record;
    }
}
