/*
 * Plays seeded random sequences of dress-up commands and compares, after each step, what the
 * game's events reported with what the outfit data says should be visible. The constructor
 * subscribes handlers that fill shown, shownPetImagesBySlot and marked. Play calls Begin to reset
 * the game and these records, then alternates Do and FindFault until a step leaves a fault.
 * Shorten replays smaller lists through Play, which works because a run depends on nothing but its
 * steps. The game itself is shared through Architecture.Current, so a run must start with Begin. A
 * separate test sends an outfit through a zip archive and back.
 */
using Casolet.App;
using Casolet.Base;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Game.Tests.DressUp;

/// <summary>Dresses characters in thousands of random steps. A failure lists the fewest steps that cause it.</summary>
public sealed class RandomDressingTests : IClassFixture<GameFixture>, IDisposable
{
    enum Kind { Tap, ChangeColor, Turn, TakeAllOff, ChangeCharacter, ChangePet, DressPet, Randomize }

    /// <summary>
    /// Which is a raw number from 0 to 9999 that Do reduces by modulo to the choices available at
    /// that moment. A step therefore still means something after Shorten has removed the steps
    /// before it.
    /// </summary>
    readonly record struct Step(Kind Kind, int Which);

    /// <summary>
    /// The handlers are registered with the shared Architecture, which outlives this instance.
    /// Without disposal they would keep running during later tests.
    /// </summary>
    readonly List<IDisposable> subscriptions = [];

    // The clothes' images and the marked catalogue items, as reported by the game's events.
    readonly Dictionary<(bool IsPlayer, string Slot), (string Front, string Back, string Hex, float Strength)> shown = [];
    /// <summary>
    /// The key has no pet id, so the entries must be cleared when another pet comes, or its
    /// predecessor's images would count as its own.
    /// </summary>
    readonly Dictionary<string, string> shownPetImagesBySlot = [];
    /// <summary>
    /// Holds the marks for the character being dressed, not for both; Mark refills it when the
    /// other one is selected.
    /// </summary>
    readonly HashSet<int> marked = [];

    public RandomDressingTests(GameFixture home)
    {
        _ = home;
        Subscribe<DressUpChangeData>(change => shown[(change.isPlayer, change.slot)] =
            (change.imagePath, change.bgImagePath, change.hex, change.colorValue));
        // A colour change brings no images, so the old entry is copied with a new colour. The
        // lookup throws if the slot has had no full change before.
        Subscribe<DressUpColorChange>(change => shown[(change.isPlayer, change.slotName)] =
            shown[(change.isPlayer, change.slotName)] with { Hex = change.hex, Strength = change.colorValue });
        Subscribe<PetDress>(dress => shownPetImagesBySlot[dress.slot] = dress.imagePath);
        Subscribe<ChangeSelectIcon>(change => _ = change.selected ? marked.Add(change.assetId) : marked.Remove(change.assetId));
        // Does the work of the dress-up page, which this test doesn't open.
        Subscribe<SelectEvent>(_ => Mark());
        // Clearing comes before the command, because images reported while it runs would otherwise
        // be wiped.
        Subscribe<ChangePetAnimShow>(_ =>
        {
            shownPetImagesBySlot.Clear();
            Architecture.Current.SendCommand(new DressUpPetSetDressUpCommand());
        });
    }

    static DressUpSystem Dressing => Architecture.Current.GetSystem<DressUpSystem>();

    static DressUpCacheDataModel Tables => Dressing.dressUpCacheDataModel;

    public void Dispose() => subscriptions.ForEach(static ear => ear.Dispose());

    /// <summary>
    /// The seed alone determines the steps, so a failing case can be repeated exactly. All steps
    /// are drawn before the first is played, and playing draws no numbers from this generator.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Outfits_characters_and_catalogue_marks_match_after_random_steps(int seed)
    {
        var dice = new Random(seed);
        // ToList matters: a lazy sequence would roll the dice anew on each enumeration, and
        // Shorten would then work on other steps than those that failed.
        var steps = Enumerable.Range(0, 3000).Select(_ => new Step(Pick(dice), dice.Next(10_000))).ToList();
        // The index of the failing step counts from zero, hence the + 1: a fault at 41 passes the
        // first 42 steps on. Later steps can't have contributed.
        if (Play(steps) is { } fault)
            Assert.Fail($"{fault.Text}\n{string.Join('\n', Shorten(steps[..(fault.At + 1)]))}");

        // The arms are tried in order, so their widths are the weights out of 20: 0 to 8 tap (9),
        // 9 to 11 change a colour (3), 15 and 16 change the pet, 17 and 18 dress it, and the
        // others get one number each.
        static Kind Pick(Random dice) => dice.Next(20) switch
        {
            < 9 => Kind.Tap,
            < 12 => Kind.ChangeColor,
            12 => Kind.Turn,
            13 => Kind.TakeAllOff,
            14 => Kind.ChangeCharacter,
            < 17 => Kind.ChangePet,
            < 19 => Kind.DressPet,
            _ => Kind.Randomize,
        };
    }

