namespace Client;

/// <summary>Whether the player may put off an announced update.</summary>
public enum HotUpdataType
{
    HUT_OPTIONAL = 0,
    HUT_NECESSARY = 1,
}
