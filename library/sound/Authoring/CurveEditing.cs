namespace Casolet.Sound;

public sealed partial class RTPCItem
{
    /// <summary>Index of the color in which authoring tools draw the curve, see <see cref="RTPCBox.GetColor"/>.</summary>
    public int colorIndex;
    public string notesUniqueID = "";

    /// <summary>Only used by the sound editor, not by the game.</summary>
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

    /// <summary>Adds a point to the curve without changing its shape. <paramref name="x"/> is a position from 0 to 1.</summary>
    public void AddNormalizePos(float x) => AddNormalizePos(x, Evaluate(Math.Clamp(x, 0, 1)));

    /// <summary>Adds a point to the curve and returns its index. <paramref name="x"/> is limited to the range from 0 to 1.</summary>
    public int AddNormalizePos(float x, float y)
    {
        var key = new CurveKey(Math.Clamp(x, 0, 1), y);
        Change([.. animationCurve.Append(key).OrderBy(static key => key.Time)]);
        return animationCurve.IndexOf(key);
    }

    /// <summary>Removes a point from the curve. The first and the last one can't be removed.</summary>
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

    /// <summary>Color index of the curve that was added last.</summary>
    public int curColorIndex = -1;

    public static Color GetColor(RTPCItem item) => colorArray[item.colorIndex % colorArray.Length];

    public RTPCItem CreateCurveData()
    {
        curColorIndex = (curColorIndex + 1) % colorArray.Length;
        curveDataList.Add(new() { colorIndex = curColorIndex });
        return curveDataList[^1];
    }

    /// <summary>Gets the <see cref="RTPCItem"/> at an index, or adds one if the index is one past the end.</summary>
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
