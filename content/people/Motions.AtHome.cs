using System.Globalization;

namespace Casolet.Content.People;

// People who sit, lie or walk face the lower left. The game mirrors the animations for the other side.
// On seats and beds, the origin is the middle of the cushion.
static partial class Motions
{
    /// <summary>The walking direction in the figure's coordinates. It points to the lower left, parallel to a wall of the room.</summary>
    static Vector2 WalkDirection => new(-.894f, -.447f);

    static string Sitting => $"""
        animation ani_Sit_Idle
          hips move=[0:0,0 1.5:0,-3 3:0,0]
          chest turn=[0:1 1.55:-1 3:1]
          head turn=[0:2 1.65:-3 3:2]
          look move=[0:-9,-2 1.7:-7,-3 3:-9,-2]
        {GetArmPoseKeyframes("L", -74, 330)}
        {GetArmPoseKeyframes("R", 6, 332)}
          eye show=[0:eye 2.3:eyeClosed 2.42:eye]
          mouth show=[0:mouthSmile]
        {GetSeatedLegKeyframes("0:63 0.75:72 1.5:62 2.25:54 3:63", "0:60 0.75:50 1.5:61 2.25:70 3:60")}

        animation ani_Sit_Book
          hips move=[0:0,0 2:0,-3 4:0,0]
          head turn=[0:5 1.9:1 2.2:3 4:5]
          look move=[0:-12,-15 1.8:-3,-15 2.1:-12,-16 3.7:-3,-16 4:-12,-15]
        {GetArmPoseKeyframes("L", -98, 348)}
        {GetArmPoseKeyframes("R", 34, 352)}
          handL turn=[0:64]
          handR turn=[0:-64 2.9:-64 3.2:-30 3.5:-64 4:-64]
          prop show=[0:propBook] held=true
          sbLX show=[0:sbLXFist] over=[0:prop]
          sbRX show=[0:sbRXFist] over=[0:prop]
          eye show=[0:eye 1.95:eyeClosed 2.08:eye]
          mouth show=[0:mouthSmile]
        {GetSeatedLegKeyframes("0:63 2:66 4:63", "0:48 2:44 4:48")}

        animation ani_Sit_Play
          hips move=[0:0,0 0.8:0,-4 1.6:0,0]
          chest turn=[0:2 0.86:-2 1.6:2]
          head turn=[0:7 0.92:-5 1.6:7]
          look move=[0:-8,-2 0.8:-6,0 1.6:-8,-2]
        {GetArmPoseKeyframes("L", -56, 392, "0.2:-5 0.4:0 0.6:-5 0.8:0 1:-5 1.2:0 1.4:-5 1.6:0", "0.2:14 0.4:0 0.6:14 0.8:0 1:14 1.2:0 1.4:14 1.6:0")}
          armR turn=[0:-5 0.8:-7 1.6:-5]
          forearmR turn=[0:113 0.8:117 1.6:113]
          handL turn=[0:30 0.2:56 0.4:30 0.6:56 0.8:30 1:56 1.2:30 1.4:56 1.6:30]
          handR turn=[0:76 0.8:84 1.6:76]
          prop move=[0:14,5] show=[0:propUkulele] held=true over=[0:sleeveRS]
          sbLX show=[0:sbLX] over=[0:prop]
          sbRX show=[0:sbRXFist] over=[0:prop]
          eye show=[0:eyeHappy 0.8:eye]
        {GetSeatedLegKeyframes("0:63 0.4:76 0.8:63 1.2:50 1.6:63", "0:60 0.4:60 0.8:60 1.6:60", "0:-4 0.4:-16 0.8:-4 1.2:8 1.6:-4")}
        """;

    /// <summary>How far people sink into the water of a bathtub, as an offset in the figure's units.</summary>
    const string BathtubOffset = "0,-312";

    /// <summary>Keyframes for a person in a bathtub. They hide the legs, and clothes that would reach into the water, such as capes.</summary>
    const string BathtubPose = $"""
          root move=[0:{BathtubOffset}]
          skirt scale=[0:0.7,0.2]
          prop show=[0:propFoam] over=[0:collar]
          neckline show=[0:none]
          sleeveLX show=[0:none] held=true
          sleeveRX show=[0:none] held=true
          legL scale=[0:0.02,0.02]
          legR scale=[0:0.02,0.02]
        """;

