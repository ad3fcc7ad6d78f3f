using System.Collections;

namespace Client;

/// <summary>Starts the client systems in their fixed order.</summary>
public class GameSystemInitializer : TVG.Game.SystemInitializer
{
    public override IEnumerator InitProcess()
    {
        Unfinished.Request();
        yield break;
    }
}
