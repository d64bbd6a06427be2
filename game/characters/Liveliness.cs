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
    public void ResetData() { }
}
