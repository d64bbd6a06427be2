using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Clears the selection, so that no item is highlighted or dimmed.</summary>
/// <param name="playQ">Whether to play a bounce animation on the item that was selected.</param>
public sealed class ClearSelectItemCommand(bool playQ) : Command
{
    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        system.ClearNowSelectItem(playQ);
        foreach (var item in system.GetAllRoomAllItem())
            item.OnNormal();
    }
}

public sealed class CancelSelectItemCommand : Command
{
    protected override void OnExecute() => this.SendCommand(new ClearSelectItemCommand(playQ: true));
}

/// <summary>Changes the wallpaper of a wall, or the flooring, in the selected room.</summary>
public sealed class ChangePaperCommand(Config.PutItemTemplate config, WallType wallType) : Command
{
    protected override void OnExecute() =>
        this.GetSystem<DecorSystem>().GetNowSelectRoom().Model.SetWallpaperOrFlooring(wallType, config.dataAssetPath, config.useKey);
}

/// <summary>Adds an item to the selected room after a tap in the catalogue.</summary>
public sealed class ClickDecorsUICommand(int configUseKey) : Command
{
    protected override void OnExecute()
    {
        this.LogInformation($"当前手指数量：{Input.TouchCount}");
        if (Input.TouchCount == 2)
        {
            this.LogInformation("多点触控不创建");
            return;
        }
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        var system = this.GetSystem<DecorSystem>();
        if (system.GetPutItemConfig(configUseKey) is not { } config)
            return;
        this.SendCommand(new ReportGuideEndCommand(GuideType.MatchTaskNotEnforceGuideOne));
        switch ((PutItemType)config.type)
        {
            case PutItemType.Floor:
                Paper(WallType.Floor, "SFX_P005HomeDecor_Put_01");
                break;
            case PutItemType.Wallpaper:
                Paper(config.belongTab switch { "Wall_L" => WallType.LeftWall, "Wall_R" => WallType.RightWall, _ => WallType.None },
                    "SFX_P005HomeDecor_Put_02");
                break;
            case PutItemType.Creature when system.CheckIsCanCreateItem(configUseKey)
                && Enum.TryParse<GameCharacterName>(config.dataAssetPath, out var pet):
                this.SendCommand(new CreatePetSkeletonPutItemCommand(pet, config));
                break;
            case PutItemType.Carpet or PutItemType.Furniture or PutItemType.WallFurniture when system.CheckIsCanCreateItem(configUseKey):
                var followsWishes = this.GetSystem<GameSystem>().Page.IsForMatchTask;
                this.SendCommand(new CreatePutItemCommand(config, earlier: followsWishes ? this.GetModel<FriendWishModel>().TabCreatItem : null));
                break;
        }

        void Paper(WallType wallType, string sound)
        {
            if (system.GetNowSelectRoom().Model.Record.GetWallpaperOrFlooringId(wallType) == configUseKey)
                return;
            SoundManager.ExecuteEvent(sound);
            if (wallType != WallType.None)
                this.SendCommand(new ChangePaperCommand(config, wallType));
        }
    }
}
