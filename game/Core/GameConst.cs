namespace Casolet.Core;

public static class GameConst
{
    public static readonly float GridDesignWidth = IsoWorld.data.cellWidth * IsoWorld.data.unitToWorld;
    public static readonly float GridDesignHeight = IsoWorld.data.cellHeight * IsoWorld.data.unitToWorld;
    public static readonly float GridDesignEdge = IsoWorld.data.cellHypotenuse * IsoWorld.data.unitToWorld;
    /// <summary>Half the height of a grid cell, in world units.</summary>
    public static readonly float Parameter1 = GridDesignHeight / 100 * .5f;
    /// <summary>Half the width of a grid cell, in world units.</summary>
    public static readonly float Parameter2 = GridDesignWidth / 100 * .5f;
    /// <summary>Half the area of a grid cell, in square world units.</summary>
    public static readonly float Parameter3 = GridDesignHeight * (GridDesignWidth / 100) / 100 * .25f;
    public static readonly float Parameter4 = GridDesignHeight / 100;

    public static readonly Vector3 LeftWallItemOffsetToMouse;
    public static readonly Vector3 RightWallItemOffsetToMouse;
    public static readonly Vector3 FloorItemOffsetToMouse = new(.5f, .5f, 0);

    public static readonly Color InteractionGreen = new(94 / 255f, 1, 113 / 255f);
    public static readonly Color InteractionRed = new(1, 86 / 255f, 95 / 255f);

    public const string FloorSortLayerName = "Default", RightWallSortLayerName = "Default", LeftWallSortLayerName = "Default";

    public const string DefaultSelectRoomKey = "Room1";
    public const string RoomNamePre = "Room";

    /// <summary>Suffix in the asset names of characters that appear in another player's home.</summary>
    public const string VisitAssetSuffix = "OtherScene";
    public const string IdleAnimName = "ani_Stand_Idle";
    public const string FiveStarDes = "Match_Special_Rewards";
    /// <summary>Maximum length of a text that describes a single color. Longer texts list several colors.</summary>
    public const int HexCount = 8;

    public static readonly string[] DecorModelFileName = ["Room1", "Room2", "Room3", "Room4", "Room5", "Room6"];

    public static readonly IReadOnlyList<GameCharacterName> PetList =
        [.. Enum.GetValues<GameCharacterName>().Where(static one => $"{one}".StartsWith("Pet_", StringComparison.Ordinal))];

    /// <summary>All visitors: the neighbours, and the volunteer who brings pets.</summary>
    public static readonly IReadOnlyList<GameCharacterName> NpcList =
        [.. Enum.GetValues<GameCharacterName>().Where(static one => $"{one}".StartsWith("Npc_", StringComparison.Ordinal))];

    public static readonly IReadOnlySet<int> DressUpNeedBigEffectTab = new HashSet<int> { 111004, 111005, 111006 };
    public static readonly IReadOnlySet<int> DressUpNeedBottomEffectTab = new HashSet<int> { 112004, 112005 };
    public static readonly IReadOnlySet<int> FaceAccessoriesSubTabIntId = new HashSet<int> { 112008, 112009 };
    public static readonly IReadOnlySet<int> hairIntTabNames = new HashSet<int> { 112001, 112002, 112003 };

    public static readonly IReadOnlySet<string> bodySlots = Set("tou er sbLS sbLX sbRS sbRX shenti tuiLS tuiLX tuiRS tuiRX");
    public static readonly IReadOnlySet<string> faceSlots = Set("eye eyebrowL eyebrowR mouth");
    /// <summary>Animations that use their own face instead of the one that the player has chosen.</summary>
    public static readonly IReadOnlySet<string> unHasFaceAnimsName = Set("ani_Drag ani_Shower ani_Stand_Sign ani_Stand_Sing ani_Stand_Task");
    public static readonly IReadOnlySet<string> hairSlots = Set("faQ faHL faHR faM faHD faL faH");
    public static readonly IReadOnlySet<string> hairDecorationSlot = Set("hat hatH hatL hatQ hatR");
    public static readonly IReadOnlySet<string> fairBones = Set("faHL faHL2 faHL3 faHR faHR2 faHR3 "
        + "skirtL skirtL2 skirtL3 skirtL4 skirtL5 skirtL6 skirtL7 skirtL8 skirtR skirtR2 skirtR3 skirtR4 skirtR5 skirtR6 skirtR7 skirtR8");
    public static readonly IReadOnlySet<string> hairTabNames = Set("SubTab_FullSet");
    public static readonly IReadOnlySet<string> frontAnimations = Set("ani_Fashion001 ani_Fashion002");
    public static readonly IReadOnlySet<string> petFrontAnimations = Set("ani_Stand_Show001 ani_Stand_Show002");
    public static readonly IReadOnlySet<string> PetFaceSlotName = Set("yanr yanl");
    /// <summary>Ids of the saved textures of all dressed characters.</summary>
    public static readonly IReadOnlySet<string> SaveDynId = new HashSet<string>(
        ["PlayerHead", "PartnerHead", "PlayerBack", "PartnerBack", .. PetList.Select(static pet => $"{pet}")]);

    /// <summary>Durations of the animations that show off an outfit or a pet.</summary>
    public static readonly IReadOnlyDictionary<string, Wait> animWaitDic = new Dictionary<string, Wait>
    {
        ["ani_Fashion001"] = Wait.Seconds(2.967),
        ["ani_Fashion002"] = Wait.Seconds(3.333),
        ["ani_Stand_Show001"] = Wait.Seconds(4.167),
        ["ani_Stand_Show002"] = Wait.Seconds(2),
    };

    /// <summary>Minimum delay between two characters while a text appears. They also never appear in the same frame.</summary>
    public static readonly Wait CharSpeed = Wait.Seconds(.01);

    static HashSet<string> Set(string names) => [.. names.Split(' ')];
}
