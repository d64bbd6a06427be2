namespace Casolet.Widgets;

/// <summary>
/// Opens and closes panels, identified by their type. The panel that was opened last is in front.
/// Derived classes set the paths of the panels' templates.
/// </summary>
public abstract class AbstractUISystem : AbstractSystem
{
    readonly Dictionary<Type, string> _panelLoadPathDic = [];
    readonly Dictionary<Type, AbstractBasePanel> _cachedPanelsDic = [];
    readonly List<AbstractBasePanel> _openedPanelsList = [];

    // Panels that are being closed. The panel behind them resumes when they have closed.
    readonly HashSet<AbstractBasePanel> leaving = [];

    protected int SortingOrderAddition { get; set; } = 100;

    public StageObject? UIRoot { get; protected set; }
    public Camera? UICamera { get; protected set; }

    protected override void OnInit()
    {
        SetupEnvironment();
        RegisterPanelsLoadPath();
        this.RegisterEvent<PanelShowEvent>(shown =>
        {
            if (!_openedPanelsList.Contains(shown.Panel))
                _openedPanelsList.Add(shown.Panel);
        });
        this.RegisterEvent<PanelCloseEvent>(closed =>
        {
            _openedPanelsList.Remove(closed.Panel);
            if (leaving.Remove(closed.Panel))
                ResumeLastActivePanel();
        });
    }

    public void AddPanelLoadPath<T>(string path) where T : AbstractBasePanel => _panelLoadPathDic.Add(typeof(T), path);

    public T? OpenPanel<T>(Action? onOpenCallback = null) where T : AbstractBasePanel => OpenPanel<T>(null, onOpenCallback);

    /// <summary>Opens a panel. If it is already open, it gets the new data and moves to the front, but the callback isn't called.</summary>
    public T? OpenPanel<T>(BasePanelData? data, Action? onOpenCallback = null) where T : AbstractBasePanel
    {
        var panel = GetOpenedPanel<T>();
        var isOpen = panel is { IsClosing: false };
        // Reuse a panel that is still being closed, or that was only hidden when it closed.
        _cachedPanelsDic.Remove(typeof(T), out var kept);
        panel ??= kept.Exists() ? (T)kept : null;
        if (panel == null)
        {
            panel = CreatePanel<T>();
            if (panel != null)
                Show();
            return panel;
        }
        leaving.Remove(panel);
        Show();
        PauseOthers(panel);
        return panel;

        void Show()
        {
            panel.InitWithPanelData(data);
            panel.SetSortingOrder(GetNewSortingOrder(panel));
            if (isOpen)
                panel.OnResume();
            else
                panel.Open(onOpenCallback);
        }
    }

    public void ClosePanel<T>(Action? onCloseCallback = null, bool forceDestroy = false) where T : AbstractBasePanel =>
        ClosePanel(typeof(T), onCloseCallback, forceDestroy);

    public void ClosePanel(AbstractBasePanel? panel, Action? onCloseCallback = null, bool forceDestroy = false)
    {
        if (panel != null)
            ClosePanel(panel.GetType(), onCloseCallback, forceDestroy);
    }

    public void CloseAllPanels(bool forceDestroy) => CloseAll(static _ => false, forceDestroy);

    public void CloseAllPanelsExcept<T>(bool forceDestroy) where T : AbstractBasePanel => CloseAll(static kind => kind == typeof(T), forceDestroy);

    public void CloseAllPanelsExcept(AbstractBasePanel panel, bool forceDestroy) => CloseAll(kind => kind == panel.GetType(), forceDestroy);

    public void CloseAllPanelsExcept(List<string>? names, bool forceDestroy)
    {
        if (names != null)
            CloseAll(kind => names.Contains(kind.Name), forceDestroy);
    }

    public void DestroyAllCachedPanels()
    {
        foreach (var panel in _cachedPanelsDic.Values)
            panel.Object.Destroy();
        _cachedPanelsDic.Clear();
    }

    public T? GetOpenedPanel<T>() where T : AbstractBasePanel => (T?)Find(typeof(T));

    /// <summary>Returns the open panels in the order in which they were opened. The list isn't a copy.</summary>
    public List<AbstractBasePanel> GetAllOpenedPanels() => _openedPanelsList;

    /// <summary>Sets <see cref="UIRoot"/>, under which panels are created, and <see cref="UICamera"/>.</summary>
    protected abstract void SetupEnvironment();

    /// <summary>Registers the template of each panel type with <see cref="AddPanelLoadPath"/>.</summary>
    protected abstract void RegisterPanelsLoadPath();

    protected abstract Asset? LoadAsset(string path);

    T? CreatePanel<T>() where T : AbstractBasePanel
    {
        var name = typeof(T).Name;
        if (!_panelLoadPathDic.TryGetValue(typeof(T), out var path))
        {
            this.LogError($"没有注册 {name} 的资源路径");
            return null;
        }
        var asset = LoadAsset(path);
        if (asset == null)
            this.LogError($"未能加载 {name} 的资源");
        if (asset is not Blueprint template)
            return null;
        var made = template.Instantiate(UIRoot);
        made.Name = name;
        if (made.Get<T>() is { } panel)
            return panel;
        this.LogError($"{name} 没有继承 BasePanel");
        return null;
    }

    void ClosePanel(Type kind, Action? onCloseCallback, bool forceDestroy)
    {
        if (Find(kind) is not { } panel)
            return;
        Close(panel, onCloseCallback, forceDestroy);
        if (_openedPanelsList.Contains(panel))
            leaving.Add(panel);
        ResumeLastActivePanel();
    }

    void CloseAll(Predicate<Type> stays, bool forceDestroy)
    {
        for (var i = _openedPanelsList.Count - 1; i >= 0; i--)
            if (i < _openedPanelsList.Count && !stays(_openedPanelsList[i].GetType()))
                Close(_openedPanelsList[i], null, forceDestroy);
    }

    void Close(AbstractBasePanel panel, Action? onCloseCallback, bool forceDestroy)
    {
        if (forceDestroy)
            panel.SetDestroyOnClose();
        if (panel.IsHideOnClose())
            _cachedPanelsDic[panel.GetType()] = panel;
        panel.Close(onCloseCallback);
    }

    AbstractBasePanel? Find(Type kind)
    {
        // Remove panels that were destroyed together with their page.
        _openedPanelsList.RemoveAll(static panel => !panel.Exists());
        return _openedPanelsList.Find(panel => panel.GetType() == kind);
    }

    int GetNewSortingOrder(AbstractBasePanel panel) =>
        _openedPanelsList.MaxBy(static other => other.GetSortingOrder()) is not { } top ? 0
        : top == panel ? panel.GetSortingOrder()
        : top.GetSortingOrder() + SortingOrderAddition;

    void PauseOthers(AbstractBasePanel panel)
    {
        foreach (var other in _openedPanelsList.ToArray())
            if (other != panel)
                other.OnPause();
    }

    void ResumeLastActivePanel()
    {
        if (_openedPanelsList.OrderBy(static panel => panel.GetSortingOrder()).LastOrDefault() is not { } front)
            return;
        front.OnResume();
        PauseOthers(front);
    }
}
