/*
 * Dresses characters and pets on real pages and checks what reaches the save files, the skin
 * images and the screen. A tap on the save button only starts a save, so tests wait with
 * PageDriver or register a callback with DressUpSkinSaveController.DelayLeavingIfSaving, which
 * returns true while a save is running. Write failures are provoked by creating a folder where the
 * game wants to write a file. PutOn chooses an unworn item, PutOnAndSaveDress also saves it, and
 * Saved and Read look at the files afterwards. A second class tests single wardrobe cells.
 */
using System.Numerics;
using Casolet.App;
using Casolet.Base;
using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Config;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Game.Tests.Config;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Tests;
using Casolet.Wearers;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests which outfits are saved when the player leaves the wardrobe.</summary>
public sealed class WardrobePageTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    static GameSystem Run => Game.GetSystem<GameSystem>();

    static string Skin => Path.Combine(Application.PersistentDataPath, "PlayerHead.bytes");

    /// <summary>
    /// Lists the files directly in the data folder, so comparing two results shows whether a skin
    /// file was added or removed.
    /// </summary>
    static string[] SkinPaths => Directory.GetFiles(Application.PersistentDataPath, "*.bytes");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Dressing_pets_for_a_contest_does_not_change_the_players_own_pets(bool enters)
    {
        using var page = new PageDriver(PageNumber.P006LikesVote);
        var pets = Game.GetModel<PetModel>();
        // Saved first, so that the file exists and matches the model when the snapshot is taken.
        pets.Save();
        var (before, skins) = (Read(pets), SkinPaths);
        var contests = Game.GetModel<VoteModel>().GetContests();
        // The contest's position in the model is used as the index of its item on the page, so
        // both must be in the same order.
        PageDriver.Tap(Engine.Pages.GetAll<ContestItem>()[contests.FindIndex(static contest => contest.ContestsType == 2)].joinBtn!);
        PageDriver.WaitForPage();
        Assert.Equal(PageNumber.P002DressUp, Run.CurRunGameNumber);
        // Dresses two pets, then removes the current one and selects the first again, so that
        // adding, changing and deleting are all covered before the files are compared.
        foreach (var pet in GetItems(DressUpTabs.Pets).Take(2))
        {
            Click(pet);
            Click(GetItems(DressUpTabs.PetOutfits).First());
        }
        Game.GetSystem<DressUpSystem>().DressUpDeleteCurrentPerson();
        Click(GetItems(DressUpTabs.Pets).First());
        Assert.Equal(before, Read(pets));
        // JoinContestCommand returns a delegate, and the second pair of parentheses runs it. Both
        // ways out of the wardrobe must leave the pets alone.
        if (enters)
            Game.SendCommand(new JoinContestCommand())();
        else
            Game.SendCommand(new GoBackCommand());
        // The fixed wait gives a save time to start. Without it, Until could return at once
        // because IsSaving is still false.
        PageDriver.Wait(3);
        PageDriver.Until(static () => !DressUpPetsController.IsSaving);
        Assert.Equal(before, Read(pets));
        Assert.Equal(skins, SkinPaths);
        // The player can enter each contest only once, so the next test needs new ones.
        contests.Clear();
    }

    [Fact]
    public void Closing_the_window_after_pressing_save_waits_until_the_outfit_is_saved()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var dress = PutOn(DressUpTabs.Dresses);
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        Assert.True(LoadingScene.IsLoading);
        var hasLeft = false;
        // The save is still running, so the call returns true and keeps the callback until the
        // save is finished.
        Assert.True(DressUpSkinSaveController.DelayLeavingIfSaving(() => hasLeft = true));
        // A second attempt to close the window must not replace the first callback.
        Assert.True(DressUpSkinSaveController.DelayLeavingIfSaving(static () => Assert.Fail("it was asked before")));
        PageDriver.Until(() => hasLeft);
        // With no save left to wait for, the method returns false, and the caller can close the
        // window itself.
        Assert.False(DressUpSkinSaveController.DelayLeavingIfSaving(static () => { }));
        Assert.Contains(dress.id, Saved());
        Assert.Contains(SkinPaths, static path => path.EndsWith("PlayerHead_skin.bytes"));
        // Lets the page change that follows the save finish before the page driver is disposed.
        PageDriver.WaitForPage();
    }

    /// <summary>
    /// Bringing the window to the front cancels the pending request to leave. With false, the
    /// callback must therefore never run; with true, a second request made afterwards must count
    /// again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_game_stays_open_if_it_is_started_again_while_saving_the_outfit(bool closesAgain)
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        PutOn(DressUpTabs.Dresses);
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        var hasLeft = false;
        Assert.True(Close());
        Window.WasBroughtToFront = true;
        if (closesAgain)
            Assert.True(Close());
        PageDriver.WaitForPage();
        Assert.Equal(closesAgain, hasLeft);
        // Asked after the save has finished, so there is nothing to delay, whichever case ran.
        Assert.False(Close());

        bool Close() => DressUpSkinSaveController.DelayLeavingIfSaving(() => hasLeft = true);
    }

    /// <summary>
    /// These obstacles hit the outfit's own file: an empty name simulates a full disk, the other
    /// blocks the temporary file. The next theory blocks the skin instead, and there an error is
    /// expected in the log.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("game/player.dat.temp")]
    public void Outfit_is_worn_immediately_and_saved_later_if_its_file_cannot_be_written(string obstacle) => TestFailedSave(obstacle);

    [Theory, ExpectsLoggedError]
    [InlineData("GlobalSave.lock")]
    [InlineData("PlayerHead_temp.bytes")]
    public void Outfit_is_worn_immediately_and_saved_later_if_its_skin_cannot_be_written(string obstacle) => TestFailedSave(obstacle);

    /// <summary>
    /// A folder blocks the save file until the first failure is reported; the handler then removes
    /// it, so that a later attempt can succeed.
    /// </summary>
    [Fact]
    public void Skin_is_not_lost_if_a_save_file_is_locked_for_a_moment()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var (obstacle, made) = (Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, "game/player.dat.temp")), 0);
        using var refusing = Game.RegisterEvent<SaveArchiveFailedEvent>(_ =>
        {
            // The event may arrive more than once, and deleting a missing folder would throw.
            if (Directory.Exists(obstacle.FullName))
                obstacle.Delete();
        });
        using var making = Game.RegisterEvent<SkinRebakedEvent>(_ => made++);
        PutOnAndSaveDress();
        // If the folder were still there, no failure would have been reported and the test would
        // have exercised nothing.
        Assert.False(Directory.Exists(obstacle.FullName));
        // No rebake may have happened: the skin file must be the one made by the save itself, not
        // a replacement created later.
        Assert.Equal((0, true), (made, File.Exists(Skin)));
    }

    [Fact]
    public void Game_does_not_freeze_while_saving_an_outfit_fails()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var obstacle = Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, "game/player.dat.bak"));
        // Counts the file changes and records whether one of them kept the game from advancing.
        var (tries, stood) = (0, false);
        FileRetry.AfterFileChange = () =>
        {
            var frame = Clock.Frame;
            tries++;
            // Holds up the file operation until the game draws another frame or leaves the save
            // stage. If the operation ran on the game's own thread, no frame could follow,
            // SpinUntil would return false after five minutes and stood would become true. From
            // then on the condition holds at once, so a failing run waits only once.
            stood |= !SpinWait.SpinUntil(() => Clock.Frame > frame || !DressUpFlipOverController.AtSaveStage || stood, TimeSpan.FromMinutes(5));
        };
        PutOnAndSaveDress();
        // The hook is static and would otherwise go on running for later tests.
        FileRetry.AfterFileChange = null;
        obstacle.Delete();
        PageDriver.Wait(3);
        // At least one try is required, because a hook that was never called would also leave
        // stood false.
        Assert.Equal((true, false), (tries > 0, stood));
    }

    /// <param name="obstacle">Name of the file that can't be written. If empty, the disk is full.</param>
    static void TestFailedSave(string obstacle)
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        // A first, successful save provides a known outfit and skin to compare with. It leaves the
        // wardrobe, so the page has to be opened again before the second attempt.
        PutOnAndSaveDress();
        LoadingScene.GotoScene(nameof(PageNumber.P002DressUp));
        PageDriver.WaitForPage();
        var (outfit, skin, shown) = (Saved(), File.ReadAllBytes(Skin), Shown());
        // A folder that has the file's name makes writing that file fail.
        if (obstacle.Length > 0)
            Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, obstacle));
        else
            DiskUtility.SimulationAvailableSpace = 0;
        var dress = PutOnAndSaveDress();
        // Both values are taken while the obstacle is still in place: the new look must already be
        // visible, and the files must not contradict each other. With the old outfit and the old
        // image both comparisons are true and therefore equal; a new outfit beside the old image
        // gives false and true, which fails.
        var (isSeen, belongedTogether) = (Shown() != shown, BelongTogether());
        if (obstacle.Length > 0)
            Directory.Delete(Path.Combine(Application.PersistentDataPath, obstacle));
        DiskUtility.SimulationAvailableSpace = null;
        // No further tap follows. The game has to repeat the failed save by itself once writing is
        // possible.
        PageDriver.Until(() => Saved().Contains(dress.id));
        // Leaves time for the image to follow the outfit before the two are compared again.
        PageDriver.Wait(3);
        Assert.Equal((true, true, true), (isSeen, belongedTogether, BelongTogether()));

        // The saved outfit and its image must match. The image may also be missing, because the game creates it again.
        bool BelongTogether() => !File.Exists(Skin) || outfit.SequenceEqual(Saved()) == skin.SequenceEqual(File.ReadAllBytes(Skin));

        // Returns null if the atlas has no skin for the player. Comparing two results shows
        // whether the displayed skin was replaced.
        static SkinInfo? Shown() => BoneweaveDynamicAtlas.TryGetSkinInfo("PlayerHead", out var skin) ? skin : null;
    }

    [Fact]
    public void Outfit_is_saved_without_a_question_if_the_system_ends_the_game()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var dress = PutOn(DressUpTabs.Dresses);
        Stage.IsShuttingDown = true;
        var isDelayed = Stage.ShouldDelayClosing!();
        // Reset before the assertions, so that a failure does not leave the shared flag set for
        // other tests.
        Stage.IsShuttingDown = false;
        // The system will not wait, so closing must not be delayed, and the outfit has to be in
        // the file by the time the call returns.
        Assert.False(isDelayed);
        Assert.Contains(dress.id, Saved());
        // The character's old image must be deleted, because it shows the previous outfit.
        Assert.False(File.Exists(Skin));
    }

    /// <summary>
    /// Quits either in the same frame as the tap or four frames later, so that the save is
    /// interrupted at two different points.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Outfit_is_saved_if_the_program_must_quit_before_its_skins_are_generated(int frames)
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var dress = PutOn(DressUpTabs.Dresses);
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        for (; frames > 0; frames--)
            PageDriver.Frame();
        // Proves that the save has not got this far yet; otherwise the quit handler would have
        // nothing left to do.
        Assert.DoesNotContain(dress.id, Saved());
        UpdatableComponent saver = Engine.Pages.GetAll<DressUpSkinSaveController>().Single();
        saver.OnApplicationQuit();
        Assert.Contains(dress.id, Saved());
        // The new skin was never generated, so the outfit must be stored without an image rather
        // than with the old one.
        Assert.False(File.Exists(Skin));
    }

    /// <summary>Returns the IDs of the player's clothes in the save file.</summary>
    static int[] Saved()
    {
        // Finish is called before reading, so that the file is not examined while the archive
        // manager still has work to do.
        ArchiveManager.Instance!.Finish();
        var people = File.ReadAllBytes(Game.GetModel<PlayerModel>().GetSavePath()).DeserializeToPlayerModelBinaryObject();
        // The IDs keep their stored order, which matters because TestFailedSave compares two
        // results with SequenceEqual.
        return [.. people.playerDressUpData!.dressAsset.Select(static worn => worn.assetId)];
    }

    static BaseTabSystemItemInfo PutOnAndSaveDress()
    {
        var dress = PutOn(DressUpTabs.Dresses);
        // Sets the page to which the wardrobe returns after saving, so callers find themselves on
        // P001Main.
        Run.LastGameNumber = PageNumber.P001Main;
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        PageDriver.WaitForPage();
        return dress;
    }

    [Fact]
    public void Closing_the_window_after_changing_pets_waits_until_the_first_pets_outfit_is_saved() => TestChangingPets();

    [Fact, ExpectsLoggedError]
    public void First_pets_outfit_is_saved_even_if_its_skin_cannot_be_written()
    {
        // A folder with this name prevents all skins from being saved.
        var obstacle = Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, "GlobalSave.lock"));
        try
        {
            TestChangingPets();
        }
        finally
        {
            // Removed even if the test fails, because the folder would also block the saves of
            // later tests.
            obstacle.Delete();
        }
    }

    static void TestChangingPets()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var pets = GetItems(DressUpTabs.Pets).Take(2).ToArray();
        Click(pets[0]);
        var outfit = PutOn(DressUpTabs.PetOutfits);
        // Sent directly instead of through Click, because Click waits afterwards and the first
        // pet's save could finish in that time. The next assertion needs it to be still running.
        Game.SendCommand(new DressUpSystemClickGetItemCommand(pets[1], randomColor: false, addChange: true));
        var hasLeft = false;
        Assert.True(DressUpSkinSaveController.DelayLeavingIfSaving(() => hasLeft = true));
        PageDriver.Until(() => hasLeft);
        // Outfits are stored by pet ID, so this checks that the clothes went to the first pet and
        // not to the one selected now.
        Assert.Contains(outfit.id, Read(Game.GetModel<PetModel>()).DeserializeToPetModelBinaryObject()
            .petsDressUpData![pets[0].id].dressAsset.Select(static worn => worn.assetId));
    }

    [Fact]
    public void Outfits_for_pets_are_listed_if_the_player_has_a_pet()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        Game.SendCommand(new CharacterUnlockedCommand(GameCharacterName.Pet_Free_Dog));
        // Equal lists would mean that the outfit tab still shows the pets.
        Assert.NotEqual(GetIcons(DressUpTabs.Pets), GetIcons(DressUpTabs.PetOutfits));

        static string[] GetIcons(int tab)
        {
            Game.SendEvent(new SelectTab(tab));
            PageDriver.Wait(1);
            // Inactive cells are skipped, because they may keep the picture of an earlier tab.
            var cells = Engine.Pages.GetAll<CatalogueCell>().Where(static cell => cell.IsActiveAndEnabled);
            return [.. cells.Select(static cell => cell.image!.spriteName)];
        }
    }

    [Fact]
    public void New_clothes_from_a_pack_are_first_in_their_tab()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var hat = DressAssetRows.All.Find(static row => row.key == "Hat_TopHat")!;
        Game.SendCommand(new UnlockDressItemCommand("Dress", DressAssetRows.GetTabId(hat), hat.id, save: false));
        Game.SendEvent(new SelectTab(DressAssetRows.GetTabId(hat)));
        PageDriver.Wait(1);
        var cells = Engine.Pages.GetAll<CatalogueCell>().Where(static cell => cell.IsActiveAndEnabled);
        // Y grows upwards, so it is negated to put the top row first, and X then decides within a
        // row. A cell at (0, 10) sorts before one at (5, 10), and both before one at (0, -20).
        Assert.Equal(hat.imageName, cells.OrderBy(static cell => (-cell.Object.Position.Y, cell.Object.Position.X)).First().image!.spriteName);
    }

    [Fact]
    public void Home_page_opens_even_if_a_skin_file_is_locked()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        Game.GetModel<GameModel>().BackMainSceneCount = 1;
        Run.LastGameNumber = PageNumber.P001Main;
        FileStream? other = null;
        // Simulate a virus scanner that locks the new file.
        using var saving = Game.RegisterEvent<IClBvEvent>(told =>
        {
            // Opens the file without sharing, once it exists and the next page is loading. The ??=
            // keeps the first handle, since opening the file a second time would fail against the
            // test's own lock.
            if (told is DressUpBvEvent && File.Exists(Skin) && LoadingScene.IsLoading)
                other ??= new(Skin, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        });
        PutOn(DressUpTabs.Dresses);
        PageDriver.Tap(Engine.Pages.GetAll<DressUpChangeNpcController>().Single().saveCurrentDress!);
        PageDriver.WaitForPage();
        // Without a handle the file was never locked, and opening the page would prove nothing.
        // The lock is held until the page has loaded.
        Assert.NotNull(other);
        other.Dispose();
        Assert.Equal(PageNumber.P001Main, Run.CurRunGameNumber);
    }

    [Theory]
    [InlineData(PageNumber.P002DressUp, "CaptureRect")]
    [InlineData(PageNumber.P002DressUp, "CaptureBackGroundBodyRect")]
    [InlineData(PageNumber.P003Casolet, "CaptureBackGroundRect")]
    public void Photos_have_exactly_the_size_of_the_photographed_area(PageNumber number, string name)
    {
        using var page = new PageDriver(number);
        var area = Engine.Pages.Find(name)!;
        var sizes = new List<Vector2>();
        // The subscription lasts only for the command, so the photo must be delivered before
        // SendCommand returns. The comparison also fails if there is no photo or more than one.
        using (Game.RegisterEvent<CameraCaptureDataEvent>(photo => sizes.Add(photo.Textures[0].Size)))
            Game.SendCommand(new CameraCaptureCommand(CameraCaptureSource.DressUpBackGround, area, isVibrate: false));
        Assert.Equal([area.Size], sizes);
    }

    [Fact]
    public void All_hats_are_inside_photos_and_their_thumbnails()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var person = Engine.Pages.GetAll<DressUpFlipOverController>().Single().headNpc!.Object.Get<SkeletonRenderer>()!;
        // Collects all hats that are cut off, so that one run reports them together.
        var cut = new List<string>();
        foreach (var hat in GetItems(Game.SendQuery(new DressUpTabIntIdQuery("Hats"))).ToArray())
        {
            Click(hat);
            person.Skeleton!.Animations.Play(GameConst.IdleAnimName, loops: true);
            PageDriver.Wait(.1);
            // Takes the highest point of the character's outline, hat included, and converts it to
            // a height on the screen.
            var top = Camera.Main!.WorldToScreen(person.Object.ToWorld(new(person.GetOutline().MaxBy(static point => point.Y), 0))).Y;
            foreach (var name in (string[])["CaptureRect", "CaptureBackGroundBodyRect"])
            {
                var area = Engine.Pages.Find(name)!;
                var (width, height) = ((int)area.Size.X, (int)area.Size.Y);
                // Counts the pixel rows from the lower edge of the area to the tip of the hat,
                // measured from the area's centre. With a height of 400 and a tip 150 above the
                // centre, this is 150 + 200 = 350 rows.
                var covered = (int)(top - area.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(area.Position).Y) + height / 2;
                // Everything below the tip of the hat is white, so the thumbnail shows the tip if its upper edge is still transparent.
                var photo = new byte[width * height * 4];
                // Each row takes width * 4 bytes. The row count is capped at the height, because a
                // hat that rises above the area would otherwise run past the end of the array.
                photo.AsSpan(0, Math.Min(covered, height) * width * 4).Fill(255);
                // Unfilled bytes are 0 and filled ones 255, so a last byte above 0 means that
                // white reached the final row of the thumbnail and the tip has no space above it.
                if (KilnFresco.ScaleTexture(new Texture(width, height, photo), 356, 304).Pixels[^1] > 0)
                    cut.Add($"{hat.id} in {name}: {covered} of {height}");
            }
        }
        Assert.Empty(cut);
    }

    [Fact]
    public void Clothes_request_no_missing_images_on_any_character_or_pet()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        using var log = new LogWatch();
        foreach (var isPlayer in (bool[])[true, false])
        {
            Game.SendCommand(new DressUpChangeDressSelect(isPlayer));
            // The pet tabs are left out here because their outfits need a pet to wear them. The
            // loop below selects each pet first.
            foreach (var tab in Game.GetSystem<DressUpTabSystem>().assetsDic.Keys.Except([DressUpTabs.Pets, DressUpTabs.PetOutfits]))
                WearAll(tab);
        }
        foreach (var pet in GetItems(DressUpTabs.Pets))
        {
            Wear(pet);
            WearAll(DressUpTabs.PetOutfits);
        }
        // The log is checked once at the end, after all items have been worn, so that images
        // requested late by earlier items are included.
        Assert.DoesNotContain(log.Lines, static line => line.StartsWith("[Addressable]"));

        static void WearAll(int tab)
        {
            foreach (var item in GetItems(tab))
                Wear(item);
        }

        static void Wear(BaseTabSystemItemInfo item)
        {
            Game.SendCommand(new DressUpSystemClickGetItemCommand(item, randomColor: false, addChange: true));
            // Much shorter than the wait in Click, because this test goes through all clothes for
            // both characters and each pet.
            PageDriver.Wait(.05);
        }
    }

    static byte[] Read(PetModel pets)
    {
        ArchiveManager.Instance!.Finish();
        return File.ReadAllBytes(pets.GetSavePath());
    }

    /// <summary>Puts on an item that neither the character nor any pet is wearing, because a tap on a worn item takes it off.</summary>
    static BaseTabSystemItemInfo PutOn(int tab)
    {
        var dressing = Game.GetSystem<DressUpSystem>();
        // Combines the outfits of all pets with the current one, since the item may be worn by
        // either. First throws if no unworn item is left in the tab.
        var worn = dressing.dressUpPetDataClone!.Values.Append(dressing.CurrentOutfit!)
            .SelectMany(static outfit => outfit.dressAsset).Select(static item => item.assetId).ToHashSet();
        var piece = GetItems(tab).First(piece => !worn.Contains(piece.id));
        Click(piece);
        return piece;
    }

    static IEnumerable<BaseTabSystemItemInfo> GetItems(int tab) => Game.GetSystem<DressUpTabSystem>().assetsDic[tab].Values;

    static void Click(BaseTabSystemItemInfo piece)
    {
        Game.SendCommand(new DressUpSystemClickGetItemCommand(piece, randomColor: false, addChange: true));
        // Gives the page time to react to the change before the caller goes on.
        PageDriver.Wait(1);
    }
}

