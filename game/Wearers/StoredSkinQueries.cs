using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Whether a stored skin was baked as it is today; earlier programs baked them on the graphics card.</summary>
/// <param name="appVersion">Of the program that baked it.</param>
/// <param name="autoGetCurrentVersion">Takes the running program's where none is given.</param>
/// <param name="id">The wearer's number.</param>
public sealed class CheckGameAppVersionPackDataIsCpuQuery(string? appVersion, bool autoGetCurrentVersion, int id, bool isDownload) : Query<bool>
{
    const string FirstOfToday = "1.0.3";

    readonly string mDataVersion = string.IsNullOrEmpty(appVersion) && autoGetCurrentVersion ? ResourceUtil.GetAppVersion() : appVersion ?? "";
    readonly int mId = id - (NpcSaveType.Pet_Coffee_Capybara - (NpcSaveType)GameCharacterName.Pet_Coffee_Capybara);

    protected override bool OnDo()
    {
        var isPet = this.SendQuery(new CheckIdIsPetIdQuery(mId));
        if (isPet && this.SendQuery(new CheckPetDynIsDirtyQuery(mId)))
            return false;
        if (!isPet && !isDownload && this.GetModel<PlayerModel>().dirtyDynData)
            return false;
        return CompareVersions(mDataVersion, FirstOfToday);
    }

    /// <summary>
    /// Whether the first is at least the second, part by part. A part that is no number counts as 0: a skin that can be read is worn,
    /// whatever its program called itself.
    /// </summary>
    public static bool CompareVersions(string version1, string version2) =>
        version1.Length > 0 && version2.Length > 0 && VersionName.IsAtLeast(version1, version2);
}

/// <summary>Whether a pet's stored skin must be baked anew.</summary>
public sealed class CheckPetDynIsDirtyQuery(int petId) : Query<bool>
{
    protected override bool OnDo() => this.GetModel<PetModel>().dirtyPetDynData?.Contains(petId) == true;
}
