namespace Casolet.Sound.Tests;

public sealed class SoundAuthoringTests
{
    [Theory]
    [InlineData("-1 0 1 1 0", "")]
    [InlineData("0", "list item at index 0 should have a depth of -1")]
    [InlineData("-1 0 2",
        "Invalid depth info in input list. Depth cannot increase more than 1 per row. Index 1 has depth 0 while index 2 has depth 2")]
    [InlineData("-1 1", "Invalid depth info")]
    [InlineData("-1 0 -1", "Invalid depth value for item at index 2")]
    [InlineData("", "list should have items")]
    public void Flat_list_is_converted_to_a_tree_only_if_its_depths_are_valid(string depths, string fault)
    {
        List<AudioTreeElement> list = [.. depths.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static (depth, i) => new AudioTreeElement { m_Name = $"{i}", m_Depth = int.Parse(depth) })];
        if (fault.Length > 0)
        {
            Assert.StartsWith(fault, Assert.Throws<ArgumentException>(() => TreeElementUtility.ListToTree(list)).Message);
            return;
        }
        var root = TreeElementUtility.ListToTree(list);
        Assert.Equal(["1", "4"], root.m_Children!.Select(static child => child.m_Name));
        Assert.Equal(["2", "3"], list[1].m_Children!.Select(static child => child.m_Name));
        list.MoveElement(list[2], list[4], orderByName: false);
        Assert.Equal("0-1 10 31 40 21", string.Join(' ', list.Select(static element => element.m_Name + element.m_Depth)));
    }

    [Theory]
    [InlineData("Sfx", "Sfx0")]
    [InlineData("Sfx05", "Sfx06")]
    [InlineData("Sfx9", "Sfx10")]
    public void New_sound_container_gets_the_next_number_in_its_name(string name, string next) =>
        Assert.Equal(($"Folder/{next}.asset", next), SoundFileUtil.GetContainerPath("Folder/", name));

    [Fact]
    public void Items_of_a_play_list_can_be_moved_inserted_and_removed()
    {
        var list = new SequencePlayListBox { playList = ["a", "b", "c", "d"] };
        Assert.True(list.Move([0, 2], 0));
        Assert.Equal("acbd", string.Concat(list.playList));
        Assert.True(list.Move(3, 1) && list.Move(0, 3) && !list.Move(4, 0));
        Assert.Equal("dcab", string.Concat(list.playList));
        list.InsertRange(["e"], 10);
        list.Remove("c");
        Assert.Equal("dabe", string.Concat(list.playList));
        Assert.Equal((3, 2, 3, 0), (list.ReverseIndex(), list.ReverseIndex(), list.GetIndexRestartMode(), list.GetIndexRestartMode()));
    }

    [Fact]
    public void New_sound_container_has_the_defaults_of_its_type_and_can_be_deleted()
    {
        var tree = new TreeAsset();
        tree.Init();
        var tune = tree.AddContainerInRoot(ContainerType.BGM, "Tune")!;
        var container = Assert.IsType<BGMContainer>(tune.referenceContainer);
        var limit = container.mSoundSourceConfig.mAudioLimitBox;
        Assert.Equal((true, 1, DiscardType.DiscardNewest, true),
            (limit.limitSound, limit.limitCount, limit.discardType, container.mLoopModeBox.mIsLoop));
        Assert.Same(tune, tree.GetElementByUniqueID(tune.UniqueID));
        tree.DeleteContainer(tree.RootItem!);
        Assert.Equal(2, tree.treeElements.Count);
        tree.DeleteContainers([tune]);
        Assert.Same(tree.RootItem, Assert.Single(tree.treeElements));
    }

    [Fact]
    public void Sound_containers_and_events_with_the_same_name_are_numbered()
    {
        var tree = new TreeAsset();
        tree.Init();
        Assert.Equal(["Bell0", "Bell01", "Bell02"],
            Enumerable.Range(0, 3).Select(_ => tree.AddContainer(tree.RootItem!, ContainerType.SoundSFX, "Bell")!.m_Name));
        var events = new EventListAsset();
        Assert.Equal(["Ring0", "Ring01"], Enumerable.Range(0, 2).Select(_ => events.AddSoundEvent(events.RootItem!, "Ring").referenceEvent?.Name));
    }

    [Fact]
    public void New_curve_key_does_not_change_the_curve_until_it_is_moved()
    {
        var curve = new RTPCItem { xAxisUniqueID = "wind" };
        curve.SetYType(CurveYAxisType.Pitch);
        curve.AddNormalizePos(.5f);
        Assert.Equal([0, .25f, .5f], curve.animationCurve.Select(static key => key.Value));
        Assert.Equal(2, curve.AddNormalizePos(.75f, 1));
        curve.RemoveNormalizePointPos(0);
        curve.RemoveNormalizePointPos(1);
        curve.AddNormalizePos(.75f * 2 / 3);
        Assert.Equal((4, true), (curve.animationCurve.Count, curve.animationCurve[1].Value > .5f));
    }

    [Fact]
    public void Sound_event_is_logged_as_finished_only_when_its_last_action_has_ended()
    {
        Architecture.Reset();
        var log = VTSoundArchitecture.Interface.GetModel<CaptureLogModel>();
        var chain = new PropagationChainArg();
        log.RegisterCaptureLogData(chain, 1);
        log.RegisterCaptureLogData(chain, 5);
        log.AddTargetChainArgDataCount(chain);
        log.PlayingEvent(chain, new() { m_Name = "Bell" });
        log.ReduceTargetChainArgDataCount(chain);
        log.ReduceTargetChainArgDataCount(chain);
        log.ReduceTargetChainArgDataCount(chain);
        Assert.Equal(["Playing Bell", "Event Finished Bell"], log.dataList.Select(static line => $"{line.captureLogDescription} {line.bindName}"));
    }

    [Fact]
    public void Subtree_for_tools_is_a_copy_and_contains_audio_clips_as_leaves()
    {
        var tree = new TreeAsset();
        tree.Init();
        var birds = tree.AddContainer(tree.RootItem!, ContainerType.ActorMixer, "Birds")!;
        var tweet = tree.AddContainer(birds, ContainerType.SoundSFX, "Tweet")!;
        for (var i = 0; i < 2; i++)
            ((SoundSfxContainer)tweet.referenceContainer!).mReferenceAudioClipBox.AddEmpty();
        Assert.Equal("root-1 Birds00 Tweet01 Tweet02 Tweet02", Tell(TreeAsset.GetSubTreeByElement(tree.RootItem!)));
        var (copies, count) = (new List<ContainerTreeElement>(), 1);
        TreeAsset.AddSubTreeByElement(copies, birds, ref count);
        Assert.Equal(("Birds00 Tweet01", 2), (Tell(copies), count));
        Assert.Same(tweet, tree.GetElementByID(tweet.TreeTempID));
        Assert.Same(tweet, tree.GetContainerTreeElementByContainer(tweet.referenceContainer!));
        tree.DeleteElement(copies[0]);
        Assert.Single(tree.treeElements);

        static string Tell(IEnumerable<TreeElement> elements) =>
            string.Join(' ', elements.Select(static element => element.m_Name + element.m_Depth));
    }

    [Fact]
    public void Sound_action_updates_its_reference_when_the_container_is_renamed_or_deleted()
    {
        var action = new SubSoundEvent { mMutexList = [new() { referenceContainerBox = new() { containerTreeElementUniqueID = "gong" } }] };
        var soundEvent = new SoundEvent { elementList = [action] };
        action.referenceContainerBox.referenceName = "Bell";
        var args = new RefreshContainerBoxArgs("gong", "Gong", ContainerType.BGM);
        Assert.False(action.RefreshReferenceContainer("Drum", args));
        Assert.True(action.RefreshReferenceContainer("Bell", args));
        Assert.Equal(("gong", "Gong", ContainerType.BGM), (action.referenceContainerBox.containerTreeElementUniqueID,
            action.referenceContainerBox.referenceName, action.referenceContainerBox.containerType));
        soundEvent.OnContainerDelete("gong");
        Assert.Equal(("", 1), (action.referenceContainerBox.referenceName, action.mMutexList.Count));
    }

    [Fact]
    public void Copied_state_group_has_the_same_transitions_but_a_new_id()
    {
        var mood = new StateElement { m_Name = "Mood", ElementType = GameSyncsElementType.Group };
        var copy = (StateElement)mood.Clone()!;
        Assert.Equal((mood.m_Name, mood.ElementType, mood.stateGroupTransition), (copy.m_Name, copy.ElementType, copy.stateGroupTransition));
        Assert.NotEqual(mood._uniqueID, copy._uniqueID);
    }

    [Theory]
    [InlineData(CreateEventByContainerType.Play_Mutex_Self, ExecuteSoundType.Play)]
    [InlineData(CreateEventByContainerType.Resume, ExecuteSoundType.Resume)]
    [InlineData(CreateEventByContainerType.ResetHPF, ExecuteSoundType.ResetHPF)]
    [InlineData((CreateEventByContainerType)16, ExecuteSoundType.Play)]
    public void Sound_event_created_from_a_container_has_the_selected_action(CreateEventByContainerType made, ExecuteSoundType action) =>
        Assert.Equal(action, RuntimeUtils.CreateEventByContainerTypeToExecuteSoundType(made));
}
