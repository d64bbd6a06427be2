namespace Casolet.Ui;

/// <summary>Raised when a popup opens that needs the whole page, so that the buttons at the edges slide off the screen.</summary>
public sealed class UIMoveOutPopupShowEvent;

/// <summary>Raised when the last popup has closed, so that the buttons at the edges of the page slide back in.</summary>
public readonly record struct UIMoveInPopupCloseEvent;

/// <summary>Raised when the player wants to leave the page, for example with the home button or the back key.</summary>
public readonly record struct HomeBtnClickEvent;

/// <summary>Manages the stack of open popups. Only the top popup accepts input.</summary>
public sealed class PopupSystem : AbstractSystem
{
    /// <summary>The open popups. The last one is on top.</summary>
    readonly List<BasePopup> mPopupStack = [];

    public BasePopup? Top => mPopupStack.LastOrDefault();

    public bool IsNotNetWork { get; set; }

    public bool DisableBackKey { get; set; }

    protected override void OnInit() => PopupFactory.Register();

    public void PushPopup(BasePopup popup, bool isMainUIMoveScreenOut)
    {
        // If the player is still pressing a button, the popup covers it now. Releasing the button must not click it.
        Pointer.Cancel();
        if (isMainUIMoveScreenOut)
            this.SendEvent(new UIMoveOutPopupShowEvent());
        if (mPopupStack.Count > 0)
            mPopupStack[^1].OnPause();
        mPopupStack.Add(popup);
    }

    public void RemoveFromStack(BasePopup targetPopup)
    {
        mPopupStack.RemoveAll(popup => popup == targetPopup);
        if (mPopupStack.Count > 0)
            mPopupStack[^1].OnResume();
        else
            this.SendEvent<UIMoveInPopupCloseEvent>();
    }

    /// <summary>Closes the top popup, or acts like the home button if no popup is open.</summary>
    public void HandleBackKey()
    {
        if (IsNotNetWork || DisableBackKey)
            return;
        if (mPopupStack.Count == 0)
            this.SendEvent<HomeBtnClickEvent>();
        else if (mPopupStack[^1].CanCloseByEscapeButton())
            mPopupStack[^1].Close(BasePopup.CloseSound);
    }

    /// <summary>Removes all popups from the stack without closing them. They are destroyed with their page.</summary>
    public void ClearAllPopups() => mPopupStack.Clear();

    /// <summary>Removes a popup that was destroyed without being closed.</summary>
    public void Forget(BasePopup popup) => mPopupStack.Remove(popup);

    public bool HasPopups => mPopupStack.Count > 0;

    public bool HasPopup<T>() where T : BasePopup => mPopupStack.Exists(static popup => popup is T);
}

public sealed class PopupBackKeyCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PopupSystem>().HandleBackKey();
}

public sealed class PopupCloseCompleteCommand(BasePopup popup) : Command
{
    protected override void OnExecute() => this.GetSystem<PopupSystem>().RemoveFromStack(popup);
}

public sealed class PopupStackClearCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PopupSystem>().ClearAllPopups();
}
