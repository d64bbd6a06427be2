using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>Voices that play, and free ones for the next plays: the last one freed comes first.</summary>
public sealed class AudioObjectPoolModel : AbstractModel
{
    readonly List<AudioObject> _inactiveList = [];
    readonly List<AudioObject> _activeList = [];

    public int ActiveListCount => _activeList.Count;

    public int Count => _activeList.Count + _inactiveList.Count;

    public AudioObject Spawn()
    {
        var voice = SpawnInPool() ?? new AudioObject();
        _activeList.Add(voice);
        return voice;
    }

    public void UnSpawn(AudioObject voice)
    {
        if (_activeList.Remove(voice))
            _inactiveList.Add(voice);
    }

    /// <summary>Forgets the voices; it doesn't stop them.</summary>
    public void Clear()
    {
        _inactiveList.Clear();
        _activeList.Clear();
    }

    protected override void OnReset() => Clear();

    // A free voice goes with the object that it last hung on.
    AudioObject? SpawnInPool()
    {
        while (_inactiveList.Count > 0)
        {
            var voice = _inactiveList[^1];
            _inactiveList.RemoveAt(_inactiveList.Count - 1);
            if (voice.MakeSureObject())
                return voice;
        }
        return null;
    }
}
