using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Returns the icon for diamonds, experience, tickets and new rooms, or an empty value for everything else.</summary>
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
