/*
 * Builds a toy in which a marble rolls down a spiral track around a tower, beside a snail with a
 * cart. GetPoint defines the spiral, and the track, the funnel, the holes in the tower and the
 * moving marble all take their places from it, so they stay together when the constants change.
 * Track turns the spiral into a solid channel, and SnailWithCart builds a part that MarbleSnail
 * puts in front of the tower.
 */
namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class MarbleRuns
{
    /// <summary>
    /// Top is the height of the path at turn 0. After 1.5 turns, the path is at 25.4 - 1.5 * 8.8 =
    /// 12.2.
    /// </summary>
    const float TrackRadius = 5.8f, HeightPerTurn = 8.8f, Top = 25.4f;

    static readonly Vector3 tower = V(12.4, 7.8, 0);
    static readonly Surface marble = Surfaces.China(0x3F7FD8);

    /// <summary>A marble run around a tower. At its end, a snail waits with a cart to carry the marbles up again.</summary>
    public static Model3D MarbleSnail()
    {
        var run = Model3D.OnFloor(105010, SubTab.Toy, 27, 21);
        run.Add(Wood.Pale, Drum(tower, 7.4, 1.6, .6));
        run.Add(Surfaces.Painted(0x86C7B5), Lathe(tower, .4, (3.7, 0), (3.2, 29)));
        run.Add(Surfaces.Painted(0xE8606C), Lathe(tower + V(0, 0, 28), .6, (5.6, 0), (.6, 7.4))).Add(Surfaces.Gold, Ball(tower + V(0, 0, 35.6), 1.1));
        run.Add(Wood.Honey, Track(2.34f));
        // The funnel at the upper end of the track
        var start = GetPoint(0);
        run.Add(Surfaces.Painted(0xF7C04E), Cut(
            Lathe(start - V(0, 0, 2.6), .4, (1.9, 0), (2.9, 4.6)), Lathe(start - V(0, 0, 1.4), .3, (1.3, 0), (2.4, 4.6)), .2));
        // The marble leaves the tower through one hole and enters it again through the other.
        foreach (var turns in new[] { 1, 1.5 })
            run.Add(Surfaces.Ink, Egg(GetPoint(turns, 3.1) + V(0, 0, .7), V(.6, 1.7, 1.7)));
        run.Add(MovingPart.Change(position =>
        {
            // At positions 0 and 1, the radius is 1, so the marble is hidden in the tower and can
            // jump back unseen. It reaches the track at .16 and leaves it from .84 on. In between,
            // it makes half a turn, from 1 to 1.5.
            var radius = Math.Min(TrackRadius, 1 + 30 * Math.Min(position, 1 - position));
            var at = GetPoint(1 + Math.Clamp(position * 1.4 - .2, 0, 1) / 2, radius);
            return Model3D.Part().Add(marble, Ball(at + V(0, 0, .7), 1.3));
        }, travel: 8, (0, 0), (3.4, 1), (10, 1)));
        run.Put(SnailWithCart(), V(14.6, 17.2, 0), 1.06, -4);
        return run;
    }

    /// <summary>Returns a point of the track.</summary>
    /// <param name="turns">The number of turns around the tower from the track's upper end, which is on the right.</param>
    static Vector3 GetPoint(double turns, double radius = TrackRadius)
    {
        var (sin, cos) = Math.SinCos(turns * Math.Tau);
        return tower + V(cos * radius, sin * radius, Top - turns * HeightPerTurn);
    }

    /// <summary>
    /// Describes the track by a distance that is negative inside. The bounds reach 8 to each side,
    /// which is the radius of 5.8 plus the channel's 2.2, so they must grow with either.
    /// </summary>
    static Shape Track(float turns) => new(p =>
    {
        var off = p - tower;
        var turn = MathF.Atan2(off.Y, off.X) / MathF.Tau;
        // Finds the winding nearest in height at the angle of p. At a quarter turn and height 12,
        // 13.4 / 8.8 - .25 = 1.27 is rounded to 1, which gives turn 1.25. The clamp ends the track
        // at both ends.
        var nearest = Math.Clamp(MathF.Round((Top - off.Z) / HeightPerTurn - turn) + turn, 0, turns);
        var (sin, cos) = MathF.SinCos(nearest * MathF.Tau);
        off = p - GetPoint(nearest);
        var (outwards, along) = (off.X * cos + off.Y * sin, off.Y * cos - off.X * sin);
        // A round bar with a smaller round groove, whose center is .9 higher. The next line cuts
        // off the top and whatever lies more than .3 beyond an end.
        var channel = MathF.Max(new Vector2(outwards, off.Z).Length() - 2.2f, 1.65f - new Vector2(outwards, off.Z - .9f).Length());
        // Heights are compared at the same angle, which overstates the distance to a sloping
        // track. The factor lowers the value without moving the surface.
        return MathF.Max(MathF.Max(channel, off.Z - .8f), MathF.Abs(along) - .3f) * .7f;
    }, tower + V(-8, -8, 0), tower + V(8, 8, Top + 3));

    /// <summary>A snail that faces right and pulls a cart with a marble, 21 long.</summary>
    static Model3D SnailWithCart()
    {
        var snail = Model3D.Part();
        var skin = Cloth.Felt(0xF8D7A0);
        snail.Add(skin, Blend(1,
            Egg(V(3, 0, 1), V(6, 2, 1.2)), BentRod(V(6, 0, 1.2), V(9.4, 0, 1.6), V(8.6, 0, 5), 1.7, 1.5), Ball(V(8.8, .3, 5.6), 2.1)));
        var shell = V(2.6, 0, 4.6);
        snail.Add(Surfaces.China(0xE9668C) with
        {
            Pattern = p =>
            {
                var off = new Vector2(p.X - shell.X, p.Z - shell.Z);
                // At the angle where Atan2 jumps, the value changes by exactly 1, so the stripe
                // continues without a seam.
                var spiral = off.Length() / 1.9f - MathF.Atan2(off.Y, off.X) / MathF.Tau;
                return Rgb(spiral - MathF.Floor(spiral) < .35f ? 0xFFF0D8u : 0xE9668Cu);
            },
        }, Egg(shell, V(4.1, 2.7, 4)));
        foreach (var side in new[] { -1, 1 })
        {
            snail.Add(skin, Rod(V(9, side * .9, 7), V(9.6, side * 1.5, 9), .4)).Add(Surfaces.Paper, Ball(V(9.6, side * 1.5, 9.4), 1.1));
            // Both pupils are shifted to the same side, so that the snail looks to the front.
            snail.Add(Surfaces.Ink, Ball(V(10, side * 1.5 + .55, 9.5), .7));
        }
        snail.Add(Cloth.Felt(0xF59A8C), Egg(V(9.4, 2.1, 5.1), V(.6, .35, .45)));
        snail.Add(Surfaces.Ink, BentRod(V(9.8, 2.1, 4.6), V(10.6, 1.8, 4.2), V(10.8, 1.2, 4.8), .16, .16));
        snail.Add(Surfaces.Painted(0xF7C04E),
            Cut(Block(V(-9.6, -2.4, 1.6), V(-3.8, 2.4, 4.4), .6), Block(V(-9, -1.8, 2.2), V(-4.4, 1.8, 8), .5), .2),
            Rod(V(-4, 0, 2), V(-1.4, 0, 1.6), .35));
        foreach (var x in new[] { -8.2f, -5.2f })
            foreach (var side in new[] { -1, 1 })
                snail.Add(Surfaces.Painted(0xE8606C), Drum(V(0, 0, -.4), 1.4, .8, .3).Turn(Vector3.UnitX, 90).Move(x, side * 2.6, 1.4));
        snail.Add(marble, Ball(V(-6.7, 0, 4.4), 2));
        return snail;
    }
}
