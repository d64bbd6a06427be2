using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Casolet.Benchmarks.Engine.Sprites;

sealed class MonoGameSprites : Game
{
    readonly MovingPlaces places = new();
    readonly FrameRate rate = new();
    SpriteBatch? batch;
    Texture2D? texture;

    MonoGameSprites()
    {
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = MovingPlaces.Width,
            PreferredBackBufferHeight = MovingPlaces.Height,
            SynchronizeWithVerticalRetrace = false,
        };
        IsFixedTimeStep = false;
    }

    public static new void Run()
    {
        using var game = new MonoGameSprites();
        ((Game)game).Run();
    }

    protected override void LoadContent()
    {
        batch = new SpriteBatch(GraphicsDevice);
        texture = new Texture2D(GraphicsDevice, MovingPlaces.Side, MovingPlaces.Side);
        texture.SetData(MovingPlaces.Pixels);
    }

    protected override void Draw(GameTime time)
    {
        places.Move();
        GraphicsDevice.Clear(Color.Black);
        batch!.Begin();
        for (var i = 0; i < MovingPlaces.Count; i++)
            batch.Draw(texture, places[i], Color.White);
        batch.End();
        if (!rate.Count())
            Exit();
    }
}
