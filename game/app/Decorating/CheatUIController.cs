/*
 * Builds a panel of shortcuts, with one button made from the blueprint for each action. Start adds
 * the buttons first and sizes the scroll content last, because the height follows from the number
 * of children under the grid. A click plays the button's animation and runs the action only when
 * that has ended.
 */
using System.Collections;
using Casolet.Base;
using Casolet.Catalogue;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The developers' panel: short ways to what players reach in weeks. Its texts are for developers only.</summary>
public sealed class CheatUIController : BasePopup
{
    /// <summary>
    /// Used only to compute the height. It isn't passed to the grid here, so it must agree with the
    /// columns that the grid shows.
    /// </summary>
    const int Columns = 3;

    public Blueprint? btnBlueprint;
    public GridLayout? btnRoot;
    public ScrollView? scroll;

    protected override IEnumerator? Start()
    {
        AddBtn("房间解锁", UnlockRooms);
        AddBtn("解锁家装所有资源", () => this.SendCommand(new DecorTabCheatItemAllUnLockCommand()));
        AddBtn("解锁换装所有资源", () => this.SendCommand(new DressUpTabCheatItemAllUnLockCommand()));
        AddBtn("进入随机换装场景", static () => LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: EnterSceneSource.CheatDressUp));
        AddBtn("解锁所有宠物", () => this.SendCommand(new UnlockAllPetCommand()));
        RefreshScrollHigh();
        return null;
    }

    protected override IEnumerator ShowWindowByAnimation()
    {
        yield break;
    }

    protected override IEnumerator HideWindowByAnimation()
    {
        yield break;
    }

    void AddBtn(string btnName, Action action)
    {
        // Without a blueprint the shortcut is left out and the panel still opens.
        if (btnBlueprint?.Instantiate(btnRoot?.Object) is not { } button)
            return;
        if (button.GetAllBelow<Text>().FirstOrDefault() is { } label)
            label.Value = btnName;
        var listener = EventTriggerListener.Get(button);
        listener.OnClick = (_, _) =>
        {
            // Stays off during the animation, so that a quick second tap can't run the action
            // twice.
            listener.IsEnabled = false;
            button.GetOrAdd<JellyButtonAnimation>().PlayJellyAnimation(() =>
            {
                // Comes before the action, so that the button works again even if the action
                // throws.
                listener.IsEnabled = true;
                action();
            });
        };
    }

    void RefreshScrollHigh()
    {
        if (!btnRoot.Exists() || scroll?.Content is not { } content)
            return;
        // Rounds up, so a row that isn't full counts too: 5 buttons give (5 + 2) / 3 = 2 rows, 7
        // give 3.
        var rows = (btnRoot.Object.Children.Count + Columns - 1) / Columns;
        var height = btnRoot.CellSize.Y * rows + btnRoot.Padding.Y + btnRoot.Padding.W + btnRoot.Spacing.Y * (rows - 1);
        // Only enlarges the content; a height that is already sufficient is kept.
        if (content.Size.Y < height)
            content.Size = content.Size with { Y = height };
    }

    void UnlockRooms()
    {
        // The second argument is a count, not an end: this gives rooms 2 to 6.
        foreach (var number in Enumerable.Range(2, 5))
            this.SendCommand(new UnlockRoomCommand($"{GameConst.RoomNamePre}{number}"));
    }
}

/// <summary>Gives the player all furniture.</summary>
public sealed class DecorTabCheatItemAllUnLockCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().UnLockAllData();
}
