using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// The area in which particles are emitted. From a circle or its edge, they fly outwards; from other shapes, in the system's direction.
/// </summary>
public enum ParticleShape { Point, Circle, CircleEdge, Box }

/// <summary>The rows of a sprite sheet that a particle's animation uses: all, the one in <see cref="ParticleSystem.Row"/>, or a random one.</summary>
public enum SpriteSheetRowChoice { All, One, Any }

/// <summary>
/// Emits, moves and draws many small sprites, such as petals, sparks or rain. The system is sorted like any other renderer. On a canvas, a UI
/// component draws the particles instead: see <see cref="DrawsItself"/>.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    // Longest simulation step, in seconds. With longer steps, fast particles would jump.
    const float MaxStepSeconds = 0.05f;

    Particle[] particles = [];
    int count;
    float time;
    float due;
    uint seed = (uint)EffectRandom.Shared.Next();
    bool isPlaying;
    Rect bounds;

    public Sprite? Sprite { get; set; }

    /// <summary>Number of columns and rows in the sprite sheet; (1, 1) for a single image. Frames are counted from the upper left.</summary>
    public Vector2Int Tiles { get; set; } = new(1, 1);

    /// <summary>The frame of the sprite sheet over a particle's life: 0 is the first, 1 the last.</summary>
    public ParticleValue Frame { get; set; }

    /// <summary>How many times the animation in <see cref="Frame"/> is played during a particle's life.</summary>
    public float FrameCycles { get; set; } = 1;

    public SpriteSheetRowChoice Rows { get; set; }
    public int Row { get; set; }

    /// <summary>How long particles are emitted, in seconds. With <see cref="Loops"/>, the length of one round.</summary>
    public float Duration { get; set; } = 1;
    public float Delay { get; set; }
    public bool Loops { get; set; }

    /// <summary>Seconds between two rounds of a looping system. A range gives each pause another length.</summary>
    public ParticleValue Pause { get; set; }

    /// <summary>Whether the system already has particles when it starts, as if it had been running for one full duration.</summary>
    public bool Prewarms { get; set; }

    public bool IgnoresTimeScale { get; set; }

    /// <summary>Particles emitted per second. Can change over the system's duration. (The other values change over a particle's life.)</summary>
    public ParticleValue Rate { get; set; } = 10;
    public ParticleBurst[] Bursts { get; set; } = [];
    public int MaxParticles { get; set; } = 500;

    public ParticleShape Shape { get; set; }

    /// <summary>Width and height of the area in which particles appear.</summary>
    public Vector2 Extent { get; set; } = Vector2.One;

    /// <summary>The direction in which particles fly, in degrees counter-clockwise from the right.</summary>
    public float Direction { get; set; } = 90;
    /// <summary>Particles fly in random directions within this angle, in degrees. <see cref="Direction"/> is in its middle.</summary>
    public float Spread { get; set; }

    /// <summary>Whether particles keep their position in the world when the object moves.</summary>
    public bool UsesWorldSpace { get; set; }

    public ParticleValue Life { get; set; } = 1;

    /// <summary>Initial speed, in units per second.</summary>
    public ParticleValue Speed { get; set; } = 1;

    /// <summary>Velocity that is added to a particle's own movement, in units per second.</summary>
    public ParticleValue DriftX { get; set; }
    public ParticleValue DriftY { get; set; }

    /// <summary>Downward acceleration, in units per second squared.</summary>
    public ParticleValue Gravity { get; set; }

    /// <summary>Air resistance: the deceleration as a multiple of the current speed; 0 for none.</summary>
    public float Drag { get; set; }

    /// <summary>Length of the sprite's longer side over a particle's life, in units.</summary>
    public ParticleValue Size { get; set; } = 1;

    /// <summary>The color of each particle over its life.</summary>
    public ParticleColor Colors { get; set; } = Engine.Color.White;

    /// <summary>Tint of all particles. It is multiplied with <see cref="Colors"/>.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Initial rotation, in degrees.</summary>
    public ParticleValue Turn { get; set; }
    /// <summary>Rotation speed over a particle's life, in degrees per second.</summary>
    public ParticleValue Spin { get; set; }

    /// <summary>Rotation speed around the sprite's horizontal axis, in degrees per second. Makes petals tumble in the air, for example.</summary>
    public ParticleValue Tumble { get; set; }

    /// <summary>
    /// If set, sprites point in the flight direction, and the distance that they fly in this many seconds is added to their length. If null,
    /// sprites keep their length and rotation.
    /// </summary>
    public float? Trail { get; set; }

    /// <summary>Whether the particles are blended additively, like light.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Whether the system draws its particles. False if another component draws them.</summary>
    public bool DrawsItself { get; set; } = true;

    /// <summary>Whether the system updates automatically in every frame. False if another component calls <see cref="Advance"/>.</summary>
    public bool UpdatesAutomatically { get; set; } = true;

    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    /// <summary>Whether the system still emits particles, or will after its delay.</summary>
    public bool IsEmitting => isPlaying && (Loops || time < Delay + Duration);

    /// <summary>
    /// Whether all systems on this object and its descendants have stopped emitting and have no particles left. Looping systems only end after
    /// <see cref="Stop"/>.
    /// </summary>
    public bool HasEnded => HaveAllEnded(Object);

    internal override string Tag => base.Tag is { Length: > 0 } own ? own : Shader.Transparent;

    public override Rect WorldBounds => DrawsItself ? ParticleBounds : default;

    /// <summary>The area that contains all particles, in world coordinates.</summary>
    public Rect ParticleBounds => UsesWorldSpace ? bounds : Around(Object.WorldMatrix, bounds);

    // If another component draws the particles, they may be visible where this system's own object isn't.
    protected internal override bool IsVisibleOnScreen => !DrawsItself || base.IsVisibleOnScreen;

    public static bool HaveAllEnded(StageObject thing)
    {
        // Don't use foreach. This method is called in every frame, and enumerating the interface would allocate an enumerator.
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is ParticleSystem { IsActiveAndEnabled: true } system && (system.count > 0 || system.IsEmitting))
                return false;
        for (var i = 0; i < thing.Children.Count; i++)
            if (!HaveAllEnded(thing.Children[i]))
                return false;
        return true;
    }

    /// <summary>Starts emitting from the beginning, unless the system is already emitting. Existing particles stay.</summary>
    public void Play()
    {
        if (IsEmitting)
            return;
        isPlaying = true;
        (time, due) = (Prewarms ? Delay : 0, 0);
        if (!Prewarms)
            return;
        for (var warm = 0f; warm < Duration; warm += MaxStepSeconds)
            Step(MaxStepSeconds);
        time = Delay;
    }

    /// <summary>Stops emitting. Existing particles stay until the end of their life.</summary>
    public void Stop() => isPlaying = false;

    public void Clear()
    {
        count = 0;
        Scene.Changed();
    }

    /// <summary>Advances the simulation by a number of seconds, in addition to the automatic updates.</summary>
    public void Advance(float seconds)
    {
        if (count == 0 && !IsEmitting)
            return;
        var hadParticles = count > 0;
        for (; seconds > MaxStepSeconds; seconds -= MaxStepSeconds)
            Step(MaxStepSeconds);
        Step(seconds);
        bounds = CalculateBounds();
        if ((hadParticles || count > 0) && (Camera.IsInView(this) || !DrawsItself))
            Scene.Changed();
    }

    /// <summary>Removes all particles and restarts the system.</summary>
    /// <param name="with">The random seed. The same seed always produces the same particles.</param>
    public void Begin(uint with)
    {
        seed = with;
        Clear();
        Stop();
        Play();
    }

    public float GetSize(in Particle particle) => Size.At(particle.NormalizedAge, particle.RandomFor(Particle.Trait.Size)) * particle.Scale;

    public Color GetColor(in Particle particle) => Colors.At(particle.NormalizedAge, particle.RandomFor(Particle.Trait.Color)) * Color;

    private protected override void OnEnabledCore()
    {
        base.OnEnabledCore();
        Play();
    }

    private protected override void OnDisabledCore()
    {
        base.OnDisabledCore();
        Stop();
        count = 0;
    }

    protected internal override void Update()
    {
        if (UpdatesAutomatically)
            Advance(IgnoresTimeScale ? Clock.UnscaledDelta : Clock.Delta);
    }

    protected internal override void Draw(DrawList list)
    {
        if (DrawsItself)
            Draw(list, Sprite, Color.White);
    }

    /// <param name="length">Factor for the length of the sprites, without their trail. Only used if <see cref="Trail"/> is set.</param>
    public void Draw(DrawList list, Sprite? sprite, Color tint, float length = 1)
    {
        if (sprite != null && (!sprite.Exists() || !sprite.Texture.Exists()))
            return;
        var area = (sprite?.TextureArea.Size ?? Vector2.One) / new Vector2(Tiles.X, Tiles.Y);
        var shape = area / Math.Max(area.X, area.Y);
        var local = new Rect(-shape.X / 2, -shape.Y / 2, shape.X, shape.Y);
        var place = ParticleToWorld;
        var paint = IsAdditive ? ShadingMode.Additive : ShadingMode.Picture;
        foreach (ref readonly var particle in Particles)
        {
            var (low, high) = sprite == null ? default : GetFrameUv(particle, sprite.UvMin, sprite.UvMax);
            list.AddQuad(sprite?.Texture, GetMatrix(particle, length) * place, local, low, high, (Color32)(GetColor(particle) * tint), paint);
        }
    }

    /// <summary>The matrix that transforms the coordinates of particles to world coordinates.</summary>
    public Matrix3x2 ParticleToWorld => UsesWorldSpace ? Matrix3x2.Identity : Object.WorldMatrix;

    /// <summary>Returns the matrix that gives a unit square the position, rotation and size of a particle.</summary>
    public Matrix3x2 GetMatrix(in Particle particle, float length = 1)
    {
        var size = GetSize(particle);
        var (width, height, turn) = (size, size, particle.Turn.Z);
        if (particle.Turn.X != 0)
            height *= MathF.Cos(particle.Turn.X * (MathF.PI / 180));
        if (Trail is { } trail)
        {
            var way = GetVelocity(particle);
            height = height * length + way.Length() * trail;
            turn = way == Vector2.Zero ? 0 : MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - 90;
        }
        var (sin, cos) = MathF.SinCos(turn * (MathF.PI / 180));
        return new Matrix3x2(width * cos, width * sin, -height * sin, height * cos, particle.Position.X, particle.Position.Y);
    }

    /// <summary>Returns the index of a particle's current frame in the sprite sheet, counted row by row from the upper left.</summary>
    public int GetFrameIndex(in Particle particle)
    {
        var tiles = Rows == SpriteSheetRowChoice.All ? Tiles.X * Tiles.Y : Tiles.X;
        if (tiles * Tiles.Y <= 1)
            return 0;
        var time = particle.NormalizedAge * FrameCycles % 1;
        var frame = Math.Clamp((int)(Frame.At(time, particle.RandomFor(Particle.Trait.Frame)) * tiles), 0, tiles - 1);
        return Rows switch
        {
            SpriteSheetRowChoice.One => frame + Row * Tiles.X,
            SpriteSheetRowChoice.Any => frame + Math.Min((int)(particle.RandomFor(Particle.Trait.Row) * Tiles.Y), Tiles.Y - 1) * Tiles.X,
            _ => frame,
        };
    }

    // Returns the texture coordinates of a particle's frame. Frames are counted from the top, but v increases upwards.
    (Vector2 Low, Vector2 High) GetFrameUv(in Particle particle, Vector2 low, Vector2 high)
    {
        if (Tiles.X * Tiles.Y <= 1)
            return (low, high);
        var frame = GetFrameIndex(particle);
        var tile = (high - low) / new Vector2(Tiles.X, Tiles.Y);
        var corner = low + tile * new Vector2(frame % Tiles.X, Tiles.Y - 1 - frame / Tiles.X);
        return (corner, corner + tile);
    }

    void Step(float seconds)
    {
        var left = 0;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            Move(ref particle, seconds);
            if (particle.Age < particle.Life)
                particles[left++] = particle;
        }
        count = left;
        if (IsEmitting)
            Emit(seconds);
    }

    void Move(ref Particle particle, float seconds)
    {
        var share = particle.NormalizedAge;
        particle.Velocity.Y -= Gravity.At(share, particle.RandomFor(Particle.Trait.Gravity)) * particle.Scale * seconds;
        particle.Velocity /= 1 + Drag * seconds;
        particle.Position += GetVelocity(particle) * seconds;
        particle.Turn.Z += Spin.At(share, particle.RandomFor(Particle.Trait.Spin)) * seconds;
        particle.Turn.X += Tumble.At(share, particle.RandomFor(Particle.Trait.Tumble)) * seconds;
        particle.Age += seconds;
    }

    /// <summary>Returns the current velocity of a particle, including its drift, in units per second.</summary>
    Vector2 GetVelocity(in Particle particle)
    {
        var share = particle.NormalizedAge;
        var drift = new Vector2(
            DriftX.At(share, particle.RandomFor(Particle.Trait.DriftX)), DriftY.At(share, particle.RandomFor(Particle.Trait.DriftY)));
        return particle.Velocity + drift * particle.Scale;
    }

    void Emit(float seconds)
    {
        var rest = time + seconds - Delay - Duration;
        if (Loops && rest >= 0)
        {
            EmitWithinLoop(seconds - rest);
            time = Delay - Pause.At(0, seed / (float)uint.MaxValue);
            seconds = rest;
        }
        EmitWithinLoop(seconds);
    }

    void EmitWithinLoop(float seconds)
    {
        var from = time - Delay;
        time += seconds;
        var to = Math.Min(time - Delay, Duration);
        if (to <= 0)
            return;
        due += Rate.At(Math.Max(from, 0) / Duration, 0.5f) * (to - Math.Max(from, 0));
        // Distribute the new particles over the time of this step, so that a fast stream of particles has no gaps.
        var coming = (int)due;
        due -= coming;
        for (var i = 0; i < coming; i++)
            Add(seconds * i / coming);
        foreach (var burst in Bursts)
            for (var i = 0; i < burst.Times; i++)
                if (burst.At + burst.Every * i is var at && at >= from && at < to)
                    for (var left = (int)MathF.Round(burst.Count.At(0, NextRandom())); left > 0; left--)
                        Add(0);
    }

    void Add(float age)
    {
        if (count >= MaxParticles)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Min(MaxParticles, Math.Max(16, count * 2)));
        var particle = new Particle { Seed = NextSeed(), Scale = 1 };
        particle.Life = Math.Max(Life.At(0, particle.RandomFor(Particle.Trait.Life)), 0.001f);
        particle.Turn.Z = Turn.At(0, particle.RandomFor(Particle.Trait.Turn));
        var (from, angle) = Begin(particle);
        var (sin, cos) = MathF.SinCos(angle);
        var speed = Speed.At(0, particle.RandomFor(Particle.Trait.Speed));
        particle.Position = from;
        particle.Velocity = new Vector2(cos, sin) * speed;
        if (UsesWorldSpace)
        {
            particle.Position = Vector2.Transform(from, Object.WorldMatrix);
            particle.Velocity = Vector2.TransformNormal(particle.Velocity, Object.WorldMatrix);
            particle.Turn.Z += Object.Turn;
            particle.Scale = Object.WorldScale.Y;
        }
        Move(ref particle, age);
        particles[count++] = particle;
    }

    (Vector2 From, float Angle) Begin(in Particle particle)
    {
        var x = particle.RandomFor(Particle.Trait.X);
        var y = particle.RandomFor(Particle.Trait.Y);
        var angle = (Direction + (particle.RandomFor(Particle.Trait.Direction) - 0.5f) * Spread) * (MathF.PI / 180);
        switch (Shape)
        {
            case ParticleShape.Box:
                return (new Vector2(x - 0.5f, y - 0.5f) * Extent, angle);
            case ParticleShape.Circle or ParticleShape.CircleEdge:
                angle = x * MathF.Tau;
                var (sin, cos) = MathF.SinCos(angle);
                var far = Shape == ParticleShape.CircleEdge ? 1 : MathF.Sqrt(y);
                return (new Vector2(cos, sin) * Extent * (far / 2), angle);
            default:
                return (Vector2.Zero, angle);
        }
    }

    Rect CalculateBounds()
    {
        if (count == 0)
            return default;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var particle in Particles)
        {
            var reach = new Vector2(GetSize(particle) * 0.71f + (Trail is { } trail ? GetVelocity(particle).Length() * trail / 2 : 0));
            min = Vector2.Min(min, particle.Position - reach);
            max = Vector2.Max(max, particle.Position + reach);
        }
        return Rect.FromCorners(min, max);
    }

    uint NextSeed()
    {
        seed ^= seed << 13;
        seed ^= seed >> 17;
        seed ^= seed << 5;
        return seed == 0 ? seed = 1 : seed;
    }

    float NextRandom() => NextSeed() / (float)uint.MaxValue;
}
