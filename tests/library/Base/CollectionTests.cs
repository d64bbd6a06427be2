/*
 * Describes by small examples how the collection helpers of Casolet.Base behave at their limits:
 * random choice and sampling, selection by key, circular indexes, array edits, two dictionaries,
 * BetterList and the searches of SearchUtils. Each test builds its own data, and random results
 * are checked by properties that must hold for every outcome. Only the buffers of BetterList
 * outlive a list, and the test for them uses a private element type to stay undisturbed.
 */
using Casolet.Base;
using Xunit;

namespace Casolet.Library.Tests.Base;

public sealed class CollectionTests
{
    [Fact]
    public void Weightless_elements_are_never_chosen()
    {
        // A single draw could be right by luck, so there are 200. The weights 0 and -1 must never
        // win, and a list without any positive weight yields -1.
        for (var i = 0; i < 200; i++)
            Assert.Equal(1, ((double[])[0, 2, 0, -1]).GetWeightedRandomIndex(weight => weight));
        Assert.Equal(-1, ((double[])[0, 0]).GetWeightedRandomIndex(weight => weight));
    }

    [Fact]
    public void A_sample_keeps_the_order_and_takes_no_place_twice()
    {
        var source = Enumerable.Range(0, 20).ToArray();
        var sample = source.ExclusiveSample(7);
        // Seven distinct values prove that no position was drawn twice, since all values of the
        // source differ.
        Assert.Equal(7, sample.Distinct().Count());
        Assert.Equal(sample.Order(), sample);
        Assert.Equal(source, source.ExclusiveSample(20));
        // 21 elements can't be taken from 20 without repetition, so the request is refused instead
        // of shortened.
        Assert.Throws<ArgumentOutOfRangeException>(() => source.ExclusiveSample(21));
    }

    [Fact]
    public void Of_equal_keys_the_later_element_wins()
    {
        (int Key, string Name)[] items = [(3, "a"), (7, "b"), (7, "c"), (1, "d"), (1, "e")];
        // For a tie at key 7 the result is "c", the later element. LINQ's methods of the same
        // names would return "b", so the class is named explicitly.
        Assert.Equal("c", MyCollections.MaxBy(items, item => item.Key).Name);
        Assert.Equal("e", MyCollections.MinBy(items, item => item.Key).Name);
        // For an empty source the result is the default value, null for strings, and no exception.
        Assert.Null(MyCollections.MaxBy(Array.Empty<string>(), item => item.Length));
    }

    /// <summary>
    /// The array has five elements: -1 wraps to 4, 5 to 0 and 7 to 2, and -6 goes round more than
    /// once to reach 4.
    /// </summary>
    [Theory]
    [InlineData(-1, 4)]
    [InlineData(5, 0)]
    [InlineData(7, 2)]
    [InlineData(-6, 4)]
    public void Positions_go_round_in_a_circle(int desired, int index) => Assert.Equal(index, new int[5].NextIndexInCircle(desired));

    [Fact]
    public void Arrays_change_only_within_their_bounds()
    {
        int[] array = [1, 2, 3];
        // Edits return a new array and leave the source as it is. An index out of range returns
        // the source itself, which the two checks by reference confirm.
        Assert.Equal([1, 3], array.RemoveAt(1));
        Assert.Equal([1, 2, 3, 0], array.InsertAt(3));
        Assert.Same(array, array.RemoveAt(3));
        Assert.Same(array, array.InsertAt(-1));
    }