    /// <summary>
    /// Puts on two pieces, packs the outfit files into a zip, undresses and dresses again from that
    /// zip. The two broken archives that follow must leave the outfit as it is.
    /// </summary>
    [Fact]
    public void Developer_command_puts_on_an_uploaded_outfit_but_ignores_invalid_ones()
    {
        Begin();
        foreach (var tab in (int[])[111006, 111008])
        {
            var first = Architecture.Current.GetSystem<DressUpTabSystem>().GetTabData(tab).subtabs![0];
            Architecture.Current.SendCommand(new DressUpSystemClickGetItemCommand(first, randomColor: false, addChange: true));
        }
        Dressing.SaveOutfits();
        var sent = new MemoryStream();
        ZipHelper.CreateZip("", Architecture.Current.SendQuery(new DressUpBytesDataQuery())
            .Select(static file => (file.Key, (Stream)new MemoryStream(file.Value))), sent);
        var worn = Worn();
        Dressing.DressUpDeleteCurrentPerson();
        // Proves that undressing had an effect. Otherwise the next comparison would pass even if
        // Dress did nothing.
        Assert.NotEqual(worn, Worn());
        Dress(sent.ToArray());
        Assert.Equal(worn, Worn());
        // Try a truncated archive, and then one with invalid content.
        Dress(sent.ToArray()[..^40]);
        // This archive is a readable zip with the expected entry names, so the failure comes later
        // than with the truncated one: when the three bytes of an entry are interpreted.
        var other = new MemoryStream();
        ZipHelper.CreateZip("", ((string[])["PlayerDressUpModel", "PetDressUpModel"])
            .Select(static name => (name, (Stream)new MemoryStream([1, 2, 3]))), other);
        Dress(other.ToArray());
        Assert.Equal(worn, Worn());

        // Calls the command's Dress directly with a hand-made answer that carries the archive as
        // Base64 text.
        static void Dress(byte[] sent) =>
            new DressUpGetIdDressUpDataCommand("").Dress(true, new() { data = new() { dressingData = Convert.ToBase64String(sent) } });

        // Sorted, so that the order in which pieces were put on doesn't matter. Colours are not
        // compared.
        static int[] Worn() => [.. Dressing.CurrentOutfit!.dressAsset.Select(static item => item.assetId).Order()];
    }

    (int At, string Text)? Play(List<Step> steps)
    {
        // Each run starts from the same state, without which Shorten could not compare one run
        // with another.
        Begin();
        foreach (var (at, step) in steps.Index())
        {
            Do(step);
            if (FindFault() is { } fault)
                return (at, fault);
        }
        return null;
    }

    /// <summary>
    /// Removes chunks of steps and keeps a removal if some fault still occurs, not necessarily the
    /// same one. Example: of steps 0 to 7 only 5 matters. Without 0 to 3 the run fails at 5,
    /// leaving 4 and 5. Removing both passes, removing 4 alone still fails, and 5 remains.
    /// </summary>
    List<Step> Shorten(List<Step> steps)
    {
        // Halving rounds up, so 5 goes to 3, 2 and 1. One would round to one forever, which is why
        // it is turned into 0 to end the loop.
        for (var length = steps.Count / 2; length > 0; length = length == 1 ? 0 : (length + 1) / 2)
            for (var from = 0; from + length <= steps.Count;)
            {
                // After a successful removal, from stays where it is, because the following steps
                // have moved into the gap.
                List<Step> fewer = [.. steps[..from], .. steps[(from + length)..]];
                if (Play(fewer) is { } still)
                    steps = fewer[..(still.At + 1)];
                else
                    from += length;
            }
        return steps;
    }

