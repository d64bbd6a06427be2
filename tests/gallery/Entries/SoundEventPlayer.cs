using System.Numerics;
using Casolet.Sound;

namespace Casolet.Gallery.Entries;

/// <summary>A gallery page that plays all sound events of the game, and shows which sounds are playing.</summary>
sealed class SoundEventPlayer : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        root.Add<SoundControls>();
    }
}

/// <summary>
/// The controls of the page: buttons for sound events, states, switches and parameters, a list of the playing containers
/// (sounds and groups of sounds), and the log of the sound library. A tap on a container limits the log to its entries.
/// </summary>
sealed class SoundControls : UpdatableComponent
{
    const float RowHeight = 40;
    const int PlayingSoundRows = 20, LogRows = 9;
    const float Refresh = .1f;

    readonly List<(Text Name, StageObject Bar)> live = [];
    readonly List<Text> log = [];
    readonly List<(Text Label, Func<bool> IsChosen)> parameterButtons = [];
    readonly ContainerTreeElement?[] shown = new ContainerTreeElement?[PlayingSoundRows];
    ContainerTreeElement? chosen;
    float left;

    /// <summary>The object at which positional sounds are played.</summary>
    public StageObject? Place { get; set; }

    protected override void Created()
    {
        SoundManager.ResetVtSoundResources();
        SoundManager.SoundInit();
        CaptureLogUtility.IsEnabled = true;
        var canvas = Gallery.UiBuilder.Canvas(Object);
        var top = GameScreen.Height / 2;
        AddEventButtons(canvas, top - 130);
        AddPlayingList(canvas, top - 130);
        AddParameterButtons(canvas, top - 130 - PlayingSoundRows * RowHeight - 40);
        Gallery.UiBuilder.AddRectangle(canvas, 0, -top + LogRows * 34 / 2 + 20, 1060, LogRows * 34 + 16, "#FFF9F1");
        for (var i = 0; i < LogRows; i++)
            log.Add(Line(canvas, 0, -top + 30 + (LogRows - i - 1) * 34 + 8, 1030, 26, "#7A4A44"));
    }

    protected override void Destroyed()
    {
        CaptureLogUtility.IsEnabled = false;
        Architecture.Current.SendCommand(new CleanCaptureLogData());
        Architecture.Current.SendEvent<StopAllSoundEvent>();
        SoundManager.ResetVtSoundResources();
    }

    protected override void Update()
    {
        left -= Clock.UnscaledDelta;
        if (left > 0)
            return;
        left = Refresh;
        UpdatePlayingList();
        var lines = Architecture.Current.GetModel<CaptureLogModel>().dataList.Where(line => line.IsMatchObject(chosen)).TakeLast(LogRows).ToArray();
        for (var i = 0; i < LogRows; i++)
            log[i].Value = lines.Length - LogRows + i is var at and >= 0
                ? $"{lines[at].timeStamp[11..]}  {lines[at].captureLogType}: {lines[at].captureLogDescription}  {lines[at].bindName}" : "";
        foreach (var (label, isChosen) in parameterButtons)
            label.Color = Color.Parse(isChosen() ? "#D2506A" : "#4A2C2A");
    }

    void AddEventButtons(StageObject canvas, float top)
    {
        string[] names = [.. from element in VTSoundResources.instance?.eventListAsset?.soundEventList ?? []
                             where element.soundEventType == SoundEventType.SoundEvent
                             select element.m_Name];
        const float height = 1440, row = 62;
        var view = Gallery.UiBuilder.AddObject(canvas, "events", -270, top - height / 2 + 40, 520, height);
        view.Add<RectMask>();
        view.Add<Image>().Color = Color.Clear;
        var content = Gallery.UiBuilder.AddObject(view, "content", 0, 0, 520, names.Length * row);
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        (scroll.Content, scroll.Viewport) = (content, view);
        foreach (var (i, name) in names.Index())
            AddButton(content, name, 0, (names.Length / 2f - i - .5f) * row, 510, row - 8, () => SoundManager.ExecuteEvent(name, Place));
    }

    void AddPlayingList(StageObject canvas, float top)
    {
        for (var i = 0; i < PlayingSoundRows; i++)
        {
            var y = top - i * RowHeight;
            var bar = Gallery.UiBuilder.AddRectangle(canvas, 20, y, 1, RowHeight - 8, "#F6C7BF").Object;
            bar.Pivot = new Vector2(0, .5f);
            var (row, name) = (i, Line(canvas, 280, y, 520, 28, "#4A2C2A"));
            name.IsHitTarget = true;
            name.Object.Add<Press>().OnClick = () => chosen = shown[row] == chosen ? null : shown[row];
            live.Add((name, bar));
        }
    }

