using System.Globalization;

namespace Casolet.Content.People;

/// <summary>
/// The bones and animations of people, in the format of skeleton files. Angles are in degrees, counterclockwise, relative to the rest pose.
/// </summary>
// The legs are attached to the root instead of the hips, so that the feet stay in place when the body breathes, sways or sits down.
static partial class Motions
{
    public const string PersonBones = """
        bone root at=0,0
          hips at=0,350
            chest at=0,400
              head at=0,524 tip=0,800
                look at=0,640 tip=0,700
                faHL at=-142,585
                  faHL2 at=-152,500
                    faHL3 at=-158,415 tip=-180,320
                faHR at=142,585
                  faHR2 at=152,500
                    faHR3 at=158,415 tip=190,320
              prop at=0,400
              armL at=-52,490
                forearmL at=-52,402
                  handL at=-52,326 tip=-52,282
              armR at=52,490
                forearmR at=52,402
                  handR at=52,326 tip=52,282
            skirt at=0,405 tip=0,360
              skirtL at=-50,400
                skirtL2 at=-78,350
                  skirtL3 at=-100,300
                    skirtL4 at=-115,252 tip=-126,205
              skirtL5 at=-16,400
                skirtL6 at=-26,350
                  skirtL7 at=-34,300
                    skirtL8 at=-39,252 tip=-43,200
              skirtR at=50,400
                skirtR2 at=78,350
                  skirtR3 at=100,300
                    skirtR4 at=115,252 tip=126,205
              skirtR5 at=16,400
                skirtR6 at=26,350
                  skirtR7 at=34,300
                    skirtR8 at=39,252 tip=43,200
          legL at=-27,318
            shinL at=-27,174
              footL at=-27,34 tip=-27,0
          legR at=27,318
            shinR at=27,174
              footR at=27,34 tip=27,0
        sway hair bones=[faHL faHL2 faHL3 faHR faHR2 faHR3] stiffness=110 damping=9 limit=25
        sway skirt bones=[skirtL skirtL2 skirtL3 skirtL4 skirtL5 skirtL6 skirtL7 skirtL8 skirtR skirtR2 skirtR3 skirtR4 skirtR5 skirtR6 skirtR7 skirtR8] stiffness=280 damping=80 limit=2
        """;

    const string Idle = """
        animation ani_Stand_Idle
          hips move=[0:0,0 1.5:0,-3 3:0,0]
          chest scale=[0:1,1 1.4:1.008,1.012 3:1,1]
          head turn=[0:1.6 1.65:-1.6 3:1.6]
          look move=[0:1,0 1.7:-1,0 3:1,0]
          armL turn=[0:-9 1.6:-12 3:-9]
          forearmL turn=[0:4 1.8:8 3:4]
          armR turn=[0:9 1.6:12 3:9]
          forearmR turn=[0:-4 1.8:-8 3:-4]
          eye show=[0:eye 1.2:eyeClosed 1.32:eye 2.5:eyeClosed 2.62:eye]
        """;

    const string Show = """
        animation ani_Stand_Show
          hips move=[0:0,0 1.3:0,-3 2.6:0,0]
          chest turn=[0:1 0.7:3 1.5:-1 2.6:1]
          head turn=[0:0 0.5:5 0.95:1 1.5:-4 2.1:2 2.6:0]
          look move=[0:0,0 0.5:-3,2 0.9:-2,-4 1.5:3,1 2:1,-4 2.6:0,0]
          armL turn=[0:-24 0.6:-46 1.4:-28 2.6:-24]
          forearmL turn=[0:-40 0.68:-64 1.5:-36 2.6:-40]
          handL turn=[0:-14 0.8:-34 1.6:-10 2.6:-14]
          armR turn=[0:14 0.7:12 1.6:32 2.2:28 2.6:14]
          forearmR turn=[0:10 0.8:6 1.7:58 2.3:44 2.6:10]
          handR turn=[0:0 1.8:30 2.6:0]
          sbLX show=[0:sbLXWave]
          sbRX show=[0:sbRXWave]
          eye show=[0:eye 1.1:eyeClosed 1.22:eye]
          mouth show=[0:mouth 0.5:mouthSing 0.65:mouth 0.95:mouthSing 1.1:mouth 1.7:mouthSing 1.85:mouth 2.2:mouthSmile]
        """;

