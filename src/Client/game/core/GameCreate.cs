using Engine;

namespace Client;

/// <summary>Makes sure that the game object exists in a scene that is started directly.</summary>
public class GameCreate : Component
{
    internal static void MakeGame(SceneObject? owner)
    {
        if (Game.Instance() == null)
        {
            (owner ?? new SceneObject("Game")).Add<Game>();
        }
    }

    protected override void OnFirstFrame() => MakeGame(Owner);
}