    /// <summary>The animation of a person who sleeps in a bed. The quilt moves as the person breathes.</summary>
    static string Sleep => $"""
        animation ani_Bed_Sleep
          root turn=[0:{Props.LyingPersonTransform.Turn}] move=[0:{Props.LyingPersonTransform.Move.X},{Props.LyingPersonTransform.Move.Y}]
          chest scale=[0:1,1 1.8:1.012,1.015 4:1,1]
          head turn=[0:9 2:11 4:9]
          look move=[0:-3,-4]
          prop show=[0:propQuilt] held=true over=[0:collar]
          neckline show=[0:none]
          hat show=[0:none]
          glasses show=[0:none]
          shoeL show=[0:none]
          shoeR show=[0:none]
          eye show=[0:eyeClosed]
          mouth show=[0:mouthSmile]
        """;

    /// <summary>The animation of visitors who hold out a gift with both hands.</summary>
    static string Bring => $"""
        animation ani_Stand_Bring
          hips move=[0:0,0 1.4:0,-3 2.8:0,0]
          chest turn=[0:-1 1.45:1 2.8:-1]
          head turn=[0:-5 1.5:4 2.8:-5]
          look move=[0:-3,-2 1.5:2,0 2.8:-3,-2]
        {GetArmPoseKeyframes("L", -76, 352)}
        {GetArmPoseKeyframes("R", 76, 352)}
          handL turn=[0:30]
          handR turn=[0:-30]
          prop move=[0:0,36] show=[0:propGift] held=true
          sbLX over=[0:prop]
          sbRX over=[0:prop]
          eye show=[0:eye 1.9:eyeClosed 2.02:eye]
        """;

    /// <summary>The animation of a person whom the player drags around. The person hangs by the top of the head, swings and kicks.</summary>
    // The bone "prop" is at the height of a bathtub's water. Foam appears there if the player drops the person into a bathtub.
    const string Drag = $"""
        animation ani_Drag
          prop move=[0:{BathtubOffset}]
          root turn=[0:8 0.6:-8 1.2:8] move=[0:117,8 0.6:-117,8 1.2:117,8]
          hips turn=[0:2 0.3:5 0.9:-5 1.2:2]
          skirt turn=[0:-2 0.3:-5 0.9:5 1.2:-2]
          chest turn=[0:-3 0.66:3 1.2:-3]
          head turn=[0:-8 0.68:8 1.2:-8]
          look move=[0:0,-5]
          armL turn=[0:-50 0.3:-64 0.6:-38 0.9:-52 1.2:-50]
          forearmL turn=[0:-14 0.36:-30 0.66:4 0.96:-16 1.2:-14]
          armR turn=[0:38 0.3:52 0.6:50 0.9:64 1.2:38]
          forearmR turn=[0:-4 0.36:16 0.66:14 0.96:30 1.2:-4]
          legL turn=[0:-10 0.3:0 0.6:-2 0.9:-12 1.2:-10] scale=[0:1,0.98 0.6:1,0.58 1.2:1,0.98]
          shinL turn=[0:2 0.3:-2 0.6:6 0.9:10 1.2:2] scale=[0:1,0.94 0.6:1,1.5 1.2:1,0.94]
          footL turn=[0:12 0.6:-4 1.2:12] scale=[0:0.9,1.3]
          legR turn=[0:2 0.3:12 0.6:10 0.9:0 1.2:2] scale=[0:1,0.58 0.6:1,0.98 1.2:1,0.58]
          shinR turn=[0:-6 0.3:-10 0.6:-2 0.9:2 1.2:-6] scale=[0:1,1.5 0.6:1,0.94 1.2:1,1.5]
          footR turn=[0:4 0.6:-12 1.2:4] scale=[0:0.9,1.3]
          sbLX show=[0:sbLXWave]
          sbRX show=[0:sbRXWave]
        """;

