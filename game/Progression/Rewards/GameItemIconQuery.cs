using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Query for the icon of diamonds, experience, tickets or a new room. The result is empty for other types of reward.</summary>
public sealed class GameItemIconQuery(string itemType) : Query<AssetIconImageInfo>
{
    const string Atlas = "Atlas/Common/AwardIconAtlas.dyn";

    protected override AssetIconImageInfo OnDo() => itemType switch
    {
        "Room" => new("Icon_Level_NewRoom", Atlas),
        "Diamond" => new("Icon_Common_Diamond01", Atlas),
        "Experience" => new("Icon_common_LevelNum", Atlas),
        "Ticket" => new("Icon_common_Tickets", Atlas),
        _ => default,
    };
}
