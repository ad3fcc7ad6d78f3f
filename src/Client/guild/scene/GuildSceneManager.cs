using Engine;

namespace Client;

/// <summary>Opens the screen of the guild's building that is tapped.</summary>
public class GuildSceneManager : Component
{
    protected override void OnFirstFrame() => Unfinished.Request();
}
