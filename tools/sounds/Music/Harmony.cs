namespace Casolet.Sounds.Music;

/// <summary>A major key. For example, the note "f" in a tune becomes F sharp in the key of G.</summary>
sealed class Key(string name)
{
    static readonly int[] steps = [0, 2, 4, 5, 7, 9, 11];
    readonly HashSet<int> notes = [.. steps.Select(step => (step + Chord.Root(name)) % 12)];
    readonly int accidental = name[0] == 'F' || name.EndsWith('b') ? -1 : 1;

    public bool Contains(int pitch) => notes.Contains(pitch % 12);

    /// <summary>Returns the MIDI pitch of a note name: "e5" is an exact note, "e" the one that is closest to the last note.</summary>
    public int Pitch(string name, int last)
    {
        var tone = Chord.Root(name[..1]);
        if (!Contains(tone)) tone += accidental;
        if (name.Length > 1) return tone + 12 * (name[1] - '0' + 1);
        return Enumerable.Range(last - 5, 12).First(pitch => pitch % 12 == (tone + 12) % 12);
    }

    /// <summary>Returns the next note of the key: above if <paramref name="way"/> is 1, below if it is -1.</summary>
    public int Step(int pitch, int way)
    {
        do pitch += way; while (!Contains(pitch));
        return pitch;
    }
}

/// <summary>A chord, created from a symbol such as Am7, F/A or G7sus.</summary>
sealed class Chord
{
    const int LowestPitch = 55, Highest = 73;

    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["6"] = [0, 4, 7, 9],
        ["sus"] = [0, 5, 7],
        ["7sus"] = [0, 5, 7, 10],
        ["add9"] = [0, 4, 7, 2],
        ["9"] = [2, 4, 7, 10],
        ["maj9"] = [2, 4, 7, 11],
        ["m9"] = [2, 3, 7, 10],
        ["69"] = [2, 4, 7, 9],
    };

    public readonly int Bottom, Third, Fifth;
    public readonly int[] Tones;

    public Chord(string symbol)
    {
        var halves = symbol.Split('/');
        if (halves.Length > 2 || halves.Contains("")) throw new FormatException($"There is no chord {symbol}.");
        var letters = halves[0].Length > 1 && halves[0][1] is 'b' or '#' ? 2 : 1;
        var root = Root(halves[0][..letters]);
        var kind = kinds.TryGetValue(halves[0][letters..], out var found) ? found
            : throw new FormatException($"There is no chord {symbol}.");
        Bottom = halves.Length > 1 ? Root(halves[1]) : root;
        Third = (root + (kind.Contains(3) ? 3 : kind.Contains(5) ? 5 : 4)) % 12;
        Fifth = (root + 7) % 12;
        Tones = [.. kind.Select(tone => (root + tone) % 12)];
    }

    public static int Root(string name)
    {
        var root = name is [_] or [_, 'b' or '#'] ? "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0])) : -1;
        if (root < 0) throw new FormatException($"There is no note {name}.");
        return (root + (name.Length < 2 ? 0 : name[1] == 'b' ? 11 : 1)) % 12;
    }

    /// <summary>Returns the chord as four notes that are close to the notes of the previous chord.</summary>
    public int[] GetClosestVoicing(int[] previousNotes)
    {
        int[] best = [];
        var least = double.MaxValue;
        int[][] choices = Tones.Length == 4 ? [Tones] : [[.. Tones, Tones[0]], [.. Tones, Tones[2]]];
        foreach (var notes in choices.SelectMany(tones => Spread([], tones)))
        {
            int[] sorted = [.. notes.Order()];
            var cost = Math.Abs(sorted.Average() - 63) * .5 + Math.Max(0, sorted[3] - sorted[0] - 12);
            for (var i = 0; i < 4; i++)
            {
                cost += Math.Abs(sorted[i] - previousNotes[i]);
                if (i > 0 && sorted[i] - sorted[i - 1] < 2) cost += sorted[i] == sorted[i - 1] ? 50 : 3;
            }
            if (cost >= least) continue;
            least = cost;
            best = sorted;
        }
        return best;
    }

    static IEnumerable<int[]> Spread(int[] chosen, int[] tones)
    {
        if (chosen.Length == tones.Length) return [chosen];
        return Enumerable.Range(LowestPitch, Highest - LowestPitch)
            .Where(pitch => pitch % 12 == tones[chosen.Length])
            .SelectMany(pitch => Spread([.. chosen, pitch], tones));
    }
}
