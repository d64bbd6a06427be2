using Casolet.State;

namespace Casolet.Progression;

/// <summary>Displays the player's experience, diamonds and tickets in a reward window.</summary>
public sealed class ResourceLayer : BaseStagehandBehaviourController
{
    public StageObject? experienceIcon;
    public StageObject? diamondIcon;
    public StageObject? ticketIcon;
    public StageObject? experienceLayer;
    public StageObject? diamondLayer;
    public StageObject? ticketLayer;
    public Text? levelText;
    public Image? expProgressImage;
    public Text? experienceText;
    public Text? diamondText;
    public Text? ticketText;

    /// <summary>Shows the counter for a type of reward, such as diamonds, and returns the data for its animation.</summary>
    /// <param name="diamondFromNum">Where the diamond counter starts. If negative, it starts at the number before the reward.</param>
    /// <param name="beforeLevel">The previous level if the player has reached a new one, otherwise 0.</param>
    public CoinCollectAnimatorData GetCoinCollectAnimatorData(
        string itemType, StageObject? sourceIcon, int addNum, int diamondFromNum, out int beforeLevel)
    {
        beforeLevel = 0;
        var data = new CoinCollectAnimatorData { ItemType = itemType, SourceIcon = sourceIcon, AddExpNum = addNum };
        switch (itemType)
        {
            case "Diamond":
                Show(diamondLayer, diamondIcon, diamondText, this.GetModel<GameModel>().Diamond);
                if (diamondFromNum >= 0)
                    data.FromNum = diamondFromNum;
                break;
            case "Ticket":
                Show(ticketLayer, ticketIcon, ticketText, this.GetModel<VoteModel>().GetTicketNum());
                break;
            case "Experience":
                Show(experienceLayer, experienceIcon, experienceText, this.GetModel<GameModel>().Experience);
                (data.LevelText, data.ExpProgressImage) = (levelText, expProgressImage);
                var level = this.GetSystem<UpgradeSystem>().GetOriginalLevelAndExp(addNum).Level;
                beforeLevel = level < this.GetModel<GameModel>().Level ? level : 0;
                break;
        }
        return data;

        void Show(StageObject? layer, StageObject? icon, Text? text, int now)
        {
            layer?.SetActive(true);
            (data.TargetIcon, data.CurrencyText) = (icon, text);
            (data.FromNum, data.ToNum) = (now - addNum, now);
        }
    }

    public void HideAllLayer()
    {
        foreach (var layer in (StageObject?[])[diamondLayer, experienceLayer, ticketLayer])
            layer?.SetActive(false);
    }

    protected override void Created() => HideAllLayer();
}