    // Lists the playing sounds and groups of sounds as an indented tree.
    void UpdatePlayingList()
    {
        var plays = Architecture.Current.GetModel<PlayContainerCacheModel>();
        var elements = VTSoundResources.instance?.treeAsset?.treeElements ?? [];
        var row = 0;
        foreach (var element in elements)
        {
            if (row == PlayingSoundRows || element.containerType == ContainerType.Root || !Lives(element))
                continue;
            var own = plays.GetContainerCache(element.m_Name);
            var loudest = own.Select(static play => (play.containerPlayerBase as SoundContainerPlayer)?.GetAudioObject()?.Volume ?? 0)
                .DefaultIfEmpty(0).Max();
            var more = (own.Count > 1 ? $" ×{own.Count}" : "") + (plays.HasPause(element.m_Name) ? " (pauses)" : "");
            live[row].Name.Value = new string(' ', element.m_Depth * 4 - 4) + element.m_Name + more;
            live[row].Name.Color = Color.Parse(element == chosen ? "#D2506A" : "#4A2C2A");
            shown[row] = element;
            live[row++].Bar.Size = new Vector2(MathF.Max(500 * MathF.Sqrt(loudest), 1), RowHeight - 8);
        }
        for (; row < PlayingSoundRows; row++)
        {
            shown[row] = null;
            (live[row].Name.Value, live[row].Name.Color) = (row == 0 ? "Silence" : "", Color.Parse("#4A2C2A"));
            live[row].Bar.Size = new Vector2(1, RowHeight - 8);
        }

        bool Lives(TreeElement element) => plays.HasPlay(element.m_Name) || element.m_Children?.Exists(Lives) == true;
    }

    void AddParameterButtons(StageObject canvas, float top)
    {
        if (GameSyncsAsset.Instance is not { } asset)
            return;
        var syncs = Architecture.Current.GetModel<GameSyncsRuntimeModel>();
        foreach (var group in asset.stateElements.Where(IsGroup))
        {
            string Now() => syncs.GetStateName(syncs.GetGroupTargetState(group._uniqueID)?.CurrentUid ?? "");
            AddRow(group.m_Name, [.. group.m_Children!.Select(static state => state.m_Name), GameSyncsRuntimeModel.NoStateName],
                name => name == Now(), name => SoundManager.ModifyStateChange(group.m_Name, name));
        }
        foreach (var group in asset.switchElements.Where(IsGroup))
        {
            string? Now() => group.m_Children!.OfType<SwitchElement>()
                .FirstOrDefault(choice => choice._uniqueID == syncs.GetGroupTargetSwitch(group._uniqueID))?.m_Name;
            AddRow(group.m_Name, group.m_Children!.Select(static choice => choice.m_Name),
                name => name == Now(), name => SoundManager.ModifySwitchChange(group.m_Name, name));
        }
        foreach (var parameter in asset.gameParameterElements.Where(IsGroup))
        {
            var axis = parameter.xAxis;
            var step = axis.Length / 4;
            AddRow(parameter.m_Name, Enumerable.Range(0, 5).Select(part => $"{axis.minValue + part * step:0.#}"),
                value => MathF.Abs(axis.CurValue - float.Parse(value)) < step / 2,
                value => SoundManager.ModifyGameParameter(parameter.m_Name, float.Parse(value)));
        }

        static bool IsGroup(GameSyncsTreeElement element) => element.ElementType == GameSyncsElementType.Group;

        void AddRow(string name, IEnumerable<string> values, Predicate<string> isChosen, Action<string> choose)
        {
            Line(canvas, 280, top, 520, 28, "#9A6B64").Value = name;
            top -= 46;
            var width = 520f / values.Count();
            foreach (var (i, value) in values.Index())
            {
                var button = AddButton(canvas, value, 20 + width * (i + .5f), top, width - 6, 50, () => choose(value));
                parameterButtons.Add((button, () => isChosen(value)));
            }
            top -= 58;
        }
    }

    static Text Line(StageObject parent, float x, float y, float width, float size, string color)
    {
        var text = Gallery.UiBuilder.Text(parent, "", x, y, width, size * 1.4f, size, color);
        (text.Alignment, text.Wraps) = (TextAlignment.Left, false);
        return text;
    }

    static Text AddButton(StageObject parent, string text, float x, float y, float width, float height, Action act)
    {
        var button = Gallery.UiBuilder.AddRectangle(parent, x, y, width, height, "#FFFFFF").Object;
        button.Add<Press>().OnClick = act;
        var label = Gallery.UiBuilder.Text(button, text, 0, 0, width - 12, height, 28);
        label.MinSize = 14;
        return label;
    }
}
