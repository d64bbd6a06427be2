/*
 * Collects what Destroy is called on and destroys it when Run is called, repeating until
 * destruction callbacks queue nothing more.
 */
namespace Casolet.Engine;

/// <summary>Objects and components to destroy at the end of this frame.</summary>
static class DestroyQueue
{
    static List<Destroyable> pending = [];
    static List<Destroyable> going = [];

    public static void Add(Destroyable thing)
    {
        if (thing.Exists())
            pending.Add(thing);
    }

    public static void Run()
    {
        while (pending.Count > 0)
        {
            (pending, going) = (going, pending);
            // Callbacks add to the other list, so this enumeration stays valid. A component queued
            // twice is destroyed once, because DestroyNow checks IsDestroyed.
            foreach (var thing in going)
                if (thing is StageObject stageObject)
                    stageObject.DestroyNow();
                else
                    ((Component)thing).DestroyNow();
            going.Clear();
        }
    }
}
