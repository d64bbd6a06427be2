/*
 * Computes a nesting level for each character and, from such levels, the display order of a line.
 * Levels classifies the code points, returns early for plain left-to-right text, and otherwise
 * works on two arrays: classes, which the steps overwrite, and original, which keeps the first
 * classification for rules that still need it. ResolveExplicit assigns embedding levels,
 * GetRunSequences groups indices into sequences, and Resolve settles each sequence in a fixed
 * order: weak classes, brackets, neutrals. Removed characters and trailing spaces get their levels
 * last. GetVisualOrder is a separate stage that needs only levels, and no state survives a call.
 */
namespace Casolet.Engine;

/// <summary>Finds the direction of each character in text with mixed directions, using the Unicode bidirectional algorithm (UAX 9).</summary>
static class Bidi
{
    /// <summary>
    /// Deeper nesting is counted but not applied. From level 125 the next level would be 126 or
    /// 127, which still fits a byte, so the check can follow the calculation.
    /// </summary>
    const int MaxLevel = 125;

    /// <summary>
    /// Returns the direction level of each character in a paragraph. Characters with even levels run from left to right, odd ones from right to left.
    /// </summary>
    /// <param name="paragraphLevel">0 for left to right, 1 for right to left, or -1 if the first letter decides. Receives the actual level.</param>
    public static byte[] Levels(ReadOnlySpan<int> codes, ref int paragraphLevel)
    {
        var classes = new BidiClass[codes.Length];
        // A requested level of 1 rules out the shortcut, because even purely Latin text then needs
        // level 2 instead of 0.
        var isPlain = paragraphLevel <= 0;
        for (var i = 0; i < codes.Length; i++)
        {
            classes[i] = BidiClasses.Of(codes[i]);
            // The comparison relies on the order in which BidiClass declares its members.
            isPlain &= classes[i] is not (BidiClass.R or BidiClass.AL or BidiClass.AN) && classes[i] < BidiClass.LRE;
        }
        var levels = new byte[codes.Length];
        if (isPlain)
        {
            paragraphLevel = 0;
            return levels;
        }
        if (paragraphLevel < 0)
            paragraphLevel = FindFirstStrong(classes, 0, classes.Length) ?? 0;

        var original = (BidiClass[])classes.Clone();
        ResolveExplicit(classes, levels, (byte)paragraphLevel);
        // Resolve writes final levels sequence by sequence but compares neighbors by their
        // embedding levels, so it needs a copy that earlier sequences haven't changed.
        var embedded = (byte[])levels.Clone();
        foreach (var sequence in GetRunSequences(classes, original, embedded))
            Resolve(codes, classes, original, embedded, levels, sequence, paragraphLevel);
        // Removed characters belong to no sequence. Taking the level of the character before keeps
        // them from splitting a run, and going upwards carries that level across several in a row.
        for (var i = 0; i < levels.Length; i++)
            if (IsRemoved(original[i]))
                levels[i] = i > 0 ? levels[i - 1] : (byte)paragraphLevel;
        ResetSpaces(original, levels, (byte)paragraphLevel);
        return levels;
    }

    /// <summary>Returns the indices of a line's items in the order in which they are displayed, from left to right.</summary>
    /// <param name="levels">The direction level of each item: odd for right to left.</param>
    public static int[] GetVisualOrder(ReadOnlySpan<byte> levels)
    {
        // Reverses every run at or above a level, from the highest level down to the lowest odd
        // one. Levels 1 2 2 1 first give the order 0 2 1 3, then 3 1 2 0: the inner run is
        // reversed twice and reads from left to right again.
        var order = new int[levels.Length];
        byte highest = 0;
        // Without an odd level this stays at 255, so the loop below doesn't run and the order
        // remains unchanged.
        var lowestOdd = byte.MaxValue;
        for (var i = 0; i < levels.Length; i++)
        {
            order[i] = i;
            highest = Math.Max(highest, levels[i]);
            if (levels[i] % 2 == 1)
                lowestOdd = Math.Min(lowestOdd, levels[i]);
        }
        for (var level = highest; level >= lowestOdd && level > 0; level--)
            for (var start = 0; start < levels.Length; start++)
            {
                if (levels[start] < level)
                    continue;
                var end = start;
                while (end < levels.Length && levels[end] >= level)
                    end++;
                Array.Reverse(order, start, end - start);
                // The item at end is below this level or past the array, so the loop's increment
                // may skip it.
                start = end;
            }
        return order;
    }

