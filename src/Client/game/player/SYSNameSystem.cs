namespace Client;

/// <summary>Random names, and whether a name may be used.</summary>
public class SYSNameSystem : Singleton<SYSNameSystem>
{
    public string GetRandomName(int iCharType) => "";
    public string OnCheckName(string strName) => "";
}
