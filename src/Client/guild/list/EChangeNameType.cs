namespace Client;

/// <summary>What the panel for names renames.</summary>
public enum EChangeNameType
{
    ECNT_PlayerName = 1,
    ECNT_GuildName = 2,
}
