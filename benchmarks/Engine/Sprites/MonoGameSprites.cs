/*
 * Draws the bouncing sprites in MonoGame's game loop and measures the frame rate. The loop calls
 * LoadContent once and then Draw repeatedly, until the counter has printed its result and Draw
 * asks the game to exit.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Casolet.Benchmarks.Engine.Sprites;

sealed class MonoGameSprites : Game
{
    readonly BouncingPositions places = new();
    readonly FrameRate rate = new();
    SpriteBatch? batch;
    Texture2D? texture;

    MonoGameSprites()
    {
        // The manager registers itself with the game, so no reference is kept.
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = BouncingPositions.Width,
            PreferredBackBufferHeight = BouncingPositions.Height,
            SynchronizeWithVerticalRetrace = false,
        };
        // Otherwise the loop would wait to keep a fixed rate.
        IsFixedTimeStep = false;
    }

    /// <summary>
    /// Hides Game.Run, which the cast below reaches.
    /// </summary>
    public static new void Run()
    {
        using var game = new MonoGameSprites();
        ((Game)game).Run();
    }

    protected override void LoadContent()
    {
        batch = new SpriteBatch(GraphicsDevice);
        texture = new Texture2D(GraphicsDevice, BouncingPositions.Side, BouncingPositions.Side);
        texture.SetData(BouncingPositions.Pixels);
    }

    protected override void Draw(GameTime time)
    {
        places.Move();
        GraphicsDevice.Clear(Color.Black);
        batch!.Begin();
        for (var i = 0; i < BouncingPositions.Count; i++)
            batch.Draw(texture, places[i], Color.White);
        batch.End();
        if (!rate.Count())
            Exit();
    }
}
