namespace Client;

/// <summary>The platform's SDK on Android.</summary>
public static class AndroidSdkInterface
{
    public static void TestAARSDK() => Unfinished.Request();
}
