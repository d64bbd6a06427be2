using Casolet.Engine;

namespace Casolet.Community;

/// <summary>For developers: a tour through homes that are worth seeing, one after the other. It goes on where it ended, and is made once.</summary>
public sealed class GMVisitSystem : AbstractSystem
{
    const string Place = "GmHomeIndex";

    readonly List<string> errorIds = [];
    string[]? GMids;

    /// <summary>The home that comes next.</summary>
    public int GmHomeIndex { get => KeyValueSettings.Get(Place, 0); private set => KeyValueSettings.Set(Place, value); }

    /// <summary>Null at the end of the tour.</summary>
    public OtherHomeData? GetNextGMData()
    {
        GMids ??= ReadIds();
        if (GmHomeIndex >= GMids.Length)
            return null;
        var next = new OtherHomeData { PlayerId = GmHomeIndex, PlayerNameId = "GM", deviceId = GMids[GmHomeIndex] };
        GmHomeIndex++;
        return next;
    }

    string[] ReadIds()
    {
        if (Resources.Load<TextAsset>("deviceIds")?.Text is not { } ids)
        {
            this.LogError("文件未找到：deviceIds.txt");
            return [];
        }
        this.LogInformation(ids);
        return ids.Split(',');
    }

    /// <summary>Somebody was visited and has no home.</summary>
    public void AddErrorId(string deviceId) => errorIds.Add(deviceId);

    public IReadOnlyList<string> GetErrorIds() => errorIds;
}
