namespace Casolet.Content.People;

/// <summary>The bones and animations of pets, in the format of skeleton files. All pets have the same animations, adapted to their sizes.</summary>
// Collars and hats are attached to the neck, so that they follow the head when the pet stands up or lies down.
static class PetMotions
{
    public static string GetBonesText(PetBody body, bool behind) => $"""
        bone root at=0,0
          trunk at=0,0 tip=0,118
            neck at=0,118 tip=0,150
              face at=0,118 tip=0,230
                look at=0,160 tip=0,200
                earL at=-46,208 tip=-66,264
                earR at=46,208 tip=66,264
            saddle at=0,100 tip=40,100
            tail at={body.TailX + 6},22
              tail2 at={body.TailX + 58},24
                tail3 at={body.TailX + 72},64 tip={body.TailX + 80},118
            pawL at=-20,84 tip=-20,0
            pawR at=20,84 tip=20,0
        {string.Join('\n', body.GetFootPositions(behind).Select(leg => $"  {leg.Name} at={leg.X},{body.LegLength + 8 - leg.Y} tip={leg.X},{-leg.Y}"))}
        sway tail bones=[tail2 tail3] stiffness=110 damping=8
        """;

    const string Sitting = """
          coatStanding show=[0:none]
          coatLying show=[0:none]
          backStanding show=[0:none]
          backLying show=[0:none]
        """;

    static string Standing(PetBody body, bool behind = false) => $"""
          trunk show=[0:trunkStanding]
          foreL show=[0:foreLStanding]
          foreR show=[0:foreRStanding]
          hindL show=[0:hindLStanding]
          hindR show=[0:hindRStanding]
          coat show=[0:none]
          coatLying show=[0:none]
          back show=[0:none]
          backLying show=[0:none]
        {(behind
            ? $"""
                neck move=[0:42,{body.LegLength - 66}]
                saddle move=[0:0,{body.LegLength - 38}]
                tail move=[0:{-body.Long - body.TailX - 6},{body.LegLength + 12}] scale=[0:-1,1]
              """
            : $"""
                neck move=[0:-42,{body.LegLength - 78}]
                saddle move=[0:0,{body.LegLength - 38}]
                tail move=[0:{body.Long + 2 - body.TailX},{body.LegLength + 22}]
                pawL show=[0:none]
                pawR show=[0:none]
              """)}
        """;

    // Returns the walking animation, in which diagonally opposite feet move together.
    static string Walk(PetBody body, bool behind)
    {
        var turn = behind ? -1 : 1;
        string Leg(string name, bool first) => first
            ? $"  {name} turn=[0:{-26 * turn} 0.2:0 0.4:{26 * turn} 0.6:{6 * turn} 0.8:{-26 * turn}] move=[0:0,0 0.4:0,0 0.6:0,9 0.8:0,0]"
            : $"  {name} turn=[0:{26 * turn} 0.2:{6 * turn} 0.4:{-26 * turn} 0.6:0 0.8:{26 * turn}] move=[0:0,0 0.2:0,9 0.4:0,0 0.8:0,0]";
        return $"""
            animation ani_Stand_Walk
            {Standing(body, behind)}
              trunk move=[0:0,-1 0.1:0,-3 0.3:0,2 0.5:0,-3 0.7:0,2 0.8:0,-1] turn=[0:0.8 0.4:-0.8 0.8:0.8]
              face turn=[0:-2 0.06:-3 0.46:3 0.8:-2]
              tail turn=[0:-6 0.2:8 0.4:-6 0.6:8 0.8:-6]
              earL turn=[0:0 0.14:4 0.34:-3 0.54:4 0.74:-3 0.8:0]
              earR turn=[0:0 0.14:-4 0.34:3 0.54:-4 0.74:3 0.8:0]
            {Leg("foreL", true)}
            {Leg("hindR", true)}
            {Leg("foreR", false)}
            {Leg("hindL", false)}
            """;
    }

