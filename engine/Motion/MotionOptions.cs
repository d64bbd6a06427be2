namespace Casolet.Engine;

/// <summary>Options of a motion. Calls can be chained: <c>lamp.ScaleTo(1.2f, 0.3).With(Ease.OutBack).After(0.1)</c>.</summary>
public static class MotionOptions
{
    extension<T>(T motion) where T : Motion
    {
        /// <summary>Sets an id for <see cref="Motions.Kill"/>. Several motions may share an id; they are killed together.</summary>
        public T Named(string id) { motion.Id = id; return motion; }

        public T With(Ease ease, float overshoot = Easing.DefaultOvershoot, float period = 0)
        {
            motion.Ease = ease;
            motion.Overshoot = overshoot;
            motion.Period = period;
            return motion;
        }

        public T With(Curve? curve) { motion.Curve = curve; return motion; }

        public T After(double delay) { motion.Delay = delay; return motion; }

        /// <param name="rounds">The number of rounds, or <see cref="Motion.Endless"/>.</param>
        public T Loops(int rounds, Looping looping = Looping.Restart)
        {
            motion.LoopCount = rounds;
            motion.Looping = looping;
            return motion;
        }

        /// <summary>Uses real time instead of game time, so that the motion also runs while the game is paused.</summary>
        public T InRealTime() { motion.UsesRealTime = true; return motion; }

        /// <summary>
        /// Sets the object that the motion belongs to, for <see cref="Motions.KillAllOf"/>. Endless motions are killed when the object is destroyed.
        /// </summary>
        public T Of(Destroyable target) { motion.Target = target; return motion; }

        public T OnComplete(Action call) { motion.Completed += call; return motion; }

        public T OnKill(Action call) { motion.Killed += call; return motion; }
    }
}
