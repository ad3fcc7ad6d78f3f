namespace Client;

/// <summary>Adventures on the way.</summary>
public class SYSAdventureSystem : Singleton<SYSAdventureSystem>
{
    public void Update()
    {
    }
}
