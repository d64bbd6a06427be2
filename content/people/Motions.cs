namespace Casolet.Content.People;

/// <summary>How figures move. Turns are in degrees against the clock, from the resting figure.</summary>
static class Motions
{
    public const string Person = """
        animation ani_Stand_Idle
          hips move=[0:0,0 1.5:0,-4 3:0,0]
          chest turn=[0:-1 1.5:1 3:-1]
          head turn=[0:2 1.6:-2 3:2]
          armL turn=[0:-8 1.5:-11 3:-8]
          armR turn=[0:8 1.5:11 3:8]
          skirt turn=[0:0 1.4:1 3:0]
          faceHead show=[0:faceHead 2.1:faceHeadAsleep 2.23:faceHead]

        animation ani_Stand_Walk
          hips move=[0:0,0 0.15:0,9 0.3:0,0 0.45:0,9 0.6:0,0] turn=[0:-2 0.3:2 0.6:-2]
          chest turn=[0:3 0.3:-3 0.6:3]
          head turn=[0:-2 0.3:2 0.6:-2]
          armL turn=[0:20 0.3:-34 0.6:20]
          armR turn=[0:34 0.3:-20 0.6:34]
          legL turn=[0:-17 0.3:17 0.6:-17]
          shinL turn=[0:0 0.15:12 0.3:-4 0.45:-26 0.6:0]
          legR turn=[0:17 0.3:-17 0.6:17]
          shinR turn=[0:-4 0.15:-26 0.3:0 0.45:12 0.6:-4]
          skirt turn=[0:2 0.3:-2 0.6:2]

        animation ani_Fashion001
          hips turn=[0:0 0.4:-2 2.5:-2 2.967:0] move=[0:0,0 0.2:0,-9 0.5:0,0 2.967:0,0]
          chest turn=[0:0 0.4:4 2.5:4 2.967:0]
          head turn=[0:0 0.5:6 1.3:2 2.1:6 2.967:0]
          armL turn=[0:-8 0.4:-104 2.5:-104 2.967:-8]
          forearmL turn=[0:0 0.4:-40 0.75:-72 1.1:-40 1.45:-72 1.8:-40 2.15:-72 2.5:-50 2.967:0]
          armR turn=[0:8 0.4:54 2.5:54 2.967:8]
          forearmR turn=[0:0 0.4:-106 2.5:-106 2.967:0]
          handR turn=[0:0 0.4:44 2.5:44 2.967:0]
          armArmL over=[0.15:browsHead 2.75:none]
          forearmForearmL over=[0.15:armArmL 2.75:none]
          handHandL over=[0.15:forearmForearmL 2.75:none]
          sleeveArmL over=[0.15:handHandL 2.75:none]
        """;

    public const string Cat = """
        animation ani_Stand_Idle
          trunk scale=[0:1,1 1.2:1.01,0.985 2.4:1,1]
          face turn=[0:-3 1.2:3 2.4:-3]
          tail turn=[0:-4 0.6:6 1.2:-4 1.8:8 2.4:-4]
          earL turn=[0:0 1.7:0 1.78:16 1.9:0 2.4:0]
          faceFace show=[0:faceFace 0.7:faceFaceAsleep 0.84:faceFace]

        animation ani_Stand_Show001
          trunk scale=[0:1,1 0.2:1.05,0.93 0.45:0.97,1.06 0.8:1,1 4.167:1,1]
          face turn=[0:0 0.5:10 1.3:-10 2.1:10 2.9:-10 3.6:0 4.167:0]
          tail turn=[0:0 0.4:26 0.8:-12 1.2:26 1.6:-12 2:26 2.4:-12 3:14 4.167:0]
          pawR turn=[0:0 0.5:52 0.8:30 1.1:52 1.4:30 1.7:52 2.1:0 4.167:0]
          earL turn=[0:0 0.5:-12 3.4:0 4.167:0]
          earR turn=[0:0 0.5:12 3.4:0 4.167:0]
        """;
}
