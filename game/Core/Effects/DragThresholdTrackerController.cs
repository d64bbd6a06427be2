namespace Casolet.Core;

/// <summary>
/// Distinguishes a press from a drag by the distance that the pointer has moved. Reads the pointer's position in every frame instead of handling drag
/// events, because the list that contains the object needs these events for scrolling.
/// </summary>
public sealed class DragThresholdTrackerController : BaseStagehandBehaviourController
{
    public float dragThreshold = 50;

    Vector2 startPosition;
    bool isTracking;

    /// <summary>Whether the pointer has moved too far for a click. Stays true until the next press, even if the pointer moves back.</summary>
    public bool IsDragExceeded { get; private set; }

    public void BeginTracking(Vector2 position)
    {
        startPosition = position;
        isTracking = true;
        IsDragExceeded = false;
    }

    public void EndTracking(Vector2 position)
    {
        UpdateTracking(position);
        isTracking = false;
    }

    public void UpdateTracking(Vector2 position) => IsDragExceeded |= Vector2.Distance(startPosition, position) > dragThreshold;

    public void ResetTracking() => IsDragExceeded = false;

    protected override void Update()
    {
        if (isTracking)
            UpdateTracking(Input.MousePosition);
    }
}
