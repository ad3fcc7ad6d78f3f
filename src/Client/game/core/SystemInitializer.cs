using System.Collections;

namespace TVG.Game;

/// <summary>Starts the client systems as the last step of the boot.</summary>
public abstract class SystemInitializer
{
    public virtual IEnumerator InitSystem() => InitProcess();
    public abstract IEnumerator InitProcess();
}
