/*
 * Fixes the exact results of the collection helpers in Casolet.Base, including those for ties,
 * empty input and indexes out of range. The tests cover MyCollections, array extensions,
 * OrderedDictionary, MultipleKeysDictionary, BetterList and SearchUtils. They don't depend on each
 * other, but BetterList reuses buffers between lists of the same element type, so the buffer test
 * has an element type of its own.
 */
using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class CollectionClassTests
{
    [Fact]
    public void Weighted_random_choice_never_returns_an_element_without_weight()
    {
        // Only index 1 has a positive weight. Zero and negative weights both count as no chance,
        // and 200 draws make a wrong choice likely to show up.
        for (var i = 0; i < 200; i++)
            Assert.Equal(1, ((double[])[0, 2, 0, -1]).GetWeightedRandomIndex(weight => weight));
        Assert.Equal(-1, ((double[])[0, 0]).GetWeightedRandomIndex(weight => weight));
    }

    [Fact]
    public void Random_sample_keeps_the_order_and_contains_no_element_twice()
    {
        var source = Enumerable.Range(0, 20).ToArray();
        var sample = source.ExclusiveSample(7);
        Assert.Equal(7, sample.Distinct().Count());
        // The source is ascending, so a sample that is already sorted has kept the source order.
        Assert.Equal(sample.Order(), sample);
        // A sample as large as the source leaves no choice and must equal it, while one element
        // more is an error.
        Assert.Equal(source, source.ExclusiveSample(20));
        Assert.Throws<ArgumentOutOfRangeException>(() => source.ExclusiveSample(21));
    }

    [Fact]
    public void MaxBy_and_MinBy_return_the_last_of_equal_elements()
    {
        (int Key, string Name)[] items = [(3, "a"), (7, "b"), (7, "c"), (1, "d"), (1, "e")];
        // Called by class name because LINQ has methods of the same names, which return the first
        // of equal elements. Here the later one wins: "c" and not "b" for key 7.
        Assert.Equal("c", MyCollections.MaxBy(items, item => item.Key).Name);
        Assert.Equal("e", MyCollections.MinBy(items, item => item.Key).Name);
        Assert.Null(MyCollections.MaxBy(Array.Empty<string>(), item => item.Length));
    }

    /// <summary>
    /// With five elements, 7 becomes 7 - 5 = 2 and -6 becomes -6 + 10 = 4. The operator % alone
    /// would give -1 for -6.
    /// </summary>
    [Theory]
    [InlineData(-1, 4)]
    [InlineData(5, 0)]
    [InlineData(7, 2)]
    [InlineData(-6, 4)]
    public void NextIndexInCircle_wraps_around_at_both_ends(int desired, int index) => Assert.Equal(index, new int[5].NextIndexInCircle(desired));

    [Fact]
    public void RemoveAt_and_InsertAt_return_the_same_array_if_the_index_is_out_of_range()
    {
        int[] array = [1, 2, 3];
        // The result is a new array, so the next line still starts from three elements. Inserting
        // at index 3, the length, is allowed and appends the default value 0.
        Assert.Equal([1, 3], array.RemoveAt(1));
        Assert.Equal([1, 2, 3, 0], array.InsertAt(3));
        Assert.Same(array, array.RemoveAt(3));
        Assert.Same(array, array.InsertAt(-1));
    }

    /// <summary>
    /// The upper bound comes first in the call. From 4 the nearer end is 0, 5 lies in the middle
    /// and goes up to 10, and 12 is outside and stays.
    /// </summary>
    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 10)]
    [InlineData(12, 12)]
    public void NotInRange_moves_a_number_inside_the_range_to_the_nearer_end(int number, int moved) => Assert.Equal(moved, number.NotInRange(10, 0));

    [Fact]
    public void OrderedDictionary_with_access_order_moves_an_entry_to_the_end_when_it_is_read()
    {
        // The full name avoids a clash with the class of the same name in
        // System.Collections.Generic.
        var used = new global::Casolet.Base.OrderedDictionary<string, string?>(accessOrder: true) { ["a"] = "1", ["b"] = "2", ["c"] = "3" };
        _ = used["b"];
        // Neither a failed read nor ContainsKey counts as access, so only "b" has moved.
        Assert.Throws<KeyNotFoundException>(() => used["x"]);
        Assert.True(used.ContainsKey("a"));
        Assert.Equal(["a", "c", "b"], used.Select(entry => entry.Key));
        // Writing to an existing key also moves it to the end, even with a null value, which
        // leaves "c" in front.
        used["a"] = null;
        Assert.Equal("c", used.Eldest.Key);
    }

    [Fact]
    public void OrderedDictionary_enumeration_includes_entries_that_are_added_meanwhile()
    {
        var entries = new global::Casolet.Base.OrderedDictionary<int, string>(accessOrder: false) { [1] = "a", [2] = "b" };
        var walked = new List<int>();
        foreach (var (key, _) in entries)
        {
            walked.Add(key);
            // Dictionary would throw on the next step after such an addition, but this enumeration
            // goes on and reaches the new entry.
            if (key == 1)
                entries[3] = "c";
        }
        Assert.Equal([1, 2, 3], walked);
    }

    [Fact]
    public void MultipleKeysDictionary_moves_a_key_to_another_group_when_its_value_changes()
    {
        var registry = new MultipleKeysDictionary<string, int> { ["a"] = 1, ["b"] = 1 };
        registry["a"] = 2;
        Assert.True(registry.TryGetValue("a", out var a) && a == 2);
        Assert.True(registry.TryGetValue("b", out var b) && b == 1);
        // "b" joins the group that "a" entered before, hence the order of the keys and the single
        // remaining group.
        registry["b"] = 2;
        Assert.Equal(["a", "b"], Assert.Single(registry.Entry).Key);
        // Key and value types must differ, which is checked when the object is created.
        Assert.Throws<InvalidOperationException>(() => new MultipleKeysDictionary<int, int>());
    }

    [Fact]
    public void BetterList_supports_the_usual_list_operations()
    {
        var list = new BetterList<string>();
        foreach (var text in (string[])["b", "a2", "a1", "c"])
            list.Add(text);
        // Insert accepts an index beyond the end and appends, whereas InsertRange at the end of
        // this test throws for one.
        list.Insert(99, "d");
        list.Insert(0, "e");
        // The last argument limits the number of inserted elements, so "z" is left out.
        list.InsertRange(1, ["x", "y", "z"], 2);
        Assert.Equal(["e", "x", "y", "b", "a2", "a1", "c", "d"], list);
        // Only first letters are compared, so "a2" staying before "a1" shows that the sort is
        // stable.
        list.Sort(static (left, right) => left[0] - right[0]);
        Assert.Equal(["a2", "a1", "b", "c", "d", "e", "x", "y"], list);
        Assert.True(list.Remove("a1") && !list.Remove("a1"));
        Assert.Equal("y", list.Pop());
        Assert.Equal(6, list.ToArray()!.Length);
        list.Release();
        Assert.Null(list.Pop());
        Assert.Throws<ArgumentOutOfRangeException>(() => list.InsertRange(1, ["x"], 1));
    }

    /// <summary>
    /// Used by a single test, so lists in other tests can't take or supply its buffers.
    /// </summary>
    sealed class PooledElement;

    [Fact]
    public void BetterList_reuses_the_buffers_of_released_lists()
    {
        BetterList<PooledElement> first = new(), second = new(), third = new();
        // 33 elements are one too many for 32 slots, so the list grows to 64 and gives up its
        // buffer of 32.
        for (var i = 0; i < 33; i++)
            first.Add(new PooledElement());
        var (large, content) = (first.buffer, first[32]);
        first.Release();
        // Both buffers are now free. The smallest sufficient one goes first, so the second list
        // gets 32 slots and the third gets 64.
        second.Reserve(1);
        third.Reserve(1);
        Assert.Equal((32, 64), (second.buffer!.Length, third.buffer!.Length));
        Assert.Same(large, third.buffer);
        // Buffers are not cleared on release, so the old element is still in its slot.
        Assert.Same(content, large![32]);
        third.Reserve(100);
        Assert.Equal(128, third.buffer.Length);
        // The same request gave 128 slots to the list that had 64, so the new length depends on
        // more than the requested count.
        first.Reserve(100);
        Assert.Equal(192, first.buffer!.Length);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5000)]
    public void Sequential_and_parallel_searches_find_the_same_elements(int count)
    {
        var numbers = Enumerable.Range(0, count).ToArray();
        Assert.Equal(2, SearchUtils.SearchOne(numbers, number => number == 2));
        // Without a match the result is the default value, which for numbers can't be told apart
        // from a found 0.
        Assert.Equal(0, SearchUtils.SearchOne(numbers, number => number < 0));
        // The matches may arrive in any order, so they are sorted before the comparison.
        Assert.Equal(numbers.Where(number => number % 2 == 0), SearchUtils.SearchMany(numbers, number => number % 2 == 0).Order());
    }
}
