namespace Casolet.Progression;

/// <summary>Features whose buttons can show a red dot. Layout files contain these names, so don't rename them.</summary>
public enum ENormalRedDotType { None, VoteTicket, IapStoreFree, DailyTask, StyleStore }

/// <summary>Raised to update a red dot on a button.</summary>
/// <param name="Param">Distinguishes red dots of the same type.</param>
public readonly record struct NormalRedDotRefreshEvent(ENormalRedDotType RedDotType, int Param);

/// <summary>Raised to update several red dots of the same type.</summary>
/// <param name="Param">Only red dots whose <see cref="NormalRedDotController.param"/> is in this list are updated.</param>
public readonly record struct NormalRedDotsRefreshEvent(ENormalRedDotType RedDotType, List<int>? Param);

/// <summary>Decides which buttons show a red dot.</summary>
public sealed class NormalRedDotSystem : AbstractSystem
{
    readonly Dictionary<ENormalRedDotType, Func<int, bool>> checks = [];

    public bool CheckRedDotAvailable(ENormalRedDotType type, int param) => checks.GetValueOrDefault(type)?.Invoke(param) == true;

    /// <summary>Sets when the buttons for a feature show a red dot, for example when a reward can be claimed.</summary>
    public void Check(ENormalRedDotType type, Func<int, bool> check) => checks[type] = check;

    // Sets when the buttons for free diamonds and for daily tasks show a red dot. Other systems do this for their own buttons.
    protected override void OnInit()
    {
        checks[ENormalRedDotType.IapStoreFree] = _ => this.GetModel<IapStoreModel>().GetClaimFreeCount() == 0;
        checks[ENormalRedDotType.DailyTask] = _ => this.GetSystem<DailyTaskSystem>().CheckShowRedPoint();
    }
}

/// <summary>A red dot on a button. <see cref="NormalRedDotSystem"/> decides whether it is visible.</summary>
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

    protected override void Start()
    {
        InitView();
        InitEvents();
    }

    void InitEvents()
    {
        this.RegisterEvent<NormalRedDotRefreshEvent>(e =>
        {
            if (e.RedDotType == redDotType && e.Param == param)
                InitView();
        }).DisposeWith(this);
        this.RegisterEvent<NormalRedDotsRefreshEvent>(e =>
        {
            if (e.RedDotType == redDotType && e.Param?.Contains(param) == true)
                InitView();
        }).DisposeWith(this);
    }
}
