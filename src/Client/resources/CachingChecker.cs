namespace TVG;

/// <summary>Tells how much of the device's storage the game uses.</summary>
public static class CachingChecker
{
    public static void printLocalStorageUsage() => Unfinished.Request();
}
