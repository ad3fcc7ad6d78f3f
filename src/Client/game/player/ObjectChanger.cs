using Engine;

namespace Client;

/// <summary>Changes objects of a scene on certain days.</summary>
public class ObjectChanger : Component
{
    public void OnSceneLoaded(ELevel nLevel) => Unfinished.Request();
}
