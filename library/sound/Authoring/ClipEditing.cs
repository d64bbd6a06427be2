using Casolet.Base;

namespace Casolet.Sound;

public sealed partial class ReferenceAudioClipItemInfo
{
    public void SetAudioClipInfo(AudioClipInfo info) => audioClipInfo = info;
}

public sealed partial class ReferenceAudioClipBox
{
    public List<string> GetAllReferenceAudioClipNameList() => [.. clipInfoList.Select(static clip => clip.nameStr)];

    public bool RefreshClipIfSame(string guid) => clipInfoList.Exists(clip => clip.audioClipGuid == guid);

    public SoundClip? GetAudioClipByIndex(int index) => CanGetAudioData(index) ? clipInfoList[index].GetReferenceClip() : null;

    public string GetAudioClipName(int index) => CanGetAudioData(index) ? clipInfoList[index].nameStr : "";

    public bool HasSetAudioClip() => GetAudioClipLength() > 0;

    /// <summary>Selects the clip to play. An invalid index selects the first one.</summary>
    public void SetUseIndex(int index) => useIndex = CanGetAudioData(index) ? index : 0;

    public void AddEmpty() => clipInfoList.Add(new());

    /// <summary>Adds a clip and selects it for playback.</summary>
    public void AddAudioClip(string name, string path)
    {
        clipInfoList.Add(new() { nameStr = name, audioClipFullPath = path });
        useIndex = clipInfoList.Count - 1;
    }

    public void RemoveByIndex(int index)
    {
        if (!CanGetAudioData(index))
            return;
        clipInfoList.RemoveAt(index);
        if (index == useIndex)
            useIndex = 0;
        else if (index < useIndex)
            useIndex--;
    }
}

public sealed partial class ReferenceMultiAudioClipBox
{
    public void Init(VTLanguage language) => clipInfoList = [new() { language = language }];

    public List<string> GetAllReferenceAudioClipNameList(VTLanguage language) =>
        GetReferenceAudioClipBoxByLanguage(language)?.GetAllReferenceAudioClipNameList() ?? [];

    public SoundClip? GetAudioClipByIndex(VTLanguage language, int index) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipByIndex(index);

    public string GetAudioClipName(VTLanguage language, int index) => GetReferenceAudioClipBoxByLanguage(language)?.GetAudioClipName(index) ?? "";

    public bool HasSetAudioClip(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.HasSetAudioClip() == true;

    /// <summary>Returns whether any language uses the audio clip with this id. Despite the method's name, nothing is refreshed.</summary>
    public bool RefreshClipIfSame(string guid) => clipInfoList.Exists(info => info.infoBox.RefreshClipIfSame(guid));

    public int GetUseIndex(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.useIndex ?? 0;

    public void SetUseIndex(VTLanguage language, int index) => GetReferenceAudioClipBoxByLanguage(language)?.SetUseIndex(index);

    public void AddAudioClip(VTLanguage language) => GetOrAdd(language).AddEmpty();

    public void AddAudioClip(VTLanguage language, string name, string path) => GetOrAdd(language).AddAudioClip(name, path);

    public void RemoveByIndex(VTLanguage language, int index) => GetReferenceAudioClipBoxByLanguage(language)?.RemoveByIndex(index);

    ReferenceAudioClipBox GetOrAdd(VTLanguage language)
    {
        if (GetReferenceAudioClipBoxByLanguage(language) is { } box)
            return box;
        clipInfoList.Add(new() { language = language });
        return clipInfoList[^1].infoBox;
    }
}

public partial class SoundSfxContainer
{
    public void AddEmptyAudioClip() => mReferenceAudioClipBox.AddEmpty();

    public void AddAudioClip(string name, string path) => mReferenceAudioClipBox.AddAudioClip(name, path);

    public bool RefreshClipIfSame(string guid) => mReferenceAudioClipBox.RefreshClipIfSame(guid);
}

public sealed partial class SoundVoiceContainer
{
    public void AddEmptyAudioClip() => mReferenceMultiAudioClipBox.AddAudioClip(GetVoiceLanguage());

    public void AddAudioClip(string name, string path) => mReferenceMultiAudioClipBox.AddAudioClip(GetVoiceLanguage(), name, path);

    public bool RefreshClipIfSame(string guid) => mReferenceMultiAudioClipBox.RefreshClipIfSame(guid);
}

/// <summary>Gives access to the audio clips of a sound container by their index.</summary>
public static class SoundContainerClipExtensions
{
    extension(ICanGetAllReferenceAudioClip leaf)
    {
        public List<string> GetAllReferenceAudioClipNameList() => leaf.AudioClips?.GetAllReferenceAudioClipNameList() ?? [];

        public ReferenceAudioClipItemInfo? GetAudioClipItemInfo(int index) => leaf.AudioClips?.GetAudioClipItemInfo(index);

        public SoundClip? GetAudioClipByIndex(int index) => leaf.AudioClips?.GetAudioClipByIndex(index);

        public string GetAudioClipName(int index) => leaf.AudioClips?.GetAudioClipName(index) ?? "";

        public bool HasSetAudioClip() => leaf.AudioClips?.HasSetAudioClip() == true;

        public bool HasThisAudioClip(string name) => leaf.GetAllReferenceAudioClipNameList().Contains(name);

        public int GetUseIndex() => leaf.AudioClips?.useIndex ?? 0;

        public void SetUseIndex(int index) => leaf.AudioClips?.SetUseIndex(index);

        public void RemoveByIndex(int index) => leaf.AudioClips?.RemoveByIndex(index);
    }
}
