namespace Shared;

/// <summary>What a player asks about the robbers of the season.</summary>
public enum EBanditOperation
{
    Ask = 0,

    /// <summary>He has read who they are.</summary>
    Noticed = 1,
}
