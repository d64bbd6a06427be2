using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>What people hold while they do something. At rest their hands are empty.</summary>
static class Props
{
    public static Slot InHand() => new(Layer.Apron, Bone.Chest, static _ => { }) { Name = "prop", Looks = [("Book", Book(0xF0798D))] };

    /// <summary>Open towards its reader.</summary>
    static Slot Book(uint colour)
    {
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            part.Cushion(Trace.Closed((X(2), -378), (X(2), -378), (X(48), -388), (X(52), -386), (X(54), -330), (X(50), -326), (X(2), -318), (X(2), -318)), .12f, Clay.Cloth.In(0xFFF8EA));
            part.Cushion(Trace.Closed((X(1), -371), (X(1), -371), (X(52), -382), (X(57), -379), (X(59), -324), (X(55), -320), (X(1), -311), (X(1), -311)), .16f, Clay.Cloth.In(colour)).Lift(6)
                .Stitch(Trace.Open((X(8), -364), (X(50), -373), (X(52), -328), (X(8), -319)), 0xFFF2E4, 5, 4, 1.4f);
        }
        part.Band(.5f, Clay.Cloth.In(colour), (0, -372, 4.5f), (0, -310, 4.5f)).Lift(8);
        part.Cushion(Trace.Closed((30, -338), (22, -347), (22, -354), (26, -356), (30, -352), (34, -356), (38, -354), (38, -347)), .3f, Clay.Cloth.In(0xFFF2E4)).Lift(14);
        return new(Layer.Apron, Bone.Chest, part.Render());
    }
}
