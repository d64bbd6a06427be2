namespace Casolet.Sound;

/// <summary>Pool of audio objects. The one released last is reused first.</summary>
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

    /// <summary>Empties the pool without stopping the sounds.</summary>
    public void Clear()
    {
        _inactiveList.Clear();
        _activeList.Clear();
    }

    protected override void OnReset() => Clear();

    // Returns an unused audio object, or null. Skips objects that were destroyed together with their last parent.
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