    /// <summary>
    /// These characters keep their place in the arrays, but the sequences leave them out and
    /// searches for neighbors step over them.
    /// </summary>
    static bool IsRemoved(BidiClass one) => one is BidiClass.BN or BidiClass.LRE or BidiClass.RLE or BidiClass.LRO or BidiClass.RLO or BidiClass.PDF;

    static bool IsIsolate(BidiClass one) => one is BidiClass.LRI or BidiClass.RLI or BidiClass.FSI;

    /// <summary>
    /// Returns 0 or 1 for the first letter outside nested isolates, or null if there is none.
    /// Letters inside an isolate must not decide the direction of the text around it.
    /// </summary>
    static int? FindFirstStrong(BidiClass[] classes, int start, int end)
    {
        var depth = 0;
        for (var i = start; i < end; i++)
        {
            if (IsIsolate(classes[i]))
                depth++;
            else if (classes[i] == BidiClass.PDI && depth > 0)
                depth--;
            else if (depth == 0 && classes[i] is BidiClass.L)
                return 0;
            else if (depth == 0 && classes[i] is BidiClass.R or BidiClass.AL)
                return 1;
        }
        return null;
    }

    /// <summary>
    /// Returns the index of the PDI that closes the isolate opened at start, counting nested ones,
    /// or the array's length if it is never closed.
    /// </summary>
    static int FindIsolateEnd(BidiClass[] classes, int start)
    {
        var depth = 1;
        for (var i = start + 1; i < classes.Length; i++)
            if (IsIsolate(classes[i]))
                depth++;
            else if (classes[i] == BidiClass.PDI && --depth == 0)
                return i;
        return classes.Length;
    }

    // Applies the invisible formatting characters that give a part of the text another direction (rules X1 to X8 of UAX 9).
    static void ResolveExplicit(BidiClass[] classes, byte[] levels, byte paragraphLevel)
    {
        // The bottom entry is never popped: PDF requires a second entry, and PDI pops only while
        // isolates, the number of isolate entries on the stack, is above 0. Peek therefore always
        // succeeds.
        var stack = new Stack<(byte Level, BidiClass Override, bool IsIsolate)>();
        stack.Push((paragraphLevel, BidiClass.ON, false));
        // Openers that exceed the limit are only counted, so that their closing characters can be
        // matched to them and don't pop a valid entry.
        var (tooManyIsolates, tooManyEmbeddings, isolates) = (0, 0, 0);
        for (var i = 0; i < classes.Length; i++)
        {
            var current = stack.Peek();
            var one = classes[i];
            levels[i] = current.Level;
            if (one is BidiClass.LRE or BidiClass.RLE or BidiClass.LRO or BidiClass.RLO)
            {
                var level = Next(current.Level, one is BidiClass.RLE or BidiClass.RLO);
                if (level <= MaxLevel && tooManyIsolates == 0 && tooManyEmbeddings == 0)
                    stack.Push((level, one switch { BidiClass.LRO => BidiClass.L, BidiClass.RLO => BidiClass.R, _ => BidiClass.ON }, false));
                else if (tooManyIsolates == 0)
                    tooManyEmbeddings++;
            }
            else if (IsIsolate(one))
            {
                if (current.Override != BidiClass.ON)
                    classes[i] = current.Override;
                // FSI takes its direction from the first letter of its content, or left to right
                // if there is none. The loop hasn't reached that content yet, so its classes are
                // still unchanged.
                var toTheLeft = one == BidiClass.RLI || one == BidiClass.FSI && FindFirstStrong(classes, i + 1, FindIsolateEnd(classes, i)) == 1;
                var level = Next(current.Level, toTheLeft);
                if (level <= MaxLevel && tooManyIsolates == 0 && tooManyEmbeddings == 0)
                {
                    isolates++;
                    stack.Push((level, BidiClass.ON, true));
                }
                else
                    tooManyIsolates++;
            }
            else if (one == BidiClass.PDI)
            {
                if (tooManyIsolates > 0)
                    tooManyIsolates--;
                else if (isolates > 0)
                {
                    // The end of an isolate also closes the embeddings left open inside it, both
                    // the counted and the stacked ones.
                    tooManyEmbeddings = 0;
                    while (!stack.Pop().IsIsolate)
                    {
                    }
                    isolates--;
                }
                // After the pop this is the level outside the isolate, the same as that of its
                // opening character, which lets GetRunSequences join the two.
                levels[i] = stack.Peek().Level;
                if (stack.Peek().Override != BidiClass.ON)
                    classes[i] = stack.Peek().Override;
            }
            else if (one == BidiClass.PDF)
            {
                if (tooManyIsolates > 0)
                    continue;
                if (tooManyEmbeddings > 0)
                    tooManyEmbeddings--;
                else if (!current.IsIsolate && stack.Count > 1)
                    stack.Pop();
            }
            else if (one == BidiClass.B)
                levels[i] = paragraphLevel;
            else if (one != BidiClass.BN && current.Override != BidiClass.ON)
                classes[i] = current.Override;
        }

        // Returns the next higher odd or even level: from 0, 1 or 2; from 1, 3 or 2.
        static byte Next(byte level, bool odd) => (byte)(odd ? (level + 1) | 1 : (level + 2) & ~1);
    }

