namespace Casolet.Services;

static class Pages
{
    public const string PrivacyPath = "/privacy";

    public const string Privacy = """
        <!doctype html>
        <html lang="en">
        <meta charset="utf-8">
        <title>Casolet: privacy</title>
        <style>body { font: 18px/1.6 sans-serif; max-width: 36em; margin: 3em auto; padding: 0 1em; color: #4A2C2A; background: #FFF9F0 }</style>
        <h1>Your home is yours</h1>
        <p>Casolet keeps your rooms, outfits and settings on this computer. The game talks to a small server that runs beside it, also on this computer, and to no other one unless you name it in the settings.</p>
        <p>Nothing about you is sold, shared or sent away.</p>
        </html>
        """;
}
