namespace Client;

/// <summary>The models among which a new player chooses.</summary>
public static class PlayerAvatarDef
{
    public static int ms_MaxPlayerCont = 6;
    public static string[] ms_strAvatars =
        [.. Enumerable.Range(0, ms_MaxPlayerCont).Select(index => $"player/player{index}Prefab")];
}
