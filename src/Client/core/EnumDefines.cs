namespace Client;

/// <summary>Holds the engine layers that the client addresses by number.</summary>
public class EnumDefines
{
    public enum ELayer
    {
        Default = 0,
        TransparentFX = 1,
        Water = 4,
        NewUI = 8,
        CityTerrainPick = 9,
        UI_FullScreen_BlackFrame = 10,
        Name = 11,
        NPC = 12,
        SKY = 13,
        Refract = 14,
        RemotePlayer = 15,
        GuildBattleCity = 16,
        NewUI1 = 17,
        Hiden = 23,
        UI_3D = 24,
    }

    /// <summary>-1 for a name that no layer has.</summary>
    public static int LayerNumber(string name) =>
        Array.IndexOf(Enum.GetNames<ELayer>(), name) is var i && i >= 0 ? (int)Enum.GetValues<ELayer>()[i] : -1;
}
