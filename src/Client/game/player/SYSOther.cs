namespace Client;

/// <summary>Character creation and other small requests of the start.</summary>
public class SYSOther : Singleton<SYSOther>
{
    public void Init()
    {
    }

    public void Update()
    {
    }
}