    void Begin()
    {
        // The old scene is left before its data is replaced, and the new one is entered after
        // that.
        Architecture.Current.SendCommand(new DressUpLeaveSceneCommand());
        // Deep clones keep the steps from writing into the tables, from which the next run has to
        // start again.
        var people = Architecture.Current.GetModel<PlayerModel>();
        (people.PlayerDressUpData, people.PartnerDressUpData) = (Tables.dressUpBaseData.DeepClone(), Tables.dressUpPartnerBaseData.DeepClone());
        // Pet id 0 stands for no pet, as in FindFault.
        var pets = Architecture.Current.GetModel<PetModel>();
        (pets.PetsDressUpData, pets.currentPetId) = (Dressing.GetClonePetDataBase(), 0);
        // Must happen before the commands below, whose events fill these records again. The marks
        // need no clearing here, since Mark does that itself.
        shown.Clear();
        shownPetImagesBySlot.Clear();
        Architecture.Current.SendCommand(new DressUpLoadingFinishCommand());
        Architecture.Current.SendCommand(new PlayerDressUpSetCommand());
        Architecture.Current.SendCommand(new PartnerDressUpSetCommand());
        Mark();
    }

    /// <summary>
    /// FindFault looks at the result right after this returns, so a step's events must have been
    /// handled by then.
    /// </summary>
    static void Do(Step step)
    {
        var game = Architecture.Current;
        switch (step.Kind)
        {
            case Kind.Tap:
                TapItem(step.Which, static tab => tab is not (DressUpTabs.Pets or DressUpTabs.PetOutfits));
                break;
            case Kind.ChangePet:
                TapItem(step.Which, static tab => tab == DressUpTabs.Pets);
                break;
            case Kind.DressPet:
                TapItem(step.Which, static tab => tab == DressUpTabs.PetOutfits);
                break;
            case Kind.ChangeColor:
                var dyeable = Dressing.CurrentOutfit!.dressAsset.FindAll(static item =>
                    Dressing.GetColors(item.belongTabId, item.assetId) is { canSelectColor.Count: > 0 });
                // At least one worn piece must have selectable colours, otherwise the modulo
                // divides by zero.
                var worn = dyeable[step.Which % dyeable.Count];
                var colors = Dressing.GetColors(worn.belongTabId, worn.assetId)!.canSelectColor;
                // Dividing by 7 first keeps the colour from depending on the same remainder as the
                // piece. With Which 100, three pieces and five colours, 100 % 3 picks index 1 and
                // 100 / 7 % 5 picks index 4.
                worn.color = colors[step.Which / 7 % colors.Count];
                game.SendCommand(new DressUpChangeColorCommand(worn));
                break;
            case Kind.Turn:
                game.SendCommand(new DressUpChangeFlipOver());
                break;
            case Kind.TakeAllOff:
                Dressing.DressUpDeleteCurrentPerson();
                game.SendCommand(new DressUpSetAndClearUnSlotCommand());
                game.SendCommand(new DressUpPetSetDressUpCommand());
                break;
            case Kind.ChangeCharacter:
                // The number decides, not the current character, so a step may select the one
                // already being dressed.
                game.SendCommand(new DressUpChangeDressSelect(step.Which % 2 == 0));
                break;
            case Kind.Randomize:
                game.SendCommand(new DressUpRandomCommand());
                break;
        }
    }

    // Taps an item of the catalogue, even if the player doesn't own it.
    static void TapItem(int which, Func<int, bool> isOf)
    {
        // The base pieces of both characters are left out of the choice.
        var hidden = Tables.playerBaseDressInfoData.Values.Concat(Tables.partnerBaseDressInfoData.Values)
            .Select(static item => item.assetId).ToHashSet();
        // Sorted by key because a dictionary promises no order, and the same number must pick the
        // same list in each replay.
        var tabs = Architecture.Current.GetSystem<DressUpTabSystem>().assetsDic.Where(tab => isOf(tab.Key)).OrderBy(static tab => tab.Key).ToList();
        var pieces = tabs[which % tabs.Count].Value.Values.Where(piece => !hidden.Contains(piece.id)).ToList();
        // The remainder has chosen the list, so the quotient chooses the piece. With 12 lists, 100
        // gives list index 4 and piece index 8, wrapped around if there are fewer pieces.
        var piece = pieces[which / tabs.Count % pieces.Count];
        Architecture.Current.SendCommand(new DressUpSystemClickGetItemCommand(piece, randomColor: which % 3 == 0, addChange: true));
    }

