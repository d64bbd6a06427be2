using Casolet.Characters;
using Casolet.Config;
using Casolet.Game.Tests.Content;

namespace Casolet.Game.Tests.Characters;

public sealed class VisitTests : IClassFixture<GameFixture>
{
    const int Homecomings = 5000;

    static readonly string[] special = ["101", "102", "103", "107"];

    [Theory]
    [InlineData(false, 8)]
    [InlineData(true, 8)]
    public void Home_always_has_eight_different_visitors_at_different_places(bool canPetCome, int expected)
    {
        for (var seed = 0; seed < Homecomings; seed++)
        {
            var here = new List<RandomEventData>();
            var plan = CreatePlanner(here, new([], false, canPetCome, static _ => true), seed);
            Assert.True(plan.Errors.Count == 0 && here.Count == expected, $"{seed}: {here.Count} came, {string.Join(", ", plan.Errors)}");
            Assert.Equal(here.Count, here.Select(static visit => visit.PositionID).Distinct().Count());
            Assert.Equal(here.Count, here.Select(static visit => visit.CharacterName).Distinct().Count());
            Assert.Empty(special.Except(here.Select(static visit => visit.PositionID)));
            Assert.Equal(canPetCome ? 1 : 0, here.Count(static visit => visit.IsPetDialogue()));
        }
    }

    [Fact]
    public void Visitor_who_was_promised_help_stays_and_keeps_the_place()
    {
        for (var seed = 0; seed < Homecomings; seed++)
        {
            var here = new List<RandomEventData>();
            CreatePlanner(here, new([], false, false, static _ => true), seed);
            var promised = here[seed % here.Count];
            here.RemoveAll(visit => visit != promised);
            CreatePlanner(here, new([promised.PositionID], false, false, static _ => true), seed + 1);
            Assert.Equal(here.Count, here.Select(static visit => visit.PositionID).Distinct().Count());
            Assert.Contains(promised, here);
        }
    }

    [Fact]
    public void Homeless_pets_visit_in_a_fixed_order()
    {
        var homes = new List<string>();
        for (var seed = 0; homes.Count < 6; seed++)
        {
            var here = new List<RandomEventData>();
            CreatePlanner(here, new([], false, true, pet => !homes.Contains(pet)), seed);
            homes.Add(here.Single(static visit => visit.IsPetDialogue()).CharacterName);
        }
        Assert.Equal(["Pet_Free_Dog", "Pet_Task_Rabbit02", "Pet_Task_Pig", "Pet_Task_Labrador", "Pet_Task_Dalmatian", "Pet_Task_Dachshund"], homes);
    }

    [Fact]
    public void Event_types_are_equally_frequent_at_each_special_place()
    {
        foreach (var place in special)
        {
            var possible = EventConfigTemplateByte.Instance!.Lis().Where(row => row.PositionID.Contains(place));
            Assert.Single(possible.CountBy(static row => row.Type).Select(static kind => kind.Value).Distinct());
        }
    }

    static VisitPlanner CreatePlanner(List<RandomEventData> here, VisitCircumstances now, int seed)
    {
        var id = here.Count;
        var plan = new VisitPlanner(EventConfigTemplateByte.Instance!.Lis(), static key => EventCharacterConfigTemplateByte.Instance!.Tem(key),
            now, here, () => id++, new Random(seed));
        plan.Fill();
        return plan;
    }
}
