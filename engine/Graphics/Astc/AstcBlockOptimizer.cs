using System.Numerics;
using System.Runtime.Intrinsics;

namespace Casolet.Engine;

/// <summary>Compresses blocks of 4 × 4 pixels more accurately than <see cref="AstcBlockCompressor"/>, but more slowly.</summary>
static class AstcBlockOptimizer
{
    const int CandidatePatternCount = 16;

    /// <summary>If the error of a compressed block is smaller than this, no slower methods are tried.</summary>
    const float GoodEnoughError = 75;

    /// <summary>Largest acceptable difference between an original and a compressed color value, which both range from 0 to 255.</summary>
    const int Close = 2;

    /// <summary>How a block stores two colors. The values are defined by the ASTC format.</summary>
    enum Kind { Scaled = 6, Opaque = 8, ScaledColorWithAlpha = 10, Free = 12 }

    /// <summary>Divides the bits of a compressed block between colors and the ratios for mixing them.</summary>
    /// <param name="WeightRangeIndex">Precision of the mixing ratios, as an index in <see cref="AstcIntegerRange.All"/>.</param>
    /// <param name="ColorRangeIndex">Precision of the colors. Must be the highest that fits into the block.</param>
    readonly record struct Layout(int ColorPairCount, Kind Kind, int WeightRangeIndex, int ColorRangeIndex)
    {
        public int Start => ColorPairCount == 1 ? 17 : 29;

        /// <summary>How many values a pair of colors consists of, for example 6 for two colors with red, green and blue.</summary>
        public int Count => AstcColorPair.GetValueCount((int)Kind);

        public static Layout[] Make(int pairs, Kind kind, params int[] weights) => Array.ConvertAll(weights, range => new Layout(pairs, kind, range,
            AstcColorQuantizer.FindIntegerRangeIndex(pairs * AstcColorPair.GetValueCount((int)kind),
                128 - (pairs == 1 ? 17 : 29) - AstcIntegerRange.All[range].GetBitCount(16))));
    }

    /// <summary>The best encoding found so far for a block of pixels.</summary>
    ref struct Found(Span<byte> levels, Span<byte> numbers)
    {
        public float Error;
        public Layout Layout;
        public int PartitionSeed;
        public readonly Span<byte> Levels = levels, Numbers = numbers;
    }

    static readonly Layout[] one =
        [.. Layout.Make(1, Kind.ScaledColorWithAlpha, 10, 8), .. Layout.Make(1, Kind.Free, 7, 5), .. Layout.Make(1, Kind.ScaledColorWithAlpha, 9)];
    static readonly Layout[] opaqueLayoutsWithOneColorPair = [.. Layout.Make(1, Kind.Opaque, 8, 7, 9, 10)];
    static readonly Layout[] two = [.. Layout.Make(2, Kind.ScaledColorWithAlpha, 3, 4, 2, 5), .. Layout.Make(2, Kind.Free, 2, 1)];
    static readonly Layout[] opaqueLayoutsWithTwoColorPairs = [.. Layout.Make(2, Kind.Opaque, 2, 1, 3), .. Layout.Make(2, Kind.Scaled, 5)];

    // The ratios for mixing two colors, for each precision. Low has the first 16 ratios, High the rest.
    static readonly (Vector512<float> Low, Vector512<float> High)[] shares =
        [.. Enumerable.Range(0, 12).Select(static range => (CreateMixingRatioTable(range, 0), CreateMixingRatioTable(range, 16)))];

    // The ways to divide the 16 texels of a block into two groups. Mask marks the texels of one group.
    static readonly (ushort Mask, ushort Seed)[] patterns = [.. Enumerable.Range(0, 1024).Select(CreatePartitionMask)
        .Where(static pattern => pattern.Mask is not (0 or ushort.MaxValue))
        .DistinctBy(static pattern => Math.Min(pattern.Mask, (ushort)~pattern.Mask))];

    static (ushort Mask, ushort Seed) CreatePartitionMask(int seed)
    {
        var (pattern, mask) = (new AstcPartitionPattern(2, seed, 4), 0);
        for (var i = 0; i < 16; i++)
            mask |= pattern.Of(i % 4, i / 4) << i;
        return ((ushort)mask, (ushort)seed);
    }