    /// <summary>
    /// Checks both characters, then the marks, then the pet, and returns the first fault as text,
    /// or null if all agree.
    /// </summary>
    string? FindFault()
    {
        foreach (var (isPlayer, outfit, bases) in new[]
        {
            (true, Dressing.dressUpPlayerDataClone!, Tables.playerBaseDressInfoData),
            (false, Dressing.dressUpPartnerDataClone!, Tables.partnerBaseDressInfoData),
        })
        {
            var who = isPlayer ? "the player" : "the partner";
            var tabs = outfit.dressAsset.ConvertAll(static item => item.belongTabId);
            if (tabs.Distinct().Count() < tabs.Count)
                return $"{who} wears two pieces of one list: {string.Join(' ', tabs)}";
            // Find returns 0 when nothing matches, so the test for > 0 tells a found list from
            // none. This relies on list ids being positive.
            if (tabs.Find(tab => GetConflictingTabs(tab).Any(tabs.Contains)) is > 0 and var clash)
                return $"{who} wears something of {clash} and what doesn't go with it: {string.Join(' ', tabs)}";
            // A list with a base piece may be empty only while something that excludes it is worn.
            if (bases.Keys.FirstOrDefault(tab => !tabs.Contains(tab) && !GetConflictingTabs(tab).Any(tabs.Contains)) is > 0 and var missing)
                return $"{who} has nothing of {missing}: {string.Join(' ', tabs)}";
            // Works out from the worn pieces what each slot should show. ToDictionary throws if
            // two pieces claim the same slot.
            var afresh = outfit.dressAsset.SelectMany(item => Dressing.ConversionDressUpData(item, isPlayer))
                .ToDictionary(static change => change.slot);
            foreach (var ((person, slot), look) in shown.Where(entry => entry.Key.IsPlayer == isPlayer))
            {
                // A slot that no worn piece fills any more must have been reported as emptied: no
                // images, no colour and strength 0.
                var wanted = afresh.TryGetValue(slot, out var change)
                    ? (change.imagePath, change.bgImagePath, change.hex, change.colorValue)
                    : ("", "", "", 0f);
                if (look != wanted)
                    return $"{who} shows {look} in {slot}";
            }
            // The loop above goes through reported slots only, so expected slots that were never
            // reported are looked for here.
            if (afresh.Keys.FirstOrDefault(slot => !shown.ContainsKey((isPlayer, slot))) is { } unseen)
                return $"{who} shows nothing in {unseen}";
        }
        if (!marked.SetEquals(Worn()))
            return $"marked: {string.Join(' ', marked.Order())}; worn: {string.Join(' ', Worn().Order())}";
        var pet = Dressing.currentPetId.Value;
        // Without a pet, or with a pet that wears nothing, this is null, and the conversion below
        // must then yield no changes.
        var ofPet = pet == 0 ? null : Dressing.dressUpPetDataClone![pet].dressAsset.FirstOrDefault();
        var pictures = Dressing.ConversionDressUpData(ofPet, true).ToDictionary(static change => change.slot, static change => change.imagePath);
        // Compares in both directions: reported slots must show the expected image, or an empty
        // one, and expected slots must have been reported.
        return shownPetImagesBySlot.Any(place => place.Value != pictures.GetValueOrDefault(place.Key, ""))
            || pictures.Keys.Any(slot => !shownPetImagesBySlot.ContainsKey(slot))
            ? $"pet {pet} shows something else than {ofPet?.assetId}"
            : null;
    }

    static IEnumerable<int> GetConflictingTabs(int tab) => Tables.mutualExclusionData.GetValueOrDefault(tab) ?? [];

    static HashSet<int> Worn()
    {
        var (player, partner) = Architecture.Current.SendQuery(new WornItemIdsQuery());
        return Dressing.playerDressDataChange ? player : partner;
    }

    /// <summary>
    /// Refills the same set instead of replacing it, as the event handlers change it too.
    /// </summary>
    void Mark()
    {
        marked.Clear();
        marked.UnionWith(Worn());
    }

    void Subscribe<T>(Action<T> ear) => subscriptions.Add(Architecture.Current.RegisterEvent(ear));
}
