namespace Client;

/// <summary>The bar on which broadcasts run, and what it is to show.</summary>
public static class UIBroadcastBackstage
{
    public static class BroadcastDataSingleton
    {
        public static bool GetActive() => false;
        public static int GetActiveDirtyflag() => 0;
        public static void OnChangeBroadcastType(SYSBroadcastSystem.EBroadcastSceneType eType) => Unfinished.Request();
    }
}
