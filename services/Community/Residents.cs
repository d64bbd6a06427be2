using System.Data.Common;
using System.Text;
using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>Who can be visited, in memory: lists are asked for far more often than anybody moves in. It follows the database by a second.</summary>
sealed class Residents(TownDatabase database)
{
    const int Lifetime = 1000;

    /// <summary>Changes are seen when they are complete, and the clocks of servers differ.</summary>
    const int Overlap = 60_000;

    static ReadOnlySpan<byte> Begin => "{\"data\":["u8;

    static ReadOnlySpan<byte> End => "]}"u8;

    readonly SemaphoreSlim refreshing = new(1);
    readonly Lock access = new();
    readonly Group players = new(), neighbours = new();
    long refreshed, seen;

    /// <summary>The JSON of a list: players first, then neighbours, each in no order.</summary>
    /// <param name="asker">The hash of a key: its owner isn't named.</param>
    public async Task<byte[]> List(int count, byte[]? asker)
    {
        await Refresh();
        List<Resident> chosen;
        lock (access)
        {
            chosen = players.Choose(count, asker);
            chosen.AddRange(neighbours.Choose(count - chosen.Count, asker));
        }
        // Exactly as long as the list gets.
        var list = new MemoryStream(Begin.Length + chosen.Sum(static one => one.Json.Length) + Math.Max(chosen.Count - 1, 0) + End.Length);
        list.Write(Begin);
        foreach (var (i, one) in chosen.Index())
        {
            if (i > 0)
                list.WriteByte((byte)',');
            list.Write(one.Json);
        }
        list.Write(End);
        return list.GetBuffer();
    }

    async Task Refresh()
    {
        var isFirst = refreshed == 0;
        if (!isFirst && Environment.TickCount64 - refreshed < Lifetime || !await refreshing.WaitAsync(isFirst ? Timeout.Infinite : 0))
            return;
        try
        {
            if (refreshed != 0 && Environment.TickCount64 - refreshed < Lifetime)
                return;
            var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
            var changed = await database.Ask(step => step.Read("""
                select number, name, key_hash, home_picture, outfit_picture, atlas, home is not null and outfit is not null
                from player where changed >= @since
                """, Describe, ("since", seen - Overlap)));
            lock (access)
                foreach (var resident in changed)
                    (resident.KeyHash == null ? neighbours : players).Put(resident);
            (seen, refreshed) = (now, Environment.TickCount64);
        }
        finally
        {
            refreshing.Release();
        }
    }

    static Resident Describe(DbDataReader row)
    {
        var post = new WebPostData
        {
            postId = row.GetInt32(0),
            deviceId = row.GetString(1),
            decorationScreenshot = Town.AddressOf(row.GetString(3)),
            dressingScreenshot = Town.AddressOf(row.GetString(4)),
            mainDynamicAtlas = Town.AddressOf(row.GetString(5)),
        };
        var keyHash = row.IsDBNull(2) ? null : (byte[])row[2];
        return new(post.postId, keyHash, row.GetBoolean(6), Encoding.UTF8.GetBytes(CommunityContract.Write(post)));
    }

    /// <param name="CanBeVisited">Has a home and an outfit.</param>
    sealed record Resident(int Number, byte[]? KeyHash, bool CanBeVisited, byte[] Json);

    sealed class Group
    {
        readonly List<Resident> all = [];
        readonly Dictionary<int, int> places = [];

        public void Put(Resident resident)
        {
            if (places.TryGetValue(resident.Number, out var place))
                all[place] = resident;
            else if (resident.CanBeVisited)
            {
                places[resident.Number] = all.Count;
                all.Add(resident);
            }
            if (resident.CanBeVisited || !places.Remove(resident.Number, out place))
                return;
            // The last one takes the free place.
            if (place < all.Count - 1)
                places[(all[place] = all[^1]).Number] = place;
            all.RemoveAt(all.Count - 1);
        }

        /// <summary>Any of them with the same chance, each once.</summary>
        public List<Resident> Choose(int count, byte[]? except)
        {
            // One more, in place of the one who isn't wanted.
            var most = Math.Min(count + 1, all.Count);
            var chosen = new HashSet<int>(most);
            for (var last = all.Count - most; last < all.Count; last++)
                if (!chosen.Add(Random.Shared.Next(last + 1)))
                    chosen.Add(last);
            var list = chosen.Select(place => all[place])
                .Where(resident => except == null || resident.KeyHash == null || !resident.KeyHash.AsSpan().SequenceEqual(except)).ToArray();
            Random.Shared.Shuffle(list);
            return [.. list.Take(count)];
        }
    }
}
