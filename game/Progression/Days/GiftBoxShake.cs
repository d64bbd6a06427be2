namespace Casolet.Progression;

/// <summary>An animation that makes a gift box shake, to show that it can be opened.</summary>
public sealed class GiftBoxShake : BaseStagehandBehaviourController
{
    const float Pause = 2;

    public float rotationAngle = 15;

    /// <summary>Duration of one shake, in seconds.</summary>
    public float shakeDuration = .5f;
    public float moveIntensity = 5;

    /// <summary>Number of shakes. 0 for an endless animation.</summary>
    public int loopCount = 3;
    public bool enableRotation = true;
    public bool enablePosition = true;

    Vector3 restPosition, restRotation;
    Routine? shaking;

    public void PlayShakeAnimation()
    {
        if (shaking is not { IsDone: false })
            shaking = Run(Shake());
    }

    public void StopShakeAnimation()
    {
        if (shaking == null)
            return;
        shaking.Stop();
        shaking = null;
        ResetPose();
    }

    protected override void Created() => (restPosition, restRotation) = (Object.LocalPosition, Object.LocalEuler);

    IEnumerator Shake()
    {
        for (var loop = 1; ; loop++)
        {
            for (var time = 0f; time < shakeDuration;)
            {
                time += Clock.Delta;
                var phase = time / shakeDuration * MathF.PI;
                if (enableRotation)
                    Object.LocalEuler = restRotation + new Vector3(0, 0, MathF.Sin(2 * phase) * rotationAngle);
                if (enablePosition)
                    Object.LocalPosition = restPosition + new Vector3(MathF.Sin(4 * phase), MathF.Abs(MathF.Sin(2 * phase)), 0) * moveIntensity;
                yield return null;
            }
            ResetPose();
            yield return Wait.Seconds(Pause);
            if (loopCount > 0 && loop >= loopCount)
                yield break;
        }
    }

    void ResetPose() => (Object.LocalPosition, Object.LocalEuler) = (restPosition, restRotation);
}
