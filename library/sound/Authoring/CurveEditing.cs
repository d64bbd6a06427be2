using Casolet.Engine;

namespace Casolet.Sound;

public sealed partial class RTPCItem
{
    /// <summary>Which of the box's colors it is drawn in.</summary>
    public int colorIndex;
    public string notesUniqueID = "";

    /// <summary>1 when it is ticked.</summary>
    public int isCheck;

    public string GetXAxisName() => GameSyncsAsset.Instance?.TryGetAxisNameByUniqueID(xAxisUniqueID, out var name) == true ? name : "";

    public void SetXUniqueID(string id)
    {
        (xAxisUniqueID, iCurveXAxis, lastXAxisValue) = (id, null, float.NaN);
        InitCurve();
    }

    public void SetYType(CurveYAxisType target)
    {
        (rtpcYAxisType, type, lastXAxisValue) = (target.index, target, float.NaN);
        InitCurve();
    }

    /// <summary>A key on the curve, which stays as it is.</summary>
    public void AddNormalizePos(float x) => AddNormalizePos(x, Evaluate(Math.Clamp(x, 0, 1)));

    /// <summary>The new key's place among all.</summary>
    public int AddNormalizePos(float x, float y)
    {
        var key = new CurveKey(Math.Clamp(x, 0, 1), y);
        Change([.. animationCurve.Append(key).OrderBy(static key => key.Time)]);
        return animationCurve.IndexOf(key);
    }

    /// <summary>The ends stay.</summary>
    public void RemoveNormalizePointPos(int index)
    {
        if (index > 0 && index < animationCurve.Count - 1)
            Change([.. animationCurve.Where((_, place) => place != index)]);
    }

    public RTPCItem Clone() => new()
    {
        xAxisUniqueID = xAxisUniqueID,
        rtpcYAxisType = rtpcYAxisType,
        colorIndex = colorIndex,
        notesUniqueID = notesUniqueID,
        animationCurve = [.. animationCurve],
    };

    void Change(List<CurveKey> keys) => (animationCurve, curve, lastXAxisValue) = (keys, null, float.NaN);
}

public sealed partial class RTPCBox
{
    static readonly Color[] colorArray = [new(1, 0, 0), new(.6627f, .2705f, .2705f), new(.8316f, .6431f, .467f)];

    /// <summary>That of the last curve.</summary>
    public int curColorIndex = -1;

    public static Color GetColor(RTPCItem item) => colorArray[item.colorIndex % colorArray.Length];

    public RTPCItem CreateCurveData()
    {
        curColorIndex = (curColorIndex + 1) % colorArray.Length;
        curveDataList.Add(new() { colorIndex = curColorIndex });
        return curveDataList[^1];
    }

    /// <summary>An index right behind the last one makes a new curve.</summary>
    public bool TryGetOrCreateItem(int index, out RTPCItem? item)
    {
        if (index == curveDataList.Count)
            CreateCurveData();
        item = (uint)index < (uint)curveDataList.Count ? curveDataList[index] : null;
        return item != null;
    }

    public void RemoveItems(IEnumerable<int> indexes)
    {
        foreach (var index in indexes.OrderDescending())
            if ((uint)index < (uint)curveDataList.Count)
                curveDataList.RemoveAt(index);
    }

    public bool TryPasteItems(IEnumerable<int> indexes, out List<int> newIndexes)
    {
        RTPCItem[] copied = [.. indexes.Where(index => (uint)index < (uint)curveDataList.Count).Select(index => curveDataList[index].Clone())];
        newIndexes = [.. Enumerable.Range(curveDataList.Count, copied.Length)];
        curveDataList.AddRange(copied);
        return copied.Length > 0;
    }
}