    static Vector512<float> CreateMixingRatioTable(int range, int first) =>
        Vector512.Create([.. Enumerable.Range(first, 16)
            .Select(level => level < GetLevelCount(range) ? AstcWeightGrid.GetWeight(range, level) / 64f : 1)]);

    static Vector512<float> GetMixingRatios(int range, Vector512<int> levels)
    {
        var (low, high) = shares[range];
        var places = levels & Vector512.Create(15);
        var found = Vector512.Shuffle(low, places);
        if (GetLevelCount(range) <= 16)
            return found;
        var isLow = Vector512.LessThan(levels, Vector512.Create(16)).AsSingle();
        return Vector512.ConditionalSelect(isLow, found, Vector512.Shuffle(high, places));
    }

    /// <summary>Rounds mixing ratios to those that ASTC can store, and returns the indexes of the results.</summary>
    /// <param name="along">The share of the second color in each texel, from 0 to 1.</param>
    static Vector512<int> QuantizeToLevels(int range, Vector512<float> along)
    {
        var count = GetLevelCount(range);
        var half = Vector512.Create(.5f);
        if (count % 2 == 1)
            return Vector512.ConvertToInt32(Vector512.Min(Vector512.Max(along * (count - 1) + half, half), Vector512.Create(count - .5f)));
        var isUpper = Vector512.GreaterThan(along, half);
        var fromEnd = Vector512.Max(Vector512.ConditionalSelect(isUpper, Vector512<float>.One - along, along), Vector512<float>.Zero);
        var last = count / 2 - 1;
        var steps = Vector512<int>.Zero;
        if (last > 0)
        {
            var nearest = fromEnd * (last * 64f / AstcWeightGrid.GetWeight(range, last)) + half;
            steps = Vector512.ConvertToInt32(Vector512.Min(nearest, Vector512.Create(last + .25f)));
        }
        return Vector512.ConditionalSelect(isUpper.AsInt32(), Vector512.Create(count - 1) - steps, steps);
    }

    static int GetLevelCount(int range) => AstcIntegerRange.All[range].Base << AstcIntegerRange.All[range].Bits;

    /// <summary>Returns the sum of squared differences between original and compressed colors, or 0 if all are tiny.</summary>
    public static float CalculateError(in Texels texels, Vector4 first, Vector4 second, ReadOnlySpan<byte> levels)
    {
        Span<int> wide = stackalloc int[16];
        for (var i = 0; i < 16; i++)
            wide[i] = levels[i];
        var share = GetMixingRatios(4, Vector512.Create<int>(wide));
        var (sum, most) = (Vector512<float>.Zero, Vector512<float>.Zero);
        Add(texels.Red, first.X, second.X);
        Add(texels.Green, first.Y, second.Y);
        Add(texels.Blue, first.Z, second.Z);
        Add(texels.Alpha, first.W, second.W);
        return Vector512.LessThanOrEqualAll(most, Vector512.Create((float)Close)) ? 0 : Texels.Add(sum);

        // Adds the squared error of one color channel to the total error.
        void Add(Vector512<float> channel, float from, float to)
        {
            var away = Vector512.Abs(channel - Vector512.Floor(Vector512.Create(from) + share * (to - from) + Vector512.Create(.5f)));
            sum += away * away;
            most = Vector512.Max(most, away);
        }
    }