    const string Sing = """
          hips move=[0:0,0 0.6:-5,-3 1.2:0,0 1.8:5,-3 2.4:0,0] turn=[0:0 0.6:2 1.2:0 1.8:-2 2.4:0]
          chest turn=[0:0 0.68:2 1.28:0 1.88:-2 2.4:0] scale=[0:1,1 0.5:1.01,1.015 1.2:1,1 1.7:1.01,1.015 2.4:1,1]
          head turn=[0:0 0.75:5 1.35:0 1.95:-5 2.4:0]
          look move=[0:0,3 1.2:0,5 2.4:0,3]
          armL turn=[0:-38 0.7:-58 1.3:-40 1.9:-50 2.4:-38]
          forearmL turn=[0:-44 0.78:-62 1.4:-46 2:-56 2.4:-44]
          handL turn=[0:-10 0.9:-24 1.5:-8 2.1:-20 2.4:-10]
          armR turn=[0:38 0.7:50 1.3:40 1.9:58 2.4:38]
          forearmR turn=[0:44 0.78:56 1.4:46 2:62 2.4:44]
          handR turn=[0:10 0.9:20 1.5:8 2.1:24 2.4:10]
          sbLX show=[0:sbLXWave]
          sbRX show=[0:sbRXWave]
          eye show=[0:eyeHappy 1.2:eye 1.9:eyeClosed 2.02:eye]
          mouth show=[0:mouthSing 0.45:mouth 0.6:mouthSing 1.05:mouth 1.2:mouthSing 1.8:mouth 1.95:mouthSing 2.3:mouth]
        """;

    /// <summary>A person who laughs or is touched, with a hand on the heart.</summary>
    const string Laugh = """
        animation ani_Stand_Laugh
          hips move=[0:0,0 0.14:0,-5 0.28:0,1 0.42:0,-5 0.56:0,1 0.7:0,-5 0.86:0,0 1.6:0,-3 2.6:0,0]
          chest turn=[0:1 0.4:-2 1.2:-2 1.9:2 2.6:1]
          head turn=[0:0 0.14:2 0.46:-8 1.2:-6 2:4 2.6:0]
          look move=[0:0,0 0.46:0,5 1.2:0,3 2:0,-3 2.6:0,0]
          armL turn=[0:-14 0.5:-20 2:-12 2.6:-14]
          forearmL turn=[0:-6 0.5:-16 2:-2 2.6:-6]
          armR turn=[0:34 0.5:38 1.2:37 2:32 2.6:34]
          forearmR turn=[0:-148 0.5:-152 1.2:-150 2:-146 2.6:-148]
          handR turn=[0:10 0.5:14 2:6 2.6:10]
          sbRX over=[0:collar]
          sleeveRX over=[0:sbRX]
          eye show=[0:eyeHappy]
          mouth show=[0:mouthJoy]
        """;

    /// <summary>A person who wonders or guesses, with a hand at the chin.</summary>
    const string Think = """
        animation ani_Stand_Think
          hips move=[0:0,0 1.5:0,-3 3:0,0]
          chest turn=[0:-1 1.6:-3 3:-1]
          head turn=[0:-5 0.8:-7 1.7:-3 2.4:-6 3:-5]
          look move=[0:-4,6 1.3:-5,6 1.6:3,6 2.5:3,5 2.8:-4,6 3:-4,6]
          armL turn=[0:-9 1.6:-12 3:-9]
          forearmL turn=[0:4 1.8:8 3:4]
          armR turn=[0:7 1.7:10 3:7]
          forearmR turn=[0:-167 1.7:-169 3:-167] scale=[0:1,1.16]
          handR turn=[0:0 0.5:-8 0.8:0 1.1:-8 1.4:0 3:0]
          sbRX show=[0:sbRXFist] over=[0:hatQ]
          sleeveRX over=[0:sbRX]
          eye show=[0:eye 1.42:eyeClosed 1.54:eye]
          mouth show=[0:mouthSmile 0.5:mouthSing 0.65:mouthSmile 0.95:mouthSing 1.1:mouthSmile]
        """;