    const string Idle = $"""
        animation ani_Stand_Idle
        {Sitting}
          trunk scale=[0:1,1 1.2:1.012,0.985 2.4:1,1]
          face turn=[0:-3 1.3:3 2.4:-3]
          look move=[0:-1,0 1.35:1,0 2.4:-1,0]
          tail turn=[0:-4 0.6:7 1.2:-4 1.8:9 2.4:-4]
          earL turn=[0:0 1.7:0 1.78:14 1.9:0 2.4:0]
        """;

    const string Show = $"""
        {Sitting}
          trunk scale=[0:1,1 0.18:1.05,0.93 0.42:0.97,1.05 0.75:1,1 4.167:1,1] turn=[0:0 0.5:-1.5 3.4:-1.5 4.167:0]
          face turn=[0:0 0.55:10 1.35:-9 2.15:10 2.95:-9 3.6:0 4.167:0]
          look move=[0:0,0 0.6:-2,1 1.4:2,1 2.2:-2,1 3:2,1 4.167:0,0]
          tail turn=[0:0 0.4:-10 0.8:-20 1.2:-10 1.6:-20 2:-10 2.4:-20 3:-6 4.167:0]
          pawR turn=[0:0 0.5:138 0.8:112 1.1:138 1.4:112 1.7:138 2:114 2.4:0 4.167:0] move=[0:0,0 0.5:26,8 2.1:26,8 2.4:0,0 4.167:0,0]
          pawR show=[0:pawR 0.25:pawRRaised 2.3:pawR] over=[0:none 0.3:flapR 2.3:none]
          earL turn=[0:0 0.5:-10 3.4:0 4.167:0]
          earR turn=[0:0 0.5:10 3.4:0 4.167:0]
          yanl show=[0:yanl 0.6:yanlHappy 2.2:yanl]
          yanr show=[0:yanr 0.6:yanrHappy 2.2:yanr]
        """;

    static string Sleep(PetBody body, bool behind = false) => $"""
        animation ani_Sit_Sleep
          trunk scale=[0:1,1 1.5:1.02,0.96 3:1,1] show=[0:trunkLying]
          neck move=[0:{(behind ? 34 : -34)},-72 1.5:{(behind ? 34 : -34)},-75 3:{(behind ? 34 : -34)},-72]
          face turn=[0:{(behind ? -7 : 7)}]
          earL turn=[0:8 2:8 2.1:18 2.24:8 3:8]
          coat show=[0:none]
          coatStanding show=[0:none]
          back show=[0:none]
          backStanding show=[0:none]
        {(behind
            ? $"  tail move=[0:{-body.Long - body.TailX},-2] scale=[0:-1,1] turn=[0:16 1.5:12 3:16]"
            : $"""
                tail move=[0:{body.Long + 8 - body.TailX},-2] turn=[0:-16 1.5:-12 3:-16]
                pawL show=[0:none]
                pawR show=[0:none]
                yanl show=[0:yanlClosed]
                yanr show=[0:yanrClosed]
              """)}
        """;