    /// <summary>Replaces the block if there is an encoding with a smaller error than the given one.</summary>
    public static void Improve(in Texels texels, float error, Span<byte> block)
    {
        var found = new Found(stackalloc byte[16], stackalloc byte[16]) { Error = error };
        var isOpaque = Vector512.EqualsAll(texels.Alpha, Vector512.Create(255f));
        var all = Vector512<float>.AllBitsSet;
        Span<(Vector4, Vector4)> ends = [FindColorEndpoints(texels, all, 16), default];
        Span<Vector512<float>> masks = [all, default];
        foreach (ref readonly var layout in (isOpaque ? opaqueLayoutsWithOneColorPair : one).AsSpan())
            EvaluateLayout(texels, layout, 0, masks[..1], ends, ref found);

        if (found.Error < GoodEnoughError)
        {
            if (found.Error < error)
                Write(found, block);
            return;
        }
        Span<int> seeds = stackalloc int[CandidatePatternCount];
        FindClosestPartitionPatterns(Split(texels, ends[0]), seeds);
        // Compressing is slow, so only try the four best ways to split the texels into two groups.
        Span<(float Error, int Seed)> best = stackalloc (float, int)[4];
        best.Fill((float.MaxValue, 0));
        foreach (var seed in seeds)
        {
            var own = CreateMask(patterns[seed].Mask);
            var count = BitOperations.PopCount(patterns[seed].Mask);
            var away = DistanceFromLine(texels, ~own, 16 - count) + DistanceFromLine(texels, own, count);
            var at = best.Length;
            for (; at > 0 && best[at - 1].Error > away; at--)
                if (at < best.Length)
                    best[at] = best[at - 1];
            if (at < best.Length)
                best[at] = (away, seed);
        }
        foreach (var (away, seed) in best)
        {
            if (away * 1.3f >= found.Error)
                continue;
            masks[1] = CreateMask(patterns[seed].Mask);
            masks[0] = ~masks[1];
            var count = BitOperations.PopCount(patterns[seed].Mask);
            ends[0] = FindColorEndpoints(texels, masks[0], 16 - count);
            ends[1] = FindColorEndpoints(texels, masks[1], count);
            foreach (ref readonly var layout in (isOpaque ? opaqueLayoutsWithTwoColorPairs : two).AsSpan())
                EvaluateLayout(texels, layout, patterns[seed].Seed, masks, ends, ref found);
        }
        if (found.Error < error)
            Write(found, block);
    }

    /// <summary>Fits a line through the colors of the texels in the mask, and returns the line's two ends.</summary>
    static (Vector4, Vector4) FindColorEndpoints(in Texels texels, Vector512<float> mask, int count)
    {
        if (count == 0)
            return default;
        var mean = texels.Only(mask).Sum() / count;
        var away = texels.From(mean).Only(mask);
        var axis = EstimatePrincipalAxis(away, 2);
        var along = away.ProjectOnto(axis);
        var (low, high) = (Texels.Min(along), Texels.Max(along));
        return (mean + axis * low, mean + axis * high);
    }

    /// <summary>Returns the sum of squared distances between the selected colors and the line that fits them best.</summary>
    static float DistanceFromLine(in Texels texels, Vector512<float> mask, int count)
    {
        if (count < 2)
            return 0;
        var away = texels.From(texels.Only(mask).Sum() / count).Only(mask);
        var along = away.ProjectOnto(EstimatePrincipalAxis(away, 1));
        return Texels.Add(away.SquaredLengths() - along * along);
    }

    // Estimates the direction in which the colors differ most. More steps are more accurate, but slower.
    static Vector4 EstimatePrincipalAxis(in Texels away, int steps)
    {
        var light = away.Red + away.Green + away.Blue + away.Alpha;
        var way = away.WeightedSum(light);
        for (var i = 0; i < steps; i++)
        {
            var length = way.Length();
            if (length < 1e-3f)
                return i == 0
                    ? AstcBlockCompressor.FindPrincipalAxis(away.WeightedSum(away.Red),
                        away.WeightedSum(away.Green), away.WeightedSum(away.Blue), away.WeightedSum(away.Alpha))
                    : default;
            way = away.WeightedSum(away.ProjectOnto(way / length));
        }
        return way / Math.Max(way.Length(), 1e-6f);
    }

    /// <summary>Divides the texels into two groups of similar colors. Returns a bit mask of the second group.</summary>
    static ushort Split(in Texels texels, (Vector4 First, Vector4 Second) ends)
    {
        var (a, b) = ends;
        var mask = Vector512<float>.Zero;
        for (var round = 0; round < 3; round++)
        {
            mask = Vector512.LessThan(texels.From(b).SquaredLengths(), texels.From(a).SquaredLengths());
            var count = BitOperations.PopCount(mask.ExtractMostSignificantBits());
            if (count is 0 or 16)
                break;
            b = texels.Only(mask).Sum() / count;
            a = texels.Only(~mask).Sum() / (16 - count);
        }
        return (ushort)mask.ExtractMostSignificantBits();
    }