    // Static fields are initialized from top to bottom, so this one must be above the fields that use it.
    static readonly string happy = $"""
        animation ani_Stand_Happy
          root move=[0:0,0 0.14:0,0 0.4:0,62 0.66:0,0 1.3:0,0] scale=[0:1,1 0.14:1.05,0.92 0.26:0.97,1.05 0.4:1,1 0.64:0.98,1.03 0.74:1.05,0.93 0.94:1,1 1.3:1,1]
          head turn=[0:0 0.5:5 0.9:-3 1.3:0]
          look move=[0:0,0 0.4:0,5 0.8:0,-3 1.3:0,0]
          armL turn=[0:-16 0.12:-10 0.36:-140 0.7:-118 0.95:-126 1.3:-16]
          forearmL turn=[0:0 0.16:10 0.42:-34 0.8:-16 1.3:0]
          armR turn=[0:16 0.12:10 0.36:140 0.7:118 0.95:126 1.3:16]
          forearmR turn=[0:0 0.16:-10 0.42:34 0.8:16 1.3:0]
          legL turn=[0:0 0.16:0 0.4:-9 0.64:0 1.3:0]
          shinL turn=[0:0 0.16:0 0.4:13 0.64:0 1.3:0]
          legR turn=[0:0 0.16:0 0.4:9 0.64:0 1.3:0]
          shinR turn=[0:0 0.16:0 0.4:-13 0.64:0 1.3:0]
          sbLX show=[0:sbLXWave]
          sbRX show=[0:sbRXWave]
          eye show=[0:eyeHappy]
        {Raised("L", .22f, 1.1f)}
        {Raised("R", .22f, 1.1f)}
        """;