/// <summary>
/// Checks that wardrobe cells give up their textures while hidden, and that a cell unlocks its
/// garment only after a rewarded video was watched to the end. The first test hides and shows the
/// list on a real page; the second builds a single cell by hand and sends it the closing events.
/// </summary>
public sealed class WardrobeCellTests : IClassFixture<GameFixture>
{
    [Fact]
    public void Hidden_cells_release_their_textures_and_have_them_again_when_shown()
    {
        using var page = new PageDriver(PageNumber.P002DressUp);
        var cells = Engine.Pages.GetAll<DressUpTabScrollerItemController>().Where(static cell => cell.data != null).ToArray();
        var before = Pictures();
        // All cells must have a texture at the start; otherwise finding none after hiding would
        // say nothing.
        Assert.DoesNotContain("", before);
        var list = cells[0].Object.Parent!;
        // Hides the common parent instead of the single cells, so the cells must react to a change
        // higher up in the hierarchy.
        list.SetActive(false);
        Assert.All(cells, static cell => Assert.Null(cell.image!.mainTexture));
        list.SetActive(true);
        Assert.Equal(before, Pictures());

        // Returns an empty string for a cell without a texture, because the sprite name alone
        // would not show whether the image is loaded.
        string[] Pictures() => [.. cells.Select(static cell => cell.image!.mainTexture == null ? "" : cell.image.spriteName)];
    }