    /// <summary>Returns the animation of a walking person.</summary>
    /// <param name="way">1 if the person walks towards the viewer, -1 if the person walks away.</param>
    static string Walk(int way) => $"""
        animation ani_Stand_Walk
          hips move=[0:0,-8 0.2:0,0 0.4:0,-8 0.6:0,0 0.8:0,-8] turn=[0:{1 * way} 0.4:{3 * way} 0.8:{1 * way}]
          chest turn=[0:{3 * way} 0.4:{-2 * way} 0.8:{3 * way}]
          skirt turn=[0:{-1 * way} 0.4:{-3 * way} 0.8:{-1 * way}]
          head turn=[0:{-1.6f * way} 0.06:{-2 * way} 0.46:{2 * way} 0.8:{-1.6f * way}] move=[0:0,0 0.1:0,-2 0.3:0,2 0.5:0,-2 0.7:0,2 0.8:0,0]
          look move=[0:{-6 * way},0]
          arm{GetNearSide(way)} turn=[0:{-6 * way} 0.4:{-36 * way} 0.8:{-6 * way}]
          forearm{GetNearSide(way)} turn=[0:{6 * way} 0.06:{8 * way} 0.46:{-26 * way} 0.8:{6 * way}]
          arm{GetNearSide(-way)} turn=[0:{10 * way} 0.4:{32 * way} 0.8:{10 * way}]
          forearm{GetNearSide(-way)} turn=[0:{-26 * way} 0.06:{-28 * way} 0.46:{4 * way} 0.8:{-26 * way}]
        {GetLegWalkKeyframes("L", way, isFirst: true)}
        {GetLegWalkKeyframes("R", way, isFirst: false)}
        """;

    static char GetNearSide(int way) => way > 0 ? 'L' : 'R';

    /// <summary>
    /// How far the body moves while one foot is on the ground, in the figure's units. This matches the speed at which the game moves people, so that
    /// their feet don't slide.
    /// </summary>
    const float Stride = 160;

    /// <summary>
    /// Returns the keyframes of one leg for walking. While the foot is on the ground, it moves back as fast as the body moves forward. Then the leg
    /// swings forward.
    /// </summary>
    static string GetLegWalkKeyframes(string side, int way, bool isFirst)
    {
        const int keys = 9;
        var (leg, stretch) = (new List<(float Time, float Value)>(), new List<(float Time, float Value)>());
        for (var i = 0; i < keys; i++)
        {
            // The vector from the hip to the ankle. In the middle of the step, it points straight down.
            var ankle = new Vector2(0, -284) + WalkDirection * (way * Stride * (.5f - i / (keys - 1f)));
            leg.Add((i * .05f, MathF.Atan2(ankle.X, -ankle.Y) * (180 / MathF.PI)));
            stretch.Add((i * .05f, ankle.Length() / 284));
        }
        foreach (var (time, back, front) in new[] { (.5f, .8f, 0f), (.6f, .1f, 0), (.7f, 0, .75f) })
        {
            leg.Add((time, leg[keys - 1].Value * back + leg[0].Value * front));
            stretch.Add((time, 1 + (stretch[keys - 1].Value - 1) * back + (stretch[0].Value - 1) * front));
        }
        var bent = 30 * way;
        // A leg that swings out pushes the skirt to the side.
        var outside = side == "L" ? -1 : 1;
        var push = Line([.. leg.Select(key => (key.Time, outside * MathF.Max(0, outside * key.Value) * .35f))], "0.#");
        return $"""
              leg{side} turn=[{Line(leg, "0.#")}] scale=[{Line(stretch, "'1,'0.###")}]
              skirt{side} turn=[{push}]
              skirt{side}5 turn=[{push}]
              shin{side} turn=[{Line([(0, 0), (.4f, 0), (.5f, bent), (.6f, bent * 1.1f), (.7f, bent * .5f)], "0.#")}]
              foot{side} turn=[{Line(
                  [.. leg.Take(keys).Select(static key => (key.Time, -key.Value)), (.5f, -22 * way), (.6f, -18 * way), (.7f, -4 * way)], "0.#")}]
            """;

        // Converts keyframes to text. For the second leg, they are shifted by half a cycle.
        string Line(List<(float Time, float Value)> keys, string format)
        {
            var late = isFirst ? keys : [.. keys.Select(static key => ((key.Time + .4f) % .8f, key.Value)).OrderBy(static key => key.Item1)];
            return string.Join(' ', late.Append((.8f, late[0].Value)).Select(key =>
                string.Create(CultureInfo.InvariantCulture, $"{key.Item1:0.##}:{key.Item2.ToString(format, CultureInfo.InvariantCulture)}")));
        }
    }

