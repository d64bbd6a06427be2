using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>What the program adds to the analytics of its own accord.</summary>
public interface IBrimvaleCustomModel
{
    void CollectEventParamCustomDelegates();
}

/// <summary>Takes in what analytics should hear. Nothing leaves the device as long as no service is set.</summary>
public sealed class BrimvaleSystem : AbstractSystem
{
    public void Run() => this.FindModel<IBrimvaleCustomModel>()?.CollectEventParamCustomDelegates();

    public void Track(BrimvaleEvent told) => this.LogInformation($"{told.ActionName} {string.Join(", ", told.Parameters.Values)}");

    protected override void OnInit() => this.RegisterEvent<SyncBrimvaleDataEvent>(Hear);

    protected override void OnReset() => this.UnRegisterEvent<SyncBrimvaleDataEvent>(Hear);

    void Hear(SyncBrimvaleDataEvent e) => Track(e.Event);
}
