using Casolet.DressUp;
using Casolet.Progression;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The tutorial of the dress-up page. Hands show new players what to tap, each at most once per visit to the page.</summary>
public sealed class DressUpGuidController : BaseStagehandBehaviourController
{
    const string Templates = "Blueprints/DressUpBlueprints/";

    /// <summary>Delay before a hand points at the save button, for players who have already learned how to change clothes.</summary>
    const float SaveHintDelaySeconds = 9;

    public StageObject? changePersonGuid;
    public StageObject? saveGuid;

    /// <summary>Delay before a hand points at the save button, in seconds.</summary>
    public float dealTime = 6;

    StageObject? dressUpFingers, saveFingers, dressUpChangeFingers;
    bool dressUpBv, dressUpSaveBv, dressUpChangePetsonBv;

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    protected override void Enabled()
    {
        this.RegisterEvent<DressUpGuidShow>(_ => CheckGuid()).DisposeWhenDisabled(this);
        this.RegisterEvent<DestroyDressUpFingers>(e => DestroyDressUpChangeFingers(e.guideType)).DisposeWhenDisabled(this);
    }

    public StageObject? GetFingersByGuid(GuideType type) => type switch
    {
        GuideType.DressUpSave => saveFingers,
        GuideType.DressUpChangePerson => dressUpChangeFingers,
        GuideType.DressUpClickDress => dressUpFingers,
        _ => null,
    };

    public void DestroyDressUpChangeFingers(GuideType type)
    {
        if (GetFingersByGuid(type) is { } finger && finger.Exists())
            finger.Destroy();
    }

    void CheckGuid()
    {
        if (DressUpFingersController.CurrentHasFinger)
            return;
        CheckShowFingersClickDressOrSave();
        CheckShowFingersChangePerson();
    }

    void CheckShowFingersClickDressOrSave()
    {
        if (Guides.IsGuideFinished(GuideType.DressUpSave))
        {
            this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
            return;
        }
        if (Guides.IsGuideFinished(GuideType.DressUpClickDress))
            dealTime = SaveHintDelaySeconds;
        else if (!dressUpBv)
        {
            dressUpBv = true;
            this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.DressUpClickDress));
            dressUpFingers = CreateGuideHandAt(this.GetSystem<DressUpTabSystem>().GetGuidTransform(), "ClickDress");
        }
        new Sequence().AppendInterval(dealTime).AppendCallback(ShowSaveHintIfNeeded).Of(Object);
    }

    void ShowSaveHintIfNeeded()
    {
        if (dressUpSaveBv || DressUpFingersController.CurrentHasFinger || Guides.IsGuideFinished(GuideType.DressUpSave))
            return;
        dressUpSaveBv = true;
        this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.DressUpSave));
        saveFingers = CreateGuideHandAt(saveGuid, "SaveBtn");
    }

    void CheckShowFingersChangePerson()
    {
        if (dressUpChangePetsonBv || dressUpFingers.Exists()
            || !this.GetSystem<UnlockedItemSystem>().IsUnlockedFollower() || Guides.IsGuideFinished(GuideType.DressUpChangePerson))
            return;
        dressUpChangePetsonBv = true;
        this.SendCommand(new ReportGuideStartCommand(GuideType.DressUpChangePerson));
        dressUpChangeFingers = CreateGuideHandAt(changePersonGuid, "ChangePerson");
    }

    static StageObject? CreateGuideHandAt(StageObject? target, string step) =>
        DressUpFingersController.CreateGuideHandAt(target, $"{Templates}Fingers{step}Blueprint.blueprint");
}
