namespace Casolet.Community;

/// <summary>A tool for developers that visits a list of homes one after the other. The position in the list is saved.</summary>
public sealed class GMVisitSystem : AbstractSystem
{
    const string Place = "GmHomeIndex";

    readonly List<string> errorIds = [];
    string[]? GMids;

    /// <summary>Index of the next home in the list of homes that this developer tool visits.</summary>
    public int GmHomeIndex { get => KeyValueSettings.Get(Place, 0); private set => KeyValueSettings.Set(Place, value); }

    /// <summary>Returns the next home to visit; null after the last one.</summary>
    public OtherHomeData? GetNextGMData()
    {
        GMids ??= ReadPlayerIdsToVisit();
        if (GmHomeIndex >= GMids.Length)
            return null;
        var next = new OtherHomeData { PlayerId = GmHomeIndex, PlayerNameId = "GM", deviceId = GMids[GmHomeIndex] };
        GmHomeIndex++;
        return next;
    }

    string[] ReadPlayerIdsToVisit()
    {
        if (Resources.Load<TextAsset>("deviceIds")?.Text is not { } ids)
        {
            this.LogError("文件未找到：deviceIds.txt");
            return [];
        }
        this.LogInformation(ids);
        return ids.Split(',');
    }

    /// <summary>Records a player for whom the server returned no home, so that developers can see the failed visits.</summary>
    public void AddErrorId(string deviceId) => errorIds.Add(deviceId);

    public IReadOnlyList<string> GetErrorIds() => errorIds;
}
