namespace Client;

/// <summary>The part of the screen that a cut-out leaves free.</summary>
public static class UISafeAreaControl
{
    public static bool SafeArea_On { get; set; }
    public static int NCutOutHeight { get; set; }

    public static void CheckSafeArea() => Unfinished.Request();
}
