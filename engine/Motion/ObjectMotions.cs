/*
 * Builds motions that animate one property of a stage object. Each method hands Tween a getter and
 * a setter for that property instead of its current value, so the start can be read when
 * Motion.Begin runs, after any delay. Of then stores the object as the motion's target, which lets
 * Motions.KillAllOf find it and lets Motions.Step end an endless motion once the object is
 * destroyed. A finite motion isn't stopped by that check.
 */
using System.Numerics;

namespace Casolet.Engine;

/// <summary>Methods that animate stage objects, for example <c>bubble.MoveTo(there, 0.3)</c>.</summary>
public static class ObjectMotions
{
    extension(StageObject thing)
    {
        public Motion MoveTo(Vector3 position, double duration) =>
            Tween.To(() => thing.Position, value => thing.Position = value, position, duration).Of(thing);

        public Motion MoveLocalTo(Vector3 position, double duration) =>
            Tween.To(() => thing.LocalPosition, value => thing.LocalPosition = value, position, duration).Of(thing);

        // The setter reads the position again on each write and replaces only Y, so X and Z can be
        // changed by other code while this runs.
        public Motion MoveLocalYTo(float y, double duration) =>
            Tween.To(() => thing.LocalPosition.Y, value => thing.LocalPosition = thing.LocalPosition with { Y = value }, y, duration).Of(thing);

        public Motion MoveAnchoredTo(Vector2 position, double duration) =>
            Tween.To(() => thing.AnchoredPosition, value => thing.AnchoredPosition = value, position, duration).Of(thing);

        // Sets all three axes, including Z: 1.2 becomes (1.2, 1.2, 1.2).
        public Motion ScaleTo(float scale, double duration) => thing.ScaleTo(new Vector3(scale), duration);

        public Motion ScaleTo(Vector3 scale, double duration) =>
            Tween.To(() => thing.LocalScale, value => thing.LocalScale = value, scale, duration).Of(thing);

        // Keeps the current Y and Z on each write, so it can run together with ScaleYTo.
        public Motion ScaleXTo(float x, double duration) =>
            Tween.To(() => thing.LocalScale.X, value => thing.LocalScale = thing.LocalScale with { X = value }, x, duration).Of(thing);

        public Motion ScaleYTo(float y, double duration) =>
            Tween.To(() => thing.LocalScale.Y, value => thing.LocalScale = thing.LocalScale with { Y = value }, y, duration).Of(thing);

        /// <summary>Rotates around the z axis to an angle, in the shorter direction.</summary>
        public Motion RotateTo(float degrees, double duration) =>
            Tween.To(() => thing.LocalEuler.Z, value => thing.LocalEuler = thing.LocalEuler with { Z = value }, degrees, duration,
                static (a, b, t) => a + MathF.IEEERemainder(b - a, 360) * t).Of(thing);

        /// <summary>Rotates by an angle around each axis, relative to the current rotation. More than 360 degrees make several turns.</summary>
        public Motion RotateBy(Vector3 degrees, double duration) =>
            Tween.By(() => thing.LocalEuler, value => thing.LocalEuler = value, degrees, duration).Of(thing);

        // Writes the whole scale, so it competes with ScaleTo, ScaleXTo or ScaleYTo on the same
        // object: the motion updated last in a frame wins.
        public Motion PunchScale(Vector3 strength, double duration, int vibrato = 10, float elasticity = 1) =>
            Tween.Punch(() => thing.LocalScale, value => thing.LocalScale = value, strength, duration, vibrato, elasticity).Of(thing);

        // Writes all three angles, so it also overwrites the Z angle of a simultaneous RotateTo.
        public Motion PunchRotation(Vector3 degrees, double duration, int vibrato = 10, float elasticity = 1) =>
            Tween.Punch(() => thing.LocalEuler, value => thing.LocalEuler = value, degrees, duration, vibrato, elasticity).Of(thing);
    }
}
