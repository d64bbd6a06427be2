namespace Casolet.Core;

public sealed class ScreenClickParticlePlayCommand(Camera camera, StageObject? particleParent) : Command
{
    protected override void OnExecute()
    {
        if ((particleParent ?? Engine.Pages.Find("NetworkUI")) is { } parent)
            ParticleUtil.PlayParticle(
                "Particles/UI/Common/Gfx_Common_Click.blueprint", parent, false, camera.ScreenToWorld(Input.MousePosition) with { Z = 0 });
    }
}
