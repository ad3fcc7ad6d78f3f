using System.Collections;

namespace TVG.Game;

/// <summary>Starts the client systems as the last step of the boot.</summary>
public abstract class SystemInitializer
{
    public virtual IEnumerator InitSystem()
    {
        yield return InitProcess();
        WrappedDataSDK.InitSystem(true, 0, null);
        yield return null;
    }

    public abstract IEnumerator InitProcess();
}
