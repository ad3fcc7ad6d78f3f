namespace Client;

/// <summary>Takes the server's bag messages and hands them to the systems that own the items.</summary>
public class SYSBagSystem : Singleton<SYSBagSystem>
{
    public void Init()
    {
    }
}