    /// <summary>Finds the ASTC patterns that are most similar to a bit mask, which divides texels into two groups. The best one is first.</summary>
    static void FindClosestPartitionPatterns(ushort wanted, Span<int> found)
    {
        Span<int> distances = stackalloc int[CandidatePatternCount];
        distances.Fill(17);
        for (var i = 0; i < patterns.Length; i++)
        {
            var away = BitOperations.PopCount((uint)(patterns[i].Mask ^ wanted));
            away = Math.Min(away, 16 - away);
            if (away >= distances[^1])
                continue;
            var at = CandidatePatternCount - 1;
            for (; at > 0 && distances[at - 1] > away; at--)
                (distances[at], found[at]) = (distances[at - 1], found[at - 1]);
            (distances[at], found[at]) = (away, i);
        }
    }

    static Vector512<float> CreateMask(ushort bits)
    {
        var each = Vector512.Create(1, 2, 4, 8, 16, 32, 64, 128, 256, 512, 1024, 2048, 4096, 8192, 16384, 32768);
        return Vector512.Equals(each & Vector512.Create((int)bits), each).AsSingle();
    }

    static void EvaluateLayout(in Texels texels, in Layout layout, int seed,
        ReadOnlySpan<Vector512<float>> masks, ReadOnlySpan<(Vector4, Vector4)> ends, ref Found found)
    {
        var error = 0f;
        var levels = Vector512<int>.Zero;
        Span<byte> numbers = stackalloc byte[16];
        for (var pair = 0; pair < layout.ColorPairCount; pair++)
        {
            var own = numbers.Slice(pair * layout.Count, layout.Count);
            error += FitColors(texels, layout, masks[pair], ends[pair], found.Error - error, own, ref levels);
            if (error >= found.Error)
                return;
        }
        (found.Error, found.Layout, found.PartitionSeed) = (error, layout, seed);
        numbers.CopyTo(found.Numbers);
        for (var i = 0; i < 16; i++)
            found.Levels[i] = (byte)levels[i];
    }

    /// <summary>Finds the two colors that best match the texels in the mask, and returns the remaining error.</summary>
    /// <param name="ends">The two colors to start with.</param>
    /// <param name="maxError">The search can stop early if the error is unlikely to get below this value.</param>
    static float FitColors(in Texels texels, in Layout layout, Vector512<float> mask, (Vector4, Vector4) ends, float maxError,
        Span<byte> numbers, ref Vector512<int> levels)
    {
        var best = float.MaxValue;
        Span<byte> tried = stackalloc byte[8];
        tried = tried[..numbers.Length];
        var bestLevels = Vector512<int>.Zero;
        for (var round = 0; round < 3; round++)
        {
            var (first, second) = Store(ends, layout, tried);
            var way = second - first;
            var length = Vector4.Dot(way, way);
            var away = texels.From(first);
            var along = length > 0 ? away.ProjectOnto(way / length) : Vector512<float>.Zero;
            var level = QuantizeToLevels(layout.WeightRangeIndex, along);
            var share = GetMixingRatios(layout.WeightRangeIndex, level);
            var rest = new Texels(away.Red - share * way.X, away.Green - share * way.Y, away.Blue - share * way.Z, away.Alpha - share * way.W);
            var error = Texels.Add(rest.SquaredLengths() & mask);
            if (error >= best)
                break;
            (best, bestLevels) = (error, level);
            tried.CopyTo(numbers);
            // Another round rarely halves the error, so stop if the error is more than twice the maximum.
            if (round == 2 || error > maxError * 2 || !TryRefine(texels, share, mask, ref ends))
                break;
        }
        levels |= bestLevels & mask.AsInt32();
        return best;
    }