    /// <summary>Divides the text into the "isolating run sequences" of the Unicode bidirectional algorithm.</summary>
    static List<List<int>> GetRunSequences(BidiClass[] classes, BidiClass[] original, byte[] levels)
    {
        var sequences = new List<List<int>>();
        // Maps the index of a closing PDI to the sequence of its opener, so that text after an
        // isolate continues the text before it. For a, RLI, b, PDI, c with levels 0 0 1 0 0, the
        // sequences are 0 1 3 4 and 2.
        var open = new Dictionary<int, List<int>>();
        List<int>? current = null;
        var last = -1;
        for (var i = 0; i < classes.Length; i++)
        {
            if (IsRemoved(original[i]))
                continue;
            var continues = current != null && last >= 0 && levels[last] == levels[i] && !IsIsolate(original[last]);
            if (!continues)
            {
                if (original[i] == BidiClass.PDI && open.Remove(i, out var resumed))
                    current = resumed;
                else
                    sequences.Add(current = []);
            }
            current!.Add(i);
            if (IsIsolate(original[i]) && FindIsolateEnd(original, i) is var end && end < classes.Length)
                open[end] = current;
            last = i;
        }
        return sequences;
    }

    static void Resolve(ReadOnlySpan<int> codes, BidiClass[] classes, BidiClass[] original, byte[] embedded, byte[] levels,
        List<int> sequence, int paragraphLevel)
    {
        var level = embedded[sequence[0]];
        var before = sequence[0] - 1;
        while (before >= 0 && IsRemoved(original[before]))
            before--;
        // The higher of the two levels at a boundary decides the direction assumed there. A
        // sequence of level 0 after text of level 1 starts as R.
        var start = Direction(Math.Max(level, before < 0 ? paragraphLevel : embedded[before]));
        var after = sequence[^1] + 1;
        while (after < classes.Length && IsRemoved(original[after]))
            after++;
        // A sequence that ends with an isolate's opener has no matching PDI to continue it, so the
        // paragraph level counts instead of the isolate's content.
        var end = Direction(Math.Max(level, after >= classes.Length || IsIsolate(original[sequence[^1]]) ? paragraphLevel : embedded[after]));

        ResolveWeak(classes, sequence, start);
        ResolveBrackets(codes, classes, original, sequence, Direction(level), start);
        ResolveNeutral(classes, sequence, Direction(level), start, end);
        // Only L, R, EN and AN are left here. At level 0 they become 0, 1, 2 and 2; at level 1,
        // they become 2, 1, 2 and 2.
        foreach (var i in sequence)
            levels[i] = (byte)(classes[i] switch
            {
                BidiClass.R => level % 2 == 0 ? level + 1 : level,
                BidiClass.AN or BidiClass.EN => level % 2 == 0 ? level + 2 : level + 1,
                _ => level % 2 == 0 ? level : level + 1,
            });
    }

