using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Query that checks whether a saved skin was baked on the CPU. Older versions of the game used the graphics card.</summary>
/// <param name="appVersion">Version of the game that baked the skin.</param>
/// <param name="autoGetCurrentVersion">Whether to assume the current version if none is given.</param>
/// <param name="id">The character's value in <see cref="NpcSaveType"/>.</param>
public sealed class CheckGameAppVersionPackDataIsCpuQuery(string? appVersion, bool autoGetCurrentVersion, int id, bool isDownload) : Query<bool>
{
    readonly string mDataVersion = string.IsNullOrEmpty(appVersion) && autoGetCurrentVersion ? ResourceUtil.GetAppVersion() : appVersion ?? "";
    readonly int mId = id - (NpcSaveType.Pet_Coffee_Capybara - (NpcSaveType)GameCharacterName.Pet_Coffee_Capybara);

    protected override bool OnDo()
    {
        var isPet = this.SendQuery(new CheckIdIsPetIdQuery(mId));
        if (isPet && this.SendQuery(new CheckPetDynIsDirtyQuery(mId)))
            return false;
        if (!isPet && !isDownload && this.GetModel<PlayerModel>().dirtyDynData)
            return false;
        return CompareVersions(mDataVersion, PlayerModel.FirstVersionWithCurrentSkins);
    }

    /// <summary>
    /// Whether the first version is the same as the second one or newer. Parts that aren't numbers count as 0, so that a skin with an
    /// unusual version can still be used.
    /// </summary>
    public static bool CompareVersions(string version1, string version2) =>
        version1.Length > 0 && version2.Length > 0 && VersionName.IsAtLeast(version1, version2);
}

/// <summary>Query that checks whether a pet's saved skin is outdated and must be baked again.</summary>
public sealed class CheckPetDynIsDirtyQuery(int petId) : Query<bool>
{
    protected override bool OnDo() => this.GetModel<PetModel>().dirtyPetDynData?.Contains(petId) == true;
}
