using System.Collections;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>What a red dot on a button can stand for. Templates name it.</summary>
public enum ENormalRedDotType { None, VoteTicket, IapStoreFree, DailyTask, StyleStore }

/// <summary>Dots of this kind look again.</summary>
public readonly record struct NormalRedDotRefreshEvent(ENormalRedDotType RedDotType, int Param);

/// <summary>The same for several parameters at once.</summary>
public readonly record struct NormalRedDotsRefreshEvent(ENormalRedDotType RedDotType, List<int>? Param);

/// <summary>Knows which buttons have something to tell.</summary>
public sealed class NormalRedDotSystem : AbstractSystem
{
    readonly Dictionary<ENormalRedDotType, Func<int, bool>> checks = [];

    public bool CheckRedDotAvailable(ENormalRedDotType type, int param) => checks.GetValueOrDefault(type)?.Invoke(param) == true;

    /// <summary>Says how one finds out.</summary>
    public void Check(ENormalRedDotType type, Func<int, bool> check) => checks[type] = check;

    // Votes and the style store tell for themselves.
    protected override void OnInit()
    {
        checks[ENormalRedDotType.IapStoreFree] = _ => this.GetModel<IapStoreModel>().GetClaimFreeCount() == 0;
        checks[ENormalRedDotType.DailyTask] = _ => this.GetSystem<DailyTaskSystem>().CheckShowRedPoint();
    }
}

/// <summary>A red dot on a button.</summary>
public sealed class NormalRedDotController : BaseStagehandBehaviourController
{
    public StageObject? redDotImage;
    public ENormalRedDotType redDotType;
    public int param;

    public void InitView() => redDotImage?.SetActive(this.GetSystem<NormalRedDotSystem>().CheckRedDotAvailable(redDotType, param));

    public void ResetView(ENormalRedDotType type, int newParam)
    {
        (redDotType, param) = (type, newParam);
        InitView();
    }

    protected override IEnumerator? Start()
    {
        InitView();
        InitEvents();
        return null;
    }

    void InitEvents()
    {
        this.RegisterEvent<NormalRedDotRefreshEvent>(e =>
        {
            if (e.RedDotType == redDotType && e.Param == param)
                InitView();
        }).EndWith(this);
        this.RegisterEvent<NormalRedDotsRefreshEvent>(e =>
        {
            if (e.RedDotType == redDotType && e.Param?.Contains(param) == true)
                InitView();
        }).EndWith(this);
    }
}
