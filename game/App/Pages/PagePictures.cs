/*
 * Turns camera captures into a photo popup, a contest entry, a community post or a saved file.
 * While enabled, it answers a background capture event by requesting a picture of the page's
 * capture area, and takes finished textures from CameraCaptureDataEvent. HandleCapture picks the
 * outcome from the picture's source and the reason the page was entered. Each path must destroy
 * the textures once, after their last use, or leave them to a popup that does.
 */
using Casolet.Community;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Shows, posts or saves screenshots of the current page, or enters them in a contest.</summary>
public sealed class PagePictures : BaseStagehandBehaviourController
{
    /// <summary>The page's UI. One of its objects marks the part of the screen that is captured as a picture.</summary>
    public StageObject? gameUINode;

    PageDescription Page => this.GetSystem<GameSystem>().Page;
    EnterSceneSource Purpose => this.GetSystem<GameSystem>().EnterSceneSource;

    protected override void Enabled()
    {
        this.RegisterEvent<CameraBackgroundCaptureEvent>(_ => CaptureBackground()).DisposeWhenDisabled(this);
        this.RegisterEvent<CameraCaptureDataEvent>(HandleCapture).DisposeWhenDisabled(this);
    }

    void CaptureBackground()
    {
        // Sends nothing if the page defines no capture or the named area isn't found under
        // gameUINode.
        if (Page.Capture is { } capture && gameUINode?.FindDescendant(capture.AreaObjectName) is { } area)
            this.SendCommand(new CameraCaptureCommand(capture.Source, area, isVibrate: false));
    }

    void HandleCapture(CameraCaptureDataEvent e)
    {
        if (e.Textures.Count == 0)
            return;
        // A page without a capture yields null here, which differs from every source, so
        // Page.Capture is never null in the branches below.
        if (e.Source != Page.Capture?.Source)
            ShowPhoto(e.Textures, e.Source);
        else if (Purpose == EnterSceneSource.Vote)
            SubmitContestEntry(e.Textures);
        else if (Purpose == EnterSceneSource.Community)
            PublishAsPost(e.Textures, Page.Capture.FileName);
        else
        {
            Screenshots.Save(e.Textures[0], Page.Capture.FileName);
            Destroy(e.Textures);
        }
    }

    static void ShowPhoto(List<Texture> pictures, CameraCaptureSource source)
    {
        // An unlisted source gives null: no popup opens and all textures are destroyed.
        // EPostType.None still opens the popup, but hides its post button.
        EPostType? post = source switch
        {
            CameraCaptureSource.MainScene => EPostType.None,
            CameraCaptureSource.DressUp => EPostType.DressPost,
            CameraCaptureSource.Casolet => EPostType.DecorPost,
            _ => null,
        };
        // The popup uses the first texture and destroys it later.
        if (post is { } type)
            PopupFactory.CreateAndPopup<PopupPhotoShow>().RefreshCaptureImage(pictures[0], type);
        // Of three textures, a popup keeps the first, and the other two are destroyed here.
        Destroy(post == null ? pictures : pictures[1..]);
    }

    void SubmitContestEntry(List<Texture> pictures)
    {
        var popup = PopupFactory.CreateAndPopup<PopupJoinContestSuccess>();
        popup.SendVoteBv();
        // Joins at once, but the returned action waits for the popup's callback. The textures must
        // last until then too, as the popup shows the first.
        var goOn = this.SendCommand(new JoinContestCommand());
        popup.RefreshCaptureImage(pictures[0], "Common_Vote002", () =>
        {
            Destroy(pictures);
            goOn();
        });
    }

    // Posts a picture, saves the room or outfit, and leaves the page. The in-game phone then opens again.
    void PublishAsPost(List<Texture> pictures, string fileName)
    {
        // Read once, so that the callback takes the same branch even if the page has changed by
        // then.
        var isHome = Page.Catalogue == PageCatalogue.Furniture;
        Screenshots.Save(pictures[0], fileName);
        AddMyPostCommand.Post(pictures[0], isHome ? EPostType.DecorPost : EPostType.DressPost, fileName, postSource: 1);
        if (isHome)
            this.GetModel<DecorModel>().SaveChangedRooms();
        PopupFactory.CreateAndPopup<PopupJoinContestSuccess>().RefreshCaptureImage(pictures[0], "Common_Vote004", () =>
        {
            Destroy(pictures);
            if (isHome)
            {
                this.SendCommand(new DecorsSaveClothDataCommand());
                return;
            }
            this.SendCommand(new ClickSaveToChangeSceneCommand());
            this.SendEvent<NeedSaveClothData>();
        });
    }

    static void Destroy(List<Texture> pictures) => pictures.ForEach(static picture => picture.Destroy());
}