    /// <summary>
    /// Calculates the two colors that match the texels best if each texel has this share of the second color. Returns false if there is no solution.
    /// </summary>
    static bool TryRefine(in Texels texels, Vector512<float> share, Vector512<float> mask, ref (Vector4, Vector4) ends)
    {
        var (second, first) = (share & mask, (Vector512<float>.One - share) & mask);
        var (a, b, c) = (Texels.Add(first * first), Texels.Add(first * second), Texels.Add(second * second));
        var whole = a * c - b * b;
        if (whole < .01f)
            return false;
        var (x, y) = (texels.WeightedSum(first), texels.WeightedSum(second));
        ends = ((x * c - y * b) / whole, (y * a - x * b) / whole);
        return true;
    }

    /// <summary>Rounds two colors to values that the block can store. Returns the darker color first.</summary>
    static (Vector4, Vector4) Store((Vector4 First, Vector4 Second) ends, in Layout layout, Span<byte> numbers)
    {
        var (first, second) = (Whole(ends.First), Whole(ends.Second));
        if (Light(first) > Light(second))
            (first, second) = (second, first);
        var range = layout.ColorRangeIndex;
        if (layout.Kind is Kind.Scaled or Kind.ScaledColorWithAlpha)
        {
            var whole = second with { W = 0 };
            var scale = Vector4.Dot(first, whole) / Math.Max(Vector4.Dot(whole, whole), 1) * 256;
            second = new(Put(second.X, 0, numbers), Put(second.Y, 1, numbers), Put(second.Z, 2, numbers), second.W);
            scale = Put(Math.Min(scale + .5f, 255), 3, numbers);
            first = new((int)second.X * (int)scale >> 8, (int)second.Y * (int)scale >> 8, (int)second.Z * (int)scale >> 8, first.W);
            return layout.Kind == Kind.Scaled
                ? (first with { W = 255 }, second with { W = 255 })
                : (first with { W = Put(first.W, 4, numbers) }, second with { W = Put(second.W, 5, numbers) });
        }
        var isOpaque = layout.Kind == Kind.Opaque;
        first = new(Put(first.X, 0, numbers), Put(first.Y, 2, numbers), Put(first.Z, 4, numbers), isOpaque ? 255 : Put(first.W, 6, numbers));
        second = new(Put(second.X, 1, numbers), Put(second.Y, 3, numbers), Put(second.Z, 5, numbers), isOpaque ? 255 : Put(second.W, 7, numbers));
        if (Light(first) <= Light(second))
            return (first, second);
        // ASTC requires the darker color first, but rounding has made the second one darker. Swap them.
        for (var i = 0; i < numbers.Length; i += 2)
            (numbers[i], numbers[i + 1]) = (numbers[i + 1], numbers[i]);
        return (second, first);

        float Put(float value, int at, Span<byte> numbers)
        {
            numbers[at] = AstcColorQuantizer.Encode(range, (byte)value);
            return AstcColorQuantizer.FindNearest(range, (byte)value);
        }

        static Vector4 Whole(Vector4 color) => Vector4.Min(Vector4.Max(color, Vector4.Zero) + new Vector4(.5f), new Vector4(255));

        static float Light(Vector4 color) => color.X + color.Y + color.Z;
    }

    static void Write(in Found found, Span<byte> block)
    {
        var layout = found.Layout;
        var writer = new AstcBlockWriter();
        var way = layout.WeightRangeIndex % 6 + 2;
        writer.Write(0, 11, (ulong)(way >> 1 | (way & 1) << 4 | 64 | (layout.WeightRangeIndex >= 6 ? 512 : 0)));
        var kind = (ulong)layout.Kind;
        if (layout.ColorPairCount == 1)
            writer.Write(13, 4, kind);
        else
        {
            writer.Write(11, 2, 1);
            writer.Write(13, 10, (ulong)found.PartitionSeed);
            writer.Write(23, 6, kind << 2);
        }
        AstcIntegerRange.All[layout.ColorRangeIndex].Write(ref writer, layout.Start, found.Numbers[..(layout.ColorPairCount * layout.Count)]);
        AstcBlockCompressor.WriteWeights(ref writer, layout.WeightRangeIndex, found.Levels);
        writer.CopyTo(block);
    }
}
