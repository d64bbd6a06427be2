/*
 * Holds the player's name and two outfits that are fetched only when needed. FromBytes turns an
 * outfit without clothes into null, and the getters then ask for a base outfit by query and keep
 * the answer. ToBytes reads through those getters, so a save also stores the base outfits.
 * OnLoaded supplies a missing name and decides by the record's program version whether to set the
 * dirty flag.
 */
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.State;

/// <summary>The player's name, and what the player and the partner wear.</summary>
public sealed class PlayerModel : AdvanceManagedModel<PlayerModelBinaryObject>
{
    // Skins of earlier programs were packed in another way.
    const string FirstWithTheseSkins = "1.0.3";

    DressUpData? player;
    DressUpData? partner;

    public BindableProperty<string?> MainPlayerName { get; } = new();

    public bool dirtyDynData { get; set; }

    /// <summary>At first the base outfit.</summary>
    public DressUpData PlayerDressUpData
    {
        get => player ??= this.SendQuery(new DressUpBaseDataQuery());
        set => player = value;
    }

    public DressUpData PartnerDressUpData
    {
        get => partner ??= this.SendQuery(new DressUpPartnerBaseDataQuery());
        set => partner = value;
    }

    public override string GetModelName() => "player";

    /// <summary>
    /// Hands out the live object, not a copy: changes to it show in the model and go into the next
    /// save.
    /// </summary>
    public DressUpData GetPlayerDressUpData() => PlayerDressUpData;

    public DressUpData GetPartnerDressUpData() => PartnerDressUpData;

    protected override void OnLoaded()
    {
        if (string.IsNullOrEmpty(MainPlayerName.Value))
            MainPlayerName.Value = "Player";
        var before = SerializerData.AppVersion;
        // If the record's version is the program's own, no comparison is made. Otherwise 1.0.2
        // sets the flag and 1.0.4 doesn't; a flag loaded as true stays true.
        if (before != ProgramAround.AppVersion && !VersionName.IsAtLeast(before, FirstWithTheseSkins))
            dirtyDynData = true;
    }

    public override byte[] ToBytes()
    {
        var record = SerializerData;
        record.playerDressUpData = PlayerDressUpData;
        record.partnerDressUpData = PartnerDressUpData;
        record.MainPlayerName = MainPlayerName;
        record.dirtyDynData = dirtyDynData;
        return record.SerializeFast();
    }

    public override void FromBytes(byte[] bytes)
    {
        var record = serializer = bytes.DeserializeToPlayerModelBinaryObject();
        player = Outfit(record.playerDressUpData);
        partner = Outfit(record.partnerDressUpData);
        MainPlayerName.Value = record.MainPlayerName;
        dirtyDynData = record.dirtyDynData;
    }

    // Nobody wears nothing: such an outfit was saved before there were clothes.
    static DressUpData? Outfit(DressUpData? saved) => saved is { dressAsset.Count: > 0 } ? saved : null;

    /// <summary>What another player's record shows.</summary>
    public PlayerModelBinaryObject FromBytesData(byte[] bytes)
    {
        var record = bytes.DeserializeToPlayerModelBinaryObject();
        // Cleared only in this freshly read record; the model's own flag isn't touched.
        record.dirtyDynData = false;
        return record;
    }
}
