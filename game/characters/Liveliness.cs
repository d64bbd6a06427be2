using Casolet.Engine;

namespace Casolet.Characters;

// Who lives on the pages, and in which weather. Nobody does yet: pages tell them of their beginning all the same.

/// <summary>Day, night and weather. The sun always shines.</summary>
public sealed class WeatherSystem : AbstractSystem
{
    public void UpdateWeatherTime() { }
}

public sealed class CharacterFsmSystem : AbstractSystem
{
    public void ResetCharacter() { }
}

public sealed class MainRandomEventSystem : AbstractSystem
{
    /// <summary>Where visitors of each kind can stand.</summary>
    public Dictionary<string, List<StageObject>> RandomEventCharacterPositions { get; } = [];

    public void ResetData() { }
}

public sealed class RandomEventPositionAddCommand(string positionId, List<StageObject> positionObjects) : Command
{
    protected override void OnExecute() => this.GetSystem<MainRandomEventSystem>().RandomEventCharacterPositions[positionId] = positionObjects;
}

/// <summary>The balloons that bring adverts. None fly yet.</summary>
public sealed class MainAdSystem : AbstractSystem
{
    /// <summary>Unix seconds at which the last one was gone.</summary>
    public int LastDestroyAdTime { get; set; }
}

public sealed class MainSceneAdFinishedCommand : Command
{
    protected override void OnExecute() => this.GetSystem<MainAdSystem>().LastDestroyAdTime = TimeUtil.GetTimeStamp();
}
