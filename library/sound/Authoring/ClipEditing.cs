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

    public bool HasSetAudioClip() => GetAudioClipLength() > 0;

    public void AddEmpty() => clipInfoList.Add(new());

    /// <summary>The new one is used from now on.</summary>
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

    /// <summary>In any language.</summary>
    public bool RefreshClipIfSame(string guid) => clipInfoList.Exists(info => info.infoBox.RefreshClipIfSame(guid));

    public int GetUseIndex(VTLanguage language) => GetReferenceAudioClipBoxByLanguage(language)?.useIndex ?? 0;

    public void SetUseIndex(VTLanguage language, int index)
    {
        if (GetReferenceAudioClipBoxByLanguage(language) is { } box)
            box.useIndex = box.CanGetAudioData(index) ? index : 0;
    }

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
    public List<string> GetAllReferenceAudioClipNameList() => mReferenceAudioClipBox.GetAllReferenceAudioClipNameList();

    public bool RefreshClipIfSame(string guid) => mReferenceAudioClipBox.RefreshClipIfSame(guid);
}

public sealed partial class SoundVoiceContainer
{
    public List<string> GetAllReferenceAudioClipNameList() => mReferenceMultiAudioClipBox.GetAllReferenceAudioClipNameList(GetVoiceLanguage());

    public bool RefreshClipIfSame(string guid) => mReferenceMultiAudioClipBox.RefreshClipIfSame(guid);
}
