namespace Casolet.Sound;

/// <summary>For each audio clip, lists the sounds that use the clip. Empty until <see cref="InitAudioData"/> is called.</summary>
public sealed class ContainerAudioClipModel : AbstractModel
{
    readonly Dictionary<string, List<ContainerTreeElement>> _containerAudioData = [];

    /// <summary>Collects the audio clips of all sound containers in the project, in all languages.</summary>
    public void InitAudioData()
    {
        foreach (var element in VTSoundResources.instance?.treeAsset?.treeElements ?? [])
            foreach (var clip in GetClips(element.referenceContainer))
                if (!RuntimeUtils.IsNullOrEmpty(clip.audioClipGuid))
                    AddContainerAudioData(clip.audioClipGuid, element);
    }

    public List<ContainerTreeElement>? GetElementsByGuid(string audioGuid) => _containerAudioData.GetValueOrDefault(audioGuid);

    public void AddContainerAudioData(string audioGuid, ContainerTreeElement element)
    {
        if (!_containerAudioData.TryGetValue(audioGuid, out var elements))
            _containerAudioData[audioGuid] = elements = [];
        if (!elements.Contains(element))
            elements.Add(element);
    }

    public void RemoveContainerAudioData(string audioGuid, ContainerTreeElement element) => GetElementsByGuid(audioGuid)?.Remove(element);

    public void RemoveAudioData(string audioGuid) => _containerAudioData.Remove(audioGuid);

    protected override void OnReset() => _containerAudioData.Clear();

    static IEnumerable<ReferenceAudioClipItemInfo> GetClips(ContainerBase? container) => container switch
    {
        SoundVoiceContainer voice => voice.mReferenceMultiAudioClipBox.clipInfoList.SelectMany(static language => language.infoBox.clipInfoList),
        SoundSfxContainer sound => sound.mReferenceAudioClipBox.clipInfoList,
        _ => [],
    };
}
