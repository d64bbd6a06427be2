using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>What everybody wears while they are being dressed. Nobody can be dressed yet.</summary>
public sealed class DressUpSystem : AbstractSystem
{
    public DressUpData? dressUpPlayerDataClone { get; private set; }
    public DressUpData? dressUpPartnerDataClone { get; private set; }
    public Dictionary<int, DressUpData> dressUpPetDataClone { get; } = [];

    /// <summary>0 while no pet is shown.</summary>
    public BindableProperty<int> currentPetId { get; } = new();
}
