using Casolet.Community;
using Casolet.Decor;
using Casolet.Light;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The buttons of the developers' page for random rooms. They generate rooms, and save, upload or load them.</summary>
public sealed class RandomRoomUIController : DecorsUIController
{
    const int Rooms = 6;

    static readonly Color night = new(.29803923f, .34901962f, .4745098f);

    public StageObject? randomBtn;

    /// <summary>Text field for the number of rooms to fill with random furniture.</summary>
    public InputField? randomRoomCount;
    public StageObject? upData;
    public StageObject? saveDataToLocal;
    public StageObject? downData;

    /// <summary>Text field for the id of rooms on the server, or for the name of a local file with rooms.</summary>
    public InputField? downSaveKey;
    public StageObject? printItem;
    public StageObject? hideOrShowBubble;
    public StageObject? downLocalSave;
    public Text? nowBubbleCount;
    public StageObject? mDayChange;
    public StageObject? mNightChange;
    public StageObject? chestBtnRoot;
    public StageObject? openChest;

    bool _isShowBubble;
    bool _chestIsOpen;
    Routine? furnishing;

    public RandomRoomUIController() => IsRandomUI = true;

    static string LocalSaveFolder => Path.Combine(Application.PersistentDataPath, "Game", "Casolet", "MatchTaskSaveData");

    DecorSystem Decor => this.GetSystem<DecorSystem>();

    protected override void OnStart()
    {
        base.OnStart();
        Bind(openChest, () =>
        {
            chestBtnRoot?.SetActive(_chestIsOpen);
            _chestIsOpen = !_chestIsOpen;
        });
        Bind(mDayChange, static () => Light2DRenderFeature.Instance.globalLightColor = Color.White);
        Bind(mNightChange, static () => Light2DRenderFeature.Instance.globalLightColor = night);
        Bind(randomBtn, () =>
        {
            this.LogError("随机生成房间数据");
            furnishing?.Stop();
            furnishing = Run(this.SendCommand(
                new RandomRoomCommand(Math.Clamp(int.TryParse(randomRoomCount?.Value, out var count) ? count : 0, 1, Rooms))));
        });
        Bind(upData, UploadRooms);
        Bind(saveDataToLocal, SaveRoomsToFile);
        Bind(downData, DownloadRooms);
        Bind(downLocalSave, LoadRoomsFromFile);
        Bind(printItem, () => this.LogError($"配置信息：{GetItemString()}"));
        Bind(hideOrShowBubble, () =>
        {
            _isShowBubble = !_isShowBubble;
            nowBubbleCount?.Value = _isShowBubble ? $"{Decor.GetAllRoomAllItem().Count}" : "0";
        });
    }

    // This page doesn't need the buttons for posts and contests.
    protected override void InitBtn() { }

    protected override void RefreshFunctionBtn() { }

    static void Bind(StageObject? button, Action action) => button?.OnUpOnceClick((_, _) => action());

    /// <summary>Returns all items with their tab, surface and cell, in the format of the column MatchTask.normalFurnitureRequire.</summary>
    string GetItemString() => string.Join(',', Decor.GetAllRoomAllItem().Select(static item => item.ItemCreatData)
        .Select(static item => $"{item.BelongTab}:{GetMatchTaskSurfaceCode(item.NowState)}:{item.IndexX}:{item.IndexY}"));

    static string GetMatchTaskSurfaceCode(NowState state) => state switch
    {
        NowState.OnFloor or NowState.OnCarpet => "3",
        NowState.OnRightWall => "2",
        NowState.OnLeftWall => "1",
        _ => "",
    };

    void UploadRooms()
    {
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        this.SendCommand(new CameraBackgroundCaptureCommand(CameraCaptureSource.CasoletBackGround));
        this.SendCommand(new UploadCasoletDataCommand(downSaveKey?.Value ?? "", this.GetModel<DecorModel>().Pack(),
            (isStored, _) => this.SendCommand(new CommonTipCommand(isStored ? "上传成功" : "上传失败"))));
    }

    void SaveRoomsToFile()
    {
        var name = System.DateTime.Now.ToString("yy-MM-dd--hh--mm--ss");
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(LocalSaveFolder).FullName, name + ".txt"),
            this.GetSystem<WebDataSystem>().EncryptData(this.GetModel<DecorModel>().Pack()));
        this.SendCommand(new CommonTipCommand("保存成功"));
    }

    void DownloadRooms()
    {
        if (string.IsNullOrEmpty(downSaveKey?.Value))
        {
            this.LogError("请输入需要下载的存档的ID");
            return;
        }
        this.GetSystem<HttpServerSystem>().GetSpecialPlayerData(downSaveKey.Value, "", "", (isAnswered, reply) =>
        {
            if (isAnswered && reply?.data?.decorationData is { } home)
                Show(home);
            else
                this.LogError("获取失败");
        });
    }

    void LoadRoomsFromFile()
    {
        // Accept only a plain file name, so that the input can't lead to another folder.
        var name = Path.GetFileName(downSaveKey?.Value ?? "");
        var path = Path.Combine(LocalSaveFolder, name + ".txt");
        if (name != downSaveKey?.Value || !File.Exists(path))
        {
            this.LogError("本地存档不存在");
            return;
        }
        this.LogError($"savePath:{path}");
        Show(File.ReadAllText(path));
    }

    /// <summary>Replaces the player's rooms with rooms that were encoded by <see cref="WebDataSystem"/>.</summary>
    void Show(string packed)
    {
        try
        {
            if (this.GetSystem<WebDataSystem>().DecryptGameData(packed) is not { } sent
                || HomeSanitizer.Sanitize(sent, Decor.GetPutItemConfig) is not { } rooms)
                throw new InvalidDataException("the text contains no rooms");
            furnishing?.Stop();
            this.SendCommand(new CancelSelectItemCommand());
            this.GetModel<DecorModel>().SaveRoom([.. rooms.Values]);
            this.GetModel<DecorModel>().Save();
            Decor.ClearDecorUndoData();
            Decor.NeedPopSureUI = false;
            this.SendEvent<CreatNewRoomEvent>();
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException)
        {
            this.LogError($"获取失败: {problem.Message}");
        }
    }
}