    static BidiClass Direction(int level) => level % 2 == 0 ? BidiClass.L : BidiClass.R;

    /// <summary>
    /// Settles marks, numbers and their separators. The order of the passes matters, since each one
    /// reads classes that the previous ones have written.
    /// </summary>
    static void ResolveWeak(BidiClass[] classes, List<int> sequence, BidiClass start)
    {
        var previous = start;
        foreach (var i in sequence)
        {
            if (classes[i] == BidiClass.NSM)
                classes[i] = IsIsolate(previous) || previous == BidiClass.PDI ? BidiClass.ON : previous;
            previous = classes[i];
        }
        var strong = start;
        foreach (var i in sequence)
        {
            if (classes[i] == BidiClass.EN && strong == BidiClass.AL)
                classes[i] = BidiClass.AN;
            if (classes[i] is BidiClass.L or BidiClass.R or BidiClass.AL)
                strong = classes[i];
        }
        // Must follow the pass above, which has to tell AL from R to turn EN into AN.
        foreach (var i in sequence)
            if (classes[i] == BidiClass.AL)
                classes[i] = BidiClass.R;
        // A single separator between two numbers of the same kind joins them, as in 1,2. In 1,,2
        // neither comma has numbers on both sides, so both stay separators.
        for (var at = 1; at < sequence.Count - 1; at++)
        {
            var (left, right) = (classes[sequence[at - 1]], classes[sequence[at + 1]]);
            ref var one = ref classes[sequence[at]];
            if (left == right && (one == BidiClass.ES && left == BidiClass.EN || one == BidiClass.CS && left is BidiClass.EN or BidiClass.AN))
                one = left;
        }
        // A whole run of ET becomes part of a number that touches it on either side, as in $5 or
        // 5%.
        for (var at = 0; at < sequence.Count; at++)
        {
            if (classes[sequence[at]] != BidiClass.ET)
                continue;
            var stop = at;
            while (stop < sequence.Count && classes[sequence[stop]] == BidiClass.ET)
                stop++;
            var isNumber = at > 0 && classes[sequence[at - 1]] == BidiClass.EN || stop < sequence.Count && classes[sequence[stop]] == BidiClass.EN;
            for (; at < stop; at++)
                classes[sequence[at]] = isNumber ? BidiClass.EN : BidiClass.ON;
            // The inner loop ends at stop, which the outer loop's increment would otherwise skip.
            at--;
        }
        // Runs last because the passes above look for EN, which disappears here after an L.
        strong = start;
        foreach (var i in sequence)
        {
            if (classes[i] is BidiClass.ES or BidiClass.ET or BidiClass.CS)
                classes[i] = BidiClass.ON;
            else if (classes[i] == BidiClass.EN && strong == BidiClass.L)
                classes[i] = BidiClass.L;
            if (classes[i] is BidiClass.L or BidiClass.R)
                strong = classes[i];
        }
    }

    // Gives both brackets of a pair the same text direction.
    static void ResolveBrackets(ReadOnlySpan<int> codes, BidiClass[] classes, BidiClass[] original,
        List<int> sequence, BidiClass embedding, BidiClass start)
    {
        var pairs = new List<(int Open, int Close)>();
        var open = new Stack<(int Closing, int At)>();
        for (var at = 0; at < sequence.Count; at++)
        {
            var code = codes[sequence[at]];
            if (classes[sequence[at]] != BidiClass.ON)
                continue;
            if (BracketCharacters.FindClosingBracket(code) is { } closing)
                open.Push((closing, at));
            else if (BracketCharacters.IsClosing(code) && open.Any(one => one.Closing == code))
            {
                // Drops openers that were never closed inside this pair: in ( [ ) only the round
                // brackets match.
                while (open.Peek().Closing != code)
                    open.Pop();
                pairs.Add((open.Pop().At, at));
            }
        }
        // Sorted by opener, because the class given to an earlier bracket serves as context for
        // later pairs.
        pairs.Sort();
        foreach (var (from, to) in pairs)
        {
            var found = BidiClass.ON;
            for (var at = from + 1; at < to && found != embedding; at++)
                if (GetStrongClass(classes[sequence[at]]) is { } strong)
                    found = strong;
            // A pair without strong content is left to ResolveNeutral.
            if (found == BidiClass.ON)
                continue;
            // The content runs only against the embedding direction. The brackets follow it if the
            // text before them does too: with embedding R, those in a(b) become L, but after a
            // Hebrew letter they become R.
            if (found != embedding)
            {
                var before = start;
                for (var at = from - 1; at >= 0; at--)
                    if (GetStrongClass(classes[sequence[at]]) is { } strong)
                    {
                        before = strong;
                        break;
                    }
                found = before == found ? found : embedding;
            }
            classes[sequence[from]] = classes[sequence[to]] = found;
            // ResolveWeak has already replaced the class of these marks, so only original still
            // identifies them.
            for (var at = to + 1; at < sequence.Count && original[sequence[at]] == BidiClass.NSM; at++)
                classes[sequence[at]] = found;
        }
    }

