using Casolet.Engine;

namespace Casolet.Platform.Time;

/// <summary>Marks the developers' window in which the clock can be moved.</summary>
public sealed class TimePanel : Component;