    public static string Front(PetBody body) => $"""
        {Idle}
          yanl show=[0:yanl 0.9:yanlClosed 1.02:yanl]
          yanr show=[0:yanr 0.9:yanrClosed 1.02:yanr]

        {Walk(body, behind: false)}

        animation ani_Stand_Show
        {Show}

        animation ani_Stand_Show001
        {Show}

        animation ani_Stand_Show002
        {Sitting}
          root move=[0:0,0 0.2:0,0 0.42:0,34 0.64:0,0 0.84:0,0 1.04:0,26 1.24:0,0 2:0,0] scale=[0:1,1 0.18:1.08,0.88 0.32:0.95,1.07 0.5:1,1 0.7:1.08,0.89 0.94:0.96,1.06 1.1:1,1 1.32:1.06,0.92 1.6:1,1 2:1,1]
          face turn=[0:0 0.45:-8 1.05:8 1.6:0 2:0]
          look move=[0:0,0 0.42:0,3 0.7:0,-3 1.04:0,3 1.35:0,-3 2:0,0]
          tail turn=[0:0 0.3:20 0.7:-14 1:22 1.4:-10 2:0]
          earL turn=[0:0 0.4:-12 0.68:14 1:-12 1.3:12 1.6:0 2:0]
          earR turn=[0:0 0.4:12 0.68:-14 1:12 1.3:-12 1.6:0 2:0]
          yanl show=[0:yanlHappy 1.7:yanl]
          yanr show=[0:yanrHappy 1.7:yanr]

        animation ani_Stand_Happy
        {Standing(body)}
          trunk turn=[0:1.5 0.25:-1.5 0.5:1.5 0.75:-1.5 1:1.5] move=[0:0,0 0.125:0,4 0.25:0,0 0.375:0,4 0.5:0,0 0.625:0,4 0.75:0,0 0.875:0,4 1:0,0]
          face turn=[0:7 0.5:-5 1:7]
          tail turn=[0:16 0.125:-12 0.25:16 0.375:-12 0.5:16 0.625:-12 0.75:16 0.875:-12 1:16]
          foreL move=[0:0,0 0.125:0,9 0.25:0,0 0.5:0,0 0.625:0,9 0.75:0,0 1:0,0]
          foreR move=[0:0,0 0.25:0,0 0.375:0,9 0.5:0,0 0.75:0,0 0.875:0,9 1:0,0]
          earL turn=[0:0 0.3:-10 0.55:12 0.8:0 1:0]
          earR turn=[0:0 0.3:10 0.55:-12 0.8:0 1:0]
          yanl show=[0:yanlHappy]
          yanr show=[0:yanrHappy]

        animation ani_Sit_Play
        {Sitting}
          trunk turn=[0:0 0.4:-1.5 1.6:-1.5 2:0]
          face turn=[0:0 0.35:-9 0.8:-4 1.2:-10 1.6:-5 2:0]
          look move=[0:0,0 0.4:4,-3 1.6:4,-3 2:0,0]
          pawR turn=[0:0 0.3:66 0.5:30 0.7:70 0.9:30 1.1:70 1.3:30 1.6:56 2:0]
          tail turn=[0:0 0.3:14 0.6:-6 0.9:14 1.2:-6 1.6:12 2:0]
          earR turn=[0:0 0.5:-8 0.7:0 2:0]

        animation ani_Stand_Eat
        {Sitting}
          trunk scale=[0:1,1 0.3:1.02,0.97 0.6:1,1]
          neck move=[0:-26,-62 0.3:-26,-70 0.6:-26,-62]
          face turn=[0:14 0.3:10 0.6:14]
          look move=[0:-6,-12]
          tail turn=[0:10 0.15:30 0.45:-6 0.6:10]
          yanl show=[0:yanlHappy]
          yanr show=[0:yanrHappy]

        animation ani_Drag
        {Sitting}
          root turn=[0:8 0.5:-8 1:8] move=[0:36,2 0.5:-36,2 1:36,2]
          face turn=[0:-6 0.56:6 1:-6]
          look move=[0:0,-3]
          pawL turn=[0:-16 0.25:8 0.5:-16 0.75:8 1:-16]
          pawR turn=[0:-8 0.25:16 0.5:-8 0.75:16 1:-8]
          tail turn=[0:-10 0.5:6 1:-10]
          earL turn=[0:14]
          earR turn=[0:-14]

        {Sleep(body)}
        """;

    public static string GetMotionsTextFromBehind(PetBody body)
    {
        // Tails begin behind the body, so that their round ends are hidden. Only the pompon of a rabbit is on its back, below wings and backpacks.
        var (sitting, other) = body.HasLongFeet ? ("move=[0:-62,0] over=[0:coat]", "over=[0:back]") : ("over=[0:foreR]", "over=[0:foreR]");
        return $"""
            {Idle}
              tail {sitting}

            {Walk(body, behind: true)}
              tail {other}

            {Sleep(body, behind: true)}
              tail {other}
            """;
    }
}
