using System.Numerics;

namespace Casolet.Engine.Tests.Particles;

public sealed class ParticleTests : IDisposable
{
    readonly StageObject root = new("effect");

    public void Dispose() => root.DestroyNow();

    ParticleSystem Add(string fields, StageObject? to = null)
    {
        var made = Blueprint.Parse("effect.blueprint", $"Effect\n  + ParticleSystem {fields}").Instantiate(to ?? root).Get<ParticleSystem>()!;
        made.Begin(1);
        return made;
    }

    static void Run(double seconds)
    {
        for (var frame = 0; frame < Math.Round(seconds * 50); frame++)
            Stage.Step(0.02);
    }

    [Theory]
    [InlineData("rate=100 life=10 duration=1", 100)]
    [InlineData("rate=100 life=10 duration=1 delay=0.5", 100)]
    [InlineData("rate=100 life=0.5 loops", 50)]
    [InlineData("rate=0 bursts=[{at=0 count=7} {at=0.3 count=3 times=2 every=0.2}] life=10", 13)]
    [InlineData("rate=0 bursts=[{count=5}] life=10 loops duration=0.3", 35)]
    [InlineData("rate=0 bursts=[{count=5}] life=10 loops duration=0.3 pause=0.6", 15)]
    [InlineData("rate=100 life=10 maxParticles=20", 20)]
    [InlineData("rate=10 life=1 loops duration=5 prewarms", 10)]
    [InlineData("rate=10 life=10 loops duration=5 delay=4 prewarms", 70)]
    public void Number_of_particles_matches_rate_bursts_life_and_limit(string fields, int expected)
    {
        var system = Add(fields);
        Run(2);
        Assert.InRange(system.Particles.Length, expected - 1, expected + 1);
    }

    [Fact]
    public void Particle_system_has_ended_only_when_its_child_systems_have_ended_too()
    {
        var above = Add("rate=100 life=0.2 duration=0.2");
        var below = Add("rate=10 life=0.3 duration=1", above.Object);
        Run(0.6);
        Assert.False(above.HasEnded);
        Assert.True(above.Particles.Length == 0 && below.Particles.Length > 0);
        Run(1);
        Assert.True(above.HasEnded);

        above.Play();
        Assert.False(above.HasEnded);
        above.Object.SetActive(false);
        Assert.True(above.HasEnded && above.Particles.Length == 0);

        below.Object.SetActive(true);
        above.Loops = true;
        above.Object.SetActive(true);
        Run(5);
        Assert.False(above.HasEnded);
    }

    [Fact]
    public void Particles_that_stay_behind_do_not_move_with_their_object()
    {
        var (with, behind) = (Add("rate=0 bursts=[{count=1}] speed=0 life=5"), Add("rate=0 bursts=[{count=1}] speed=0 life=5 usesWorldSpace"));
        Run(0.1);
        root.LocalPosition = new Vector3(30, 0, 0);
        Run(0.1);
        Assert.Equal(30, with.WorldBounds.Center.X, 0.01f);
        Assert.Equal(0, behind.WorldBounds.Center.X, 0.01f);
    }

    [Fact]
    public void Particle_trail_points_in_the_direction_of_movement()
    {
        var system = Add("rate=0 bursts=[{count=1}] life=5 speed=0 driftX=2 turn=30 trail=0.5");
        Run(0.1);
        var pose = system.GetMatrix(system.Particles[0]);
        Assert.Equal(new Vector2(2, 0), new Vector2(pose.M21, pose.M22), static (a, b) => Vector2.Distance(a, b) < 0.01f);
    }

    [Theory]
    [InlineData("2", 0.7f, 0.5f, 2)]
    [InlineData("1..3", 0.7f, 0.25f, 1.5f)]
    [InlineData("0:0,0.5:1..3,1:0", 0.25f, 1, 1.5f)]
    [InlineData("0.5:4,0.75:8", 0.1f, 0, 4)]
    public void Particle_value_depends_on_the_particle_and_its_age(string text, float time, float way, float expected) =>
        Assert.Equal(expected, ParticleValue.Parse(text).At(time, way), 0.0001f);

    [Theory]
    [InlineData("")]
    [InlineData("1,2")]
    [InlineData("0:1,0:2")]
    [InlineData("1..")]
    public void Invalid_particle_value_is_rejected(string text) => Assert.False(ParticleValue.TryParse(text, out _));
}