    public static readonly string Person = $"""
        {Idle}

        {Walk(1)}

        animation ani_Stand_Sing
        {Sing}

        animation ani_Stand_Sign
        {Sing}

        {happy}

        animation ani_Stand_Sweety
          hips move=[0:-4,0 1:4,0 2:-4,0] turn=[0:2 1:-2 2:2]
          chest turn=[0:1 1.08:-1 2:1]
          head turn=[0:6 1.16:-6 2:6]
          look move=[0:-2,-2 1.1:2,-2 2:-2,-2]
          armL turn=[0:-62 1.1:-58 2:-62]
          forearmL turn=[0:-132 1.15:-136 2:-132]
          handL turn=[0:22]
          armR turn=[0:58 1.1:62 2:58]
          forearmR turn=[0:136 1.15:132 2:136]
          handR turn=[0:-22]
          eye show=[0:eyeHappy]
          mouth show=[0:mouthCat]
        {GetSwayingLegKeyframes((0, -4, 2, 0, 0), (1, 4, -2, 0, 0), (2, -4, 2, 0, 0))}
        {Raised("L")}
        {Raised("R")}

        animation ani_Stand_Dance
          root scale=[0:1,1 0.2:1.01,0.985 0.4:1,1 0.6:1.01,0.985 0.8:1,1 1:1.01,0.985 1.2:1,1 1.4:1.01,0.985 1.6:1,1]
          hips move=[0:0,0 0.2:-13,-5 0.4:0,0 0.6:13,-5 0.8:0,0 1:-13,-5 1.2:0,0 1.4:13,-5 1.6:0,0] turn=[0:0 0.2:-5 0.6:5 1:-5 1.4:5 1.6:0]
          chest turn=[0:0 0.26:7 0.66:-7 1.06:7 1.46:-7 1.6:0]
          head turn=[0:-1 0.3:-7 0.7:7 1.1:-7 1.5:7 1.6:-1]
          look move=[0:0,0 0.3:-4,0 0.7:4,0 1.1:-4,0 1.5:4,0 1.6:0,0]
          armL turn=[0:-70 0.3:-112 0.7:-34 1.1:-112 1.5:-34 1.6:-70]
          forearmL turn=[0:-50 0.36:-60 0.76:20 1.16:-60 1.56:20 1.6:-50]
          armR turn=[0:60 0.3:34 0.7:112 1.1:34 1.5:112 1.6:60]
          forearmR turn=[0:0 0.36:-20 0.76:60 1.16:-20 1.56:60 1.6:0]
          shinL turn=[0:0 0.4:0 0.6:24 0.8:0 1.2:0 1.4:24 1.6:0]
        {GetSwayingLegKeyframes((0, 0, 0, 0, 0), (.2f, -13, -5, 0, 9), (.4f, 0, 0, 0, 0), (.6f, 13, 5, -9, 0), (.8f, 0, 0, 0, 0),
            (1, -13, -5, 0, 9), (1.2f, 0, 0, 0, 0), (1.4f, 13, 5, -9, 0), (1.6f, 0, 0, 0, 0))}
          shinR turn=[0:0 0.2:-24 0.4:0 0.8:0 1:-24 1.2:0 1.6:0]
          sbLX show=[0:sbLXWave]
          sbRX show=[0:sbRXWave]
          eye show=[0:eye 0.8:eyeHappy 1.6:eye]
        {Raised("L")}
        {Raised("R")}

        animation ani_Stand_Task
          hips move=[0:0,0 1.2:0,-3 2.4:0,0]
          chest turn=[0:-2 1.2:-3 2.4:-2]
          head turn=[0:-5 0.5:-8 1.1:-4 1.7:-8 2.4:-5]
          look move=[0:3,0 0.6:4,3 1.2:3,0 1.8:4,3 2.4:3,0]
          armR turn=[0:66 1.2:70 2.4:66]
          forearmR turn=[0:84 0.4:104 0.8:80 1.2:104 1.6:80 2.4:84]
          handR turn=[0:6 0.46:30 0.86:-6 1.26:30 1.66:-6 2.4:6]
          armL turn=[0:-56 1.2:-58 2.4:-56]
          forearmL turn=[0:108 1.2:110 2.4:108]
          handL turn=[0:-44]
          sbLX show=[0:sbLXFist]
          sbRX show=[0:sbRXWave]
          eye show=[0:eye 1.9:eyeClosed 2.02:eye]
          mouth show=[0:mouthSmile 0.3:mouth 1.5:mouthSmile]
        {Raised("R")}

        {Show}

        {Laugh}

        {Think}

        {Drag}

        animation ani_Loading
          root move=[0:0,0 0.18:0,16 0.36:0,0 0.54:0,16 0.72:0,0] scale=[0:1.02,0.97 0.18:0.99,1.02 0.36:1.02,0.97 0.54:0.99,1.02 0.72:1.02,0.97]
          chest turn=[0:3 0.36:-3 0.72:3]
          head turn=[0:-3 0.42:3 0.72:-3]
          armL turn=[0:-44 0.36:-14 0.72:-44]
          forearmL turn=[0:-70 0.4:-40 0.72:-70]
          armR turn=[0:14 0.36:44 0.72:14]
          forearmR turn=[0:40 0.4:70 0.72:40]
          legL turn=[0:0 0.18:-8 0.36:0 0.72:0]
          shinL turn=[0:0 0.18:26 0.36:0 0.72:0]
          legR turn=[0:0 0.36:0 0.54:8 0.72:0]
          shinR turn=[0:0 0.36:0 0.54:-26 0.72:0]
          sbLX show=[0:sbLXFist]
          sbRX show=[0:sbRXFist]

        animation ani_Fashion001
          hips turn=[0:0 0.4:-2 2.5:-2 2.967:0] move=[0:0,0 0.18:0,-10 0.5:0,2 0.8:0,0 2.967:0,0]
          chest turn=[0:0 0.45:4 2.5:4 2.967:0]
          head turn=[0:0 0.16:-3 0.6:7 1.3:3 2.1:7 2.967:0]
          look move=[0:0,0 0.6:-4,2 1.3:-1,0 2.1:-4,2 2.967:0,0]
          armL turn=[0:-9 0.15:-4 0.5:-108 0.7:-102 2.45:-104 2.967:-9]
          forearmL turn=[0:4 0.2:14 0.55:-40 0.85:-76 1.2:-38 1.55:-76 1.9:-38 2.25:-72 2.55:-44 2.967:4]
          handL turn=[0:0 0.65:16 0.95:-16 1.3:16 1.65:-16 2:16 2.35:-16 2.967:0]
          armR turn=[0:9 0.45:58 0.65:54 2.5:54 2.967:9]
          forearmR turn=[0:-4 0.5:-110 0.7:-106 2.5:-106 2.967:-4]
          handR turn=[0:0 0.5:44 2.5:44 2.967:0]
          legR turn=[0:0 0.3:4 0.6:-2 2.35:-2 2.967:0]
          shinR turn=[0:0 0.2:0 0.58:40 0.8:35 2.3:36 2.85:0 2.967:0]
          footR turn=[0:0 0.2:0 0.62:-26 0.85:-20 2.3:-21 2.85:0 2.967:0]
          sbLX show=[0:sbLX 0.3:sbLXWave 2.7:sbLX]
          sbRX show=[0:sbRX 0.3:sbRXFist 2.7:sbRX]
          eye show=[0:eye 0.7:eyeHappy 1.6:eye]
        {Raised("L", .3f, 2.72f)}

        animation ani_Fashion002
          root move=[0:0,0 2.1:0,0 2.3:0,34 2.5:0,0 3.333:0,0] scale=[0:1,1 1.95:1,1 2.1:1.04,0.94 2.22:0.98,1.04 2.46:1,1 2.58:1.04,0.95 2.8:1,1 3.333:1,1]
          hips move=[0:0,0 0.5:-10,-8 1:10,-8 1.5:0,-24 1.9:0,-2 3.333:0,0] turn=[0:0 0.5:-3 1:3 1.5:0 3.333:0]
          skirt scale=[0:1,1 0.4:1.1,0.98 1.8:1.1,0.98 2.2:1,1 3.333:1,1] turn=[0:0 0.55:6 1.05:-6 1.5:0 3.333:0]
          chest turn=[0:0 0.56:4 1.06:-4 1.5:0 3.333:0]
          head turn=[0:0 0.64:-6 1.14:6 1.56:0 2.4:5 2.9:-2 3.333:0]
          look move=[0:0,0 0.6:-3,0 1.1:3,0 1.5:0,-7 1.95:0,2 3.333:0,0]
          armL turn=[0:-9 0.4:-40 1.5:-46 1.95:-30 2.3:-128 2.7:-112 2.95:-118 3.333:-9]
          forearmL turn=[0:4 0.45:16 1.5:12 2:0 2.36:-36 2.8:-14 3.333:4]
          armR turn=[0:9 0.4:40 1.5:46 1.95:30 2.3:128 2.7:112 2.95:118 3.333:9]
          forearmR turn=[0:-4 0.45:-16 1.5:-12 2:0 2.36:36 2.8:14 3.333:-4]
          shinL turn=[0:0 2.12:0 2.3:12 2.5:0 3.333:0]
        {GetSwayingLegKeyframes((0, 0, 0, 0, 0), (.5f, -10, -3, 0, 0), (1, 10, 3, 0, 0), (1.5f, 0, 0, 0, 0),
            (2.12f, 0, 0, 0, 0), (2.3f, 0, 0, -8, 8), (2.5f, 0, 0, 0, 0), (3.333f, 0, 0, 0, 0))}
          shinR turn=[0:0 2.12:0 2.3:-12 2.5:0 3.333:0]
          sbLX show=[0:sbLX 0.3:sbLXFist 2.1:sbLXWave 3.1:sbLX]
          sbRX show=[0:sbRX 0.3:sbRXFist 2.1:sbRXWave 3.1:sbRX]
          eye show=[0:eye 1.25:eyeClosed 1.8:eye 2.2:eyeHappy 3:eye]
          mouth show=[0:mouth 0.3:mouthSmile 2.1:mouth]
        {Raised("L", 2.2f, 3.06f)}
        {Raised("R", 2.2f, 3.06f)}

        {Sitting}

        animation ani_Shower
          hips move=[0:-3,0 0.5:3,-2 1:-3,0]
          head turn=[0:5 0.54:-5 1:5]
          look move=[0:0,-4]
          armL turn=[0:-124 0.25:-116 0.5:-124 0.75:-116 1:-124]
          forearmL turn=[0:-56 0.25:-76 0.5:-56 0.75:-76 1:-56]
          armR turn=[0:116 0.25:124 0.5:116 0.75:124 1:116]
          forearmR turn=[0:76 0.25:56 0.5:76 0.75:56 1:76]
          hat show=[0:none] held=true
          eye show=[0:eyeHappy]
          mouth show=[0:mouthSmile]
        {Raised("L")}
        {Raised("R")}
        {BathtubPose}

        {Sleep}
        """;

