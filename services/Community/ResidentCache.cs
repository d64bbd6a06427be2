using System.Data.Common;
using System.Text;
using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>
/// The players and neighbours who can be visited. Cached in memory for up to a second, because they are requested far more often than they change.
/// </summary>
sealed class ResidentCache(TownDatabase database)
{
    const int CacheMilliseconds = 1000;

    /// <summary>Time range that consecutive queries share, in milliseconds, so that late changes aren't missed.</summary>
    const int Overlap = 60_000;

    static ReadOnlySpan<byte> Begin => "{\"data\":["u8;

    static ReadOnlySpan<byte> End => "]}"u8;

    readonly SemaphoreSlim refreshing = new(1);
    readonly Lock access = new();
    readonly Group players = new(), neighbours = new();
    long refreshed, seen;

    /// <summary>Returns randomly chosen players as JSON, followed by computer-controlled neighbours if there aren't enough players.</summary>
    /// <param name="count">The maximum length of the list.</param>
    /// <param name="asker">The hashed key of the player who requests the list. The list doesn't contain this player.</param>
    public async Task<byte[]> List(int count, byte[]? asker)
    {
        await Refresh();
        List<Resident> chosen;
        lock (access)
        {
            chosen = players.Choose(count, asker);
            chosen.AddRange(neighbours.Choose(count - chosen.Count, asker));
        }
        // Allocate the exact length, so that GetBuffer returns the finished list without a copy.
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
        if (!isFirst && Environment.TickCount64 - refreshed < CacheMilliseconds || !await refreshing.WaitAsync(isFirst ? Timeout.Infinite : 0))
            return;
        try
        {
            if (refreshed != 0 && Environment.TickCount64 - refreshed < CacheMilliseconds)
                return;
            var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
            // If the clock was set back since the last query, changes after that query can have an earlier time than the query itself.
            var since = Math.Min(seen, now - (Environment.TickCount64 - refreshed)) - Overlap;
            var changed = await database.Ask(step => step.Read("""
                select number, name, key_hash, home_picture, outfit_picture, atlas, home is not null and outfit is not null
                from player where changed >= @since
                """, ReadResident, ("since", since)));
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

    static Resident ReadResident(DbDataReader row)
    {
        var post = new WebPostData
        {
            postId = row.GetInt32(0),
            deviceId = row.GetString(1),
            decorationScreenshot = Town.GetMediaPath(row.GetString(3)),
            dressingScreenshot = Town.GetMediaPath(row.GetString(4)),
            mainDynamicAtlas = Town.GetMediaPath(row.GetString(5)),
        };
        var keyHash = row.IsDBNull(2) ? null : (byte[])row[2];
        return new(post.postId, keyHash, row.GetBoolean(6), Encoding.UTF8.GetBytes(CommunityContract.Write(post)));
    }

    /// <param name="CanBeVisited">Whether the player has uploaded both a home and an outfit.</param>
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
            // Move the last resident to the place of the removed one, so that all others keep their index.
            if (place < all.Count - 1)
                places[(all[place] = all[^1]).Number] = place;
            all.RemoveAt(all.Count - 1);
        }

        /// <summary>Chooses different residents at random, all with the same probability.</summary>
        public List<Resident> Choose(int count, byte[]? except)
        {
            // Choose one more than needed, in case the excluded resident is among them.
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
