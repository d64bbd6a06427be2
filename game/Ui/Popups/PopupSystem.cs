using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>A popup wants room: buttons at the edges slide out.</summary>
public sealed class UIMoveOutPopupShowEvent;

/// <summary>The last popup has closed: they slide back.</summary>
public readonly record struct UIMoveInPopupCloseEvent;

/// <summary>The player wants to leave the page.</summary>
public readonly record struct HomeBtnClickEvent;

/// <summary>The open popups: only the one on top can be used.</summary>
public sealed class PopupSystem : AbstractSystem
{
    /// <summary>From the lowest to the top.</summary>
    readonly List<BasePopup> mPopupStack = [];

    public BasePopup? Top => mPopupStack.LastOrDefault();

    public bool IsNotNetWork { get; set; }

    public bool DisableBackKey { get; set; }

    protected override void OnInit() => PopupFactory.Register();

    public void PushPopup(BasePopup popup, bool isMainUIMoveScreenOut)
    {
        if (isMainUIMoveScreenOut)
            this.SendEvent(new UIMoveOutPopupShowEvent());
        if (mPopupStack.Count > 0)
            mPopupStack[^1].OnPause();
        mPopupStack.Add(popup);
    }

    public void RemoveFromStack(BasePopup targetPopup)
    {
        var top = Top;
        mPopupStack.RemoveAll(popup => popup == targetPopup);
        if (mPopupStack.Count == 0)
            this.SendEvent<UIMoveInPopupCloseEvent>();
        else if (Top != top)
            Top!.OnResume();
    }

    /// <summary>Closes the top popup if it may; with none open the page is asked to end.</summary>
    public void HandleBackKey()
    {
        if (IsNotNetWork || DisableBackKey)
            return;
        if (mPopupStack.Count == 0)
            this.SendEvent<HomeBtnClickEvent>();
        else if (mPopupStack[^1].CanCloseByEscapeButton())
            mPopupStack[^1].Close(BasePopup.CloseSound);
    }

    /// <summary>Forgets them without closing: they end with their page.</summary>
    public void ClearAllPopups() => mPopupStack.Clear();

    /// <summary>It has ended without closing: one may open while its page is already on the way out.</summary>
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