    /// <summary>
    /// Between 0 and 10 the number 4 goes down to 0, while 5, equally far from both ends, goes up
    /// to 10. Numbers outside, such as 12, don't change.
    /// </summary>
    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 10)]
    [InlineData(12, 12)]
    public void Numbers_are_moved_out_of_a_range_to_its_nearer_end(int number, int moved) => Assert.Equal(moved, number.NotInRange(10, 0));

    [Fact]
    public void Access_order_moves_what_is_read_to_the_end()
    {
        var used = new global::Casolet.Base.OrderedDictionary<string, string?>(accessOrder: true) { ["a"] = "1", ["b"] = "2", ["c"] = "3" };
        // This read puts "b" last. The failed read and the key check that follow must leave the
        // order a, c, b alone.
        _ = used["b"];
        Assert.Throws<KeyNotFoundException>(() => used["x"]);
        Assert.True(used.ContainsKey("a"));
        Assert.Equal(["a", "c", "b"], used.Select(entry => entry.Key));
        // An assignment counts as access too: "a" moves to the end and "c" becomes the eldest.
        used["a"] = null;
        Assert.Equal("c", used.Eldest.Key);
    }

    [Fact]
    public void A_walk_reaches_what_is_added_meanwhile()
    {
        var entries = new global::Casolet.Base.OrderedDictionary<int, string>(accessOrder: false) { [1] = "a", [2] = "b" };
        var walked = new List<int>();
        foreach (var (key, _) in entries)
        {
            walked.Add(key);
            // The entry is added while the walk is at the first key, and the walk must neither
            // throw nor miss it.
            if (key == 1)
                entries[3] = "c";
        }
        Assert.Equal([1, 2, 3], walked);
    }

    [Fact]
    public void A_key_that_changes_its_value_leaves_the_old_group()
    {
        var registry = new MultipleKeysDictionary<string, int> { ["a"] = 1, ["b"] = 1 };
        // Moving "a" must not take "b" along, although both were in one group. Only after "b" has
        // followed is there a single group again, with the keys in order of arrival.
        registry["a"] = 2;
        Assert.True(registry.TryGetValue("a", out var a) && a == 2);
        Assert.True(registry.TryGetValue("b", out var b) && b == 1);
        registry["b"] = 2;
        Assert.Equal(["a", "b"], Assert.Single(registry.Entry).Key);
        // Equal types for key and value are rejected as soon as the dictionary is created.
        Assert.Throws<InvalidOperationException>(() => new MultipleKeysDictionary<int, int>());
    }

    [Fact]
    public void A_pooled_list_behaves_like_a_list()
    {
        var list = new BetterList<string>();
        foreach (var text in (string[])["b", "a2", "a1", "c"])
            list.Add(text);
        // An index past the end appends, so "d" follows "c".
        list.Insert(99, "d");
        list.Insert(0, "e");
        // Only the first two of the three strings are inserted, because the count is 2.
        list.InsertRange(1, ["x", "y", "z"], 2);
        Assert.Equal(["e", "x", "y", "b", "a2", "a1", "c", "d"], list);
        // The comparison sees only the first letter. "a2" and "a1" are equal to it and must keep
        // their order.
        list.Sort(static (left, right) => left[0] - right[0]);
        Assert.Equal(["a2", "a1", "b", "c", "d", "e", "x", "y"], list);
        Assert.True(list.Remove("a1") && !list.Remove("a1"));
        Assert.Equal("y", list.Pop());
        Assert.Equal(6, list.ToArray()!.Length);
        // A released list is empty: Pop returns null, and index 1 is out of range for InsertRange.
        list.Release();
        Assert.Null(list.Pop());
        Assert.Throws<ArgumentOutOfRangeException>(() => list.InsertRange(1, ["x"], 1));
    }

    /// <summary>
    /// Buffers are shared by element type, so a type used nowhere else keeps the expected lengths
    /// predictable.
    /// </summary>
    sealed class Lent;

    [Fact]
    public void What_a_list_no_longer_needs_serves_the_next_one()
    {
        BetterList<Lent> first = new(), second = new(), third = new();
        // The 33rd element forces a step from 32 to 64 slots, which frees the smaller buffer
        // before Release frees the larger.
        for (var i = 0; i < 33; i++)
            first.Add(new Lent());
        var (large, content) = (first.buffer, first[32]);
        first.Release();
        second.Reserve(1);
        third.Reserve(1);
        Assert.Equal((32, 64), (second.buffer!.Length, third.buffer!.Length));
        Assert.Same(large, third.buffer);
        // The released buffer still refers to the old element, so its content isn't erased when it
        // changes hands.
        Assert.Same(content, large![32]);
        third.Reserve(100);
        Assert.Equal(128, third.buffer.Length);
        // The released list ends up with 192 slots, although the same request led to 128 above.
        first.Reserve(100);
        Assert.Equal(192, first.buffer!.Length);
    }

    /// <summary>
    /// The large count is meant to take the parallel path. Even the small one must contain the
    /// number 2 that is searched for.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(5000)]
    public void Searches_find_the_same_on_one_core_and_on_all(int count)
    {
        var numbers = Enumerable.Range(0, count).ToArray();
        Assert.Equal(2, SearchUtils.SearchOne(numbers, number => number == 2));
        Assert.Equal(0, SearchUtils.SearchOne(numbers, number => number < 0));
        // A parallel search doesn't promise an order, so only the set of matches is compared.
        Assert.Equal(numbers.Where(number => number % 2 == 0), SearchUtils.SearchMany(numbers, number => number % 2 == 0).Order());
    }
}