    /// <summary>The animations of neighbours who visit the player, including one in which they hold out a gift.</summary>
    public static readonly string Visitor = $"""
        {Idle}

        {Walk(1)}

        {Show}

        {Laugh}

        {Think}

        {happy}

        {Bring}
        """;

    public static readonly string PersonMotionsFromBehind = $"""
        animation ani_Stand_Idle
          hips move=[0:0,0 1.5:0,-3 3:0,0]
          head turn=[0:-1.6 1.65:1.6 3:-1.6]
          armL turn=[0:-9 1.6:-12 3:-9]
          forearmL turn=[0:4 1.8:8 3:4]
          armR turn=[0:9 1.6:12 3:9]
          forearmR turn=[0:-4 1.8:-8 3:-4]

        {Walk(-1)}
        """;

    /// <summary>Returns the animation of the legs while the hips sway. The thighs follow the hips, but the feet stay in place.</summary>
    /// <param name="hips">Keyframes: the time in seconds, the horizontal position and the angle of the hips, and an extra angle for each leg.</param>
    static string GetSwayingLegKeyframes(params (float At, float X, float Turn, float Left, float Right)[] hips)
    {
        // How far the legs begin below the point around which the hips rotate, and the length of the legs
        const float below = 32, length = 318;
        return $"""
              legL {Keys(-27, static at => at.Left)}
              legR {Keys(27, static at => at.Right)}
            """;

        string Keys(float side, Func<(float At, float X, float Turn, float Left, float Right), float> own)
        {
            var (moves, turns) = ("", "");
            foreach (var at in hips)
            {
                var sine = MathF.Sin(at.Turn * MathF.PI / 180);
                var x = at.X + below * sine;
                moves += string.Create(CultureInfo.InvariantCulture, $" {at.At}:{x:0.#},{side * sine:0.#}");
                turns += string.Create(CultureInfo.InvariantCulture, $" {at.At}:{own(at) - x / length * 180 / MathF.PI:0.##}");
            }
            return $"move=[{moves.Trim()}] turn=[{turns.Trim()}]";
        }
    }

    /// <summary>Returns keyframes that draw an arm in front of the head instead of behind it.</summary>
    /// <param name="from">The time at which the arm moves to the front, in seconds.</param>
    /// <param name="until">The time at which the arm moves back behind the head. Null if it stays in front until the animation ends.</param>
    static string Raised(string side, float from = 0, float? until = null)
    {
        string Over(string slot, string below) => $"  {slot} over=[{from}:{below}{(until == null ? "" : $" {until}:none")}]";
        return string.Join('\n',
            Over($"sb{side}S", "hatQ"),
            Over($"sb{side}X", $"sb{side}S"),
            Over($"sleeve{side}S", $"sb{side}X"),
            Over($"sleeve{side}X", $"sleeve{side}S"));
    }
}