    /// <summary>
    /// Numbers count as R here. Those that follow an L have already become L in ResolveWeak.
    /// </summary>
    static BidiClass? GetStrongClass(BidiClass one) => one switch
    {
        BidiClass.L => BidiClass.L,
        BidiClass.R or BidiClass.EN or BidiClass.AN => BidiClass.R,
        _ => null,
    };

    /// <summary>
    /// Gives each neutral run the direction of its surroundings if both sides agree, otherwise the
    /// embedding direction. The sequence's boundaries stand in for missing neighbors.
    /// </summary>
    static void ResolveNeutral(BidiClass[] classes, List<int> sequence, BidiClass embedding, BidiClass start, BidiClass end)
    {
        var before = start;
        for (var at = 0; at < sequence.Count; at++)
        {
            if (GetStrongClass(classes[sequence[at]]) is { } strong)
            {
                before = strong;
                continue;
            }
            var stop = at;
            while (stop < sequence.Count && GetStrongClass(classes[sequence[stop]]) == null)
                stop++;
            var after = stop < sequence.Count ? GetStrongClass(classes[sequence[stop]])!.Value : end;
            for (; at < stop; at++)
                classes[sequence[at]] = before == after ? before : embedding;
            at--;
        }
    }

    /// <summary>
    /// Gives separators, and the spaces, isolate characters and removed characters directly before
    /// them or the paragraph's end, the paragraph level. Going backwards makes atEnd true exactly
    /// for those; original is needed because spaces have been reclassified by now.
    /// </summary>
    static void ResetSpaces(BidiClass[] original, byte[] levels, byte paragraphLevel)
    {
        var atEnd = true;
        for (var i = levels.Length - 1; i >= 0; i--)
        {
            var one = original[i];
            if (one is BidiClass.B or BidiClass.S)
                atEnd = true;
            else if (one != BidiClass.WS && !IsIsolate(one) && one != BidiClass.PDI && !IsRemoved(one))
                atEnd = false;
            if (atEnd)
                levels[i] = paragraphLevel;
        }
    }
}

static class BracketCharacters
{
    /// <summary>
    /// Every opener has an even index and its partner follows directly, so parity tells them apart:
    /// [ is at 2 and ] at 3. New pairs must keep this order.
    /// </summary>
    const string Pairs = "()[]{}«»‹›⟨⟩〈〉《》「」『』【】〔〕〖〗（）［］｛｝｢｣";

    /// <summary>Returns the closing bracket for an opening one, or null. Quotation marks don't count as brackets.</summary>
    public static int? FindClosingBracket(int code) => Find(code) is { } at && at % 2 == 0 && !IsAngleQuote(code) ? Pairs[at + 1] : null;

    public static bool IsClosing(int code) => Find(code) is { } at && at % 2 == 1 && !IsAngleQuote(code);

    /// <summary>
    /// Pairs contains these four as well, so both lookups have to exclude them.
    /// </summary>
    static bool IsAngleQuote(int code) => code is '«' or '»' or '‹' or '›';

    /// <summary>
    /// The range check comes before the cast, which could otherwise cut a larger code down to a
    /// bracket: 0x10028 would become 0x28, an opening parenthesis.
    /// </summary>
    static int? Find(int code) => code <= char.MaxValue && Pairs.IndexOf((char)code) is var at and >= 0 ? at : null;
}