    /// <summary>
    /// Returns the pose of a sitting person's legs and skirt. The thighs point to the lower left, and the shins hang over the edge of the seat.
    /// The skirt is spread, so that even a narrow one covers both thighs. Long skirts hang down from the knees.
    /// </summary>
    static string GetSeatedLegKeyframes(string shinL, string shinR, string footL = "0:-4") => $"""
          root move=[0:-14,-297]
          legL turn=[0:-63] move=[0:5,12]
          shinL turn=[{shinL}]
          footL turn=[{footL}]
          legR turn=[0:-63] move=[0:-3,-11]
          shinR turn=[{shinR}]
          footR turn=[0:-2]
        {GetBoneChainKeyframes("skirtL skirtL2 skirtL3 skirtL4", (-46, 402), (-107, 373), (-160, 342), (-198, 297), (-200, 260))}
        {GetBoneChainKeyframes("skirtL5 skirtL6 skirtL7 skirtL8", (-16, 402), (-47, 360), (-88, 321), (-126, 275), (-135, 215))}
        {GetBoneChainKeyframes("skirtR5 skirtR6 skirtR7 skirtR8", (16, 402), (22, 360), (15, 304), (-14, 255), (-17, 198))}
        {GetBoneChainKeyframes("skirtR skirtR2 skirtR3 skirtR4", (48, 402), (81, 337), (83, 297), (69, 252), (71, 205))}
        """;

    /// <summary>Returns the pose of a chain of bones that runs through the given points. The first bone starts at the first point.</summary>
    /// <param name="row">The names of the bones, separated by spaces.</param>
    static string GetBoneChainKeyframes(string row, params (float X, float Y)[] places)
    {
        var text = new List<string>();
        var (turned, grown) = (0f, 1f);
        foreach (var (i, bone) in row.Split(' ').Index())
        {
            var (at, tip) = GetRestPosition(bone);
            var (rest, way) = (tip - at, new Vector2(places[i + 1].X - places[i].X, places[i + 1].Y - places[i].Y));
            var turn = (MathF.Atan2(way.Y, way.X) - MathF.Atan2(rest.Y, rest.X)) * (180 / MathF.PI);
            var scale = way.Length() / rest.Length();
            var move = i > 0 ? "" : string.Create(CultureInfo.InvariantCulture, $" move=[0:{places[0].X - at.X},{places[0].Y - at.Y}]");
            text.Add(string.Create(CultureInfo.InvariantCulture,
                $"  {bone} turn=[0:{MathF.IEEERemainder(turn - turned, 360):0.#}] scale=[0:{scale / grown:0.###}]{move}"));
            (turned, grown) = (turn, scale);
        }
        return string.Join('\n', text);
    }

    /// <summary>Returns the pose of an arm whose wrist is at the given position. The elbow points outwards.</summary>
    /// <param name="sway">An optional movement of the upper arm, such as "0.2:-5 0.4:0": times in seconds, and angles relative to the pose.</param>
    /// <param name="forearmSway">The same for the forearm.</param>
    static string GetArmPoseKeyframes(string side, float x, float y, string sway = "", string forearmSway = "")
    {
        const float upper = 88, lower = 76;
        var outside = side == "L" ? -1 : 1;
        var way = new Vector2(x - outside * 52, y - 490);
        var far = Math.Min(way.Length(), upper + lower - 1);
        var lift = MathF.Acos((upper * upper + far * far - lower * lower) / (2 * upper * far));
        var bend = MathF.PI - MathF.Acos((upper * upper + lower * lower - far * far) / (2 * upper * lower));
        var arm = (MathF.Atan2(way.X, -way.Y) + outside * lift) * (180 / MathF.PI);
        var forearm = -outside * bend * (180 / MathF.PI);
        return $"  arm{side} turn=[{Keys(arm, sway)}]\n  forearm{side} turn=[{Keys(forearm, forearmSway)}]";

        static string Keys(float turn, string sway) =>
            string.Join(' ', sway.Split(' ', StringSplitOptions.RemoveEmptyEntries).Prepend("0:0").Select(key =>
                string.Create(CultureInfo.InvariantCulture,
                    $"{key[..key.IndexOf(':')]}:{turn + float.Parse(key[(key.IndexOf(':') + 1)..], CultureInfo.InvariantCulture):0.#}")));
    }

    static (Vector2 At, Vector2 Tip) GetRestPosition(string bone)
    {
        var lines = PersonBones.Split('\n');
        var line = Array.FindIndex(lines, line => line.TrimStart().StartsWith(bone + " ", StringComparison.Ordinal));
        var hasTip = lines[line].Contains("tip=");
        return (Place(lines[line], "at="), Place(hasTip ? lines[line] : lines[line + 1], hasTip ? "tip=" : "at="));

        static Vector2 Place(string line, string word)
        {
            var numbers = line[(line.IndexOf(word, StringComparison.Ordinal) + word.Length)..].Split(' ')[0].Split(',');
            return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
        }
    }
}
