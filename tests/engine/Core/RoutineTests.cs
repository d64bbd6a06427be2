/*
 * Checks when routines continue, and how they end when their object is hidden or a nested routine
 * fails. Routines run up to their first wait as soon as they are started, and Stage.Step then
 * moves them on. Each test compares the order of the entries that its local iterators write to
 * told.
 */
using System.Collections;
using Casolet.Tests;

namespace Casolet.Engine.Tests.Core;

public sealed class RoutineTests
{
    readonly List<string> told = [];

    sealed class Host : UpdatableComponent;

    [Fact]
    public void Routine_continues_in_the_same_frame_in_which_its_nested_routine_ends()
    {
        // Both routines wait on the same object, so one finishing its wait must not use it up or
        // restart it for the other.
        var shared = Wait.Seconds(0.05);
        var first = Coroutines.Run(Outer("a", shared));
        Coroutines.Run(Outer("b", shared));
        Assert.Equal(["a begins", "b begins"], told);
        told.Clear();
        Stage.Step(0.03);
        Assert.Empty(told);
        // The two frames add up to 0.06 seconds, past the 0.05 of the wait. Inner and outer
        // routine must both end within this one step.
        Stage.Step(0.03);
        Assert.Equal(["a inner over", "a over", "b inner over", "b over"], told);
        Assert.True(first.IsDone);

        IEnumerator Outer(string name, Wait wait)
        {
            told.Add($"{name} begins");
            yield return Inner(name, wait);
            told.Add($"{name} over");
        }

        IEnumerator Inner(string name, Wait wait)
        {
            yield return wait;
            told.Add($"{name} inner over");
        }
    }

    [Fact]
    public void Routine_that_hides_its_own_object_stops_and_runs_its_finally_block()
    {
        var thing = new StageObject("host");
        var routine = thing.Add<Host>().Run(Steps());
        Stage.Step(0.02);
        // This further frame would add "never" if the routine were still running.
        Stage.Step(0.02);
        Assert.Equal(["hides", "tidied"], told);
        Assert.True(routine.IsDone);
        thing.DestroyNow();

        IEnumerator Steps()
        {
            try
            {
                yield return null;
                // The routine is not cut off here, in the middle of its own step. It runs on to
                // the next yield, where it is dropped and its finally block runs.
                thing.SetActive(false);
                told.Add("hides");
                yield return null;
                told.Add("never");
            }
            finally
            {
                told.Add("tidied");
            }
        }
    }

    [Fact, ExpectsLoggedError]
    public void Routine_continues_after_its_nested_routine_has_thrown_an_exception()
    {
        Coroutines.Run(Steps());
        // No frame is played: the failure occurs inside Run, and the outer routine goes on within
        // the same call.
        Assert.Equal(["on"], told);

        IEnumerator Steps()
        {
            yield return Fails();
            told.Add("on");
        }

        IEnumerator Fails()
        {
            throw new InvalidOperationException("on purpose");
#pragma warning disable CS0162
            // Never reached, but the yield makes this method an iterator. Without it, the
            // exception would be thrown by the call itself, inside Steps, and not by a nested
            // routine.
            yield return null;
#pragma warning restore CS0162
        }
    }
}