    [Fact]
    public void Watching_a_rewarded_video_to_the_end_unlocks_clothes_in_a_grid()
    {
        var game = Architecture.Current;
        // No page is opened here, so the game system is told directly which page it is on.
        game.GetSystem<GameSystem>().Page = P002DressUp.Description;
        var piece = game.SendQuery(new TabGetAnyTabDataQuery(true, DressUpTabs.Dresses)).First(static piece => piece.getType == 2);
        var cell = new StageObject("Cell").Add<DressUpTabItemController>();
        var badge = new StageObject("Film", cell.Object);
        cell.adImage = badge.Add<DynamicTextureHolder>();
        cell.SetInfoData(piece);
        // The first event reports a video that was closed early and must leave the badge visible;
        // the second, with true, must hide it. The ID in the event ties it to this garment.
        game.SendEvent(new RewardedVideoCloseEvent($"{piece.id}", false, default));
        var wasLocked = badge.IsActive;
        game.SendEvent(new RewardedVideoCloseEvent($"{piece.id}", true, default));
        var isLocked = badge.IsActive;
        // Destroyed before the assertions, so that the cell does not stay behind if one of them
        // fails.
        cell.Object.DestroyNow();
        Assert.Equal((true, false), (wasLocked, isLocked));
        // The badge is only the display. The unlock must also be recorded in the system that other
        // pages ask.
        Assert.True(game.GetSystem<UnlockedItemSystem>().IsUnlockedDressUp(piece.id));
    }
}
