namespace Client;

/// <summary>
/// Base of a feature's system that needs no place in the fixed order of the boot. Nothing lists it: the boot
/// finds it and starts it after the others, it is updated in every frame, and a new boot makes it afresh.
/// </summary>
public abstract class GameSystem<T> : Singleton<T>, IGameSystem where T : GameSystem<T>, new()
{
    /// <summary>Says what the system listens to.</summary>
    public abstract void Init();

    public virtual void Update()
    {
    }

    void IGameSystem.End() => Release();
}
