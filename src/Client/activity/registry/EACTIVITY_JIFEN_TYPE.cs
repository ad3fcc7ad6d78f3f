namespace Client;

/// <summary>
/// The actions that earn activity points. The tables number them;
/// the game itself knows only those it words differently.
/// </summary>
public enum EACTIVITY_JIFEN_TYPE
{
    EACTIVITY_PERFECT_PASS_JINGYING_CHAPTHER = 38,
}
