namespace Client;

/// <summary>The tech of the soldier types.</summary>
public static class TechSystem
{
    public static void Init()
    {
    }

    public static void UpdateOssLog()
    {
    }
}
