using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Opens the eyes of all characters for a captured image, until this object is disposed. Sleeping characters keep them closed.</summary>
sealed class CharacterEyesOpener : IDisposable
{
    const string LaughingSuffix = "Happy", Closed = "Closed";

    readonly List<(Slot Eye, Attachment Lid)> opened = [];

    public CharacterEyesOpener()
    {
        foreach (var figure in Engine.Pages.GetAll<SkeletonRenderer>())
        {
            // Apply the animation before opening the eyes. Otherwise, it could close them again.
            figure.Pose();
            foreach (var slot in figure.Skeleton?.Slots ?? [])
                if (slot.Attachment is { } lid && IsBlinkingOrLaughing(slot, lid.Name, figure.Skeleton!))
                {
                    opened.Add((slot, lid));
                    slot.Attachment = figure.Skeleton!.FindAttachment(slot.Index, slot.Data.AttachmentName);
                }
        }
    }

    public void Dispose()
    {
        foreach (var (eye, lid) in opened)
            eye.Attachment = lid;
    }

    static bool IsBlinkingOrLaughing(Slot eye, string attachmentName, Skeleton skeleton)
    {
        var open = eye.Data.AttachmentName;
        return attachmentName == open + LaughingSuffix || attachmentName == open + Closed && skeleton.Animations.Current()?.Animation.Shows(eye, open) == true;
    }
}
