namespace Client;

/// <summary>What the lobby of the kungfu mode shows of the player.</summary>
public sealed class KungfuMySelfData
{
    public int nPlayerID;
    public int nAvatarID;

    /// <summary>How many play the mode now.</summary>
    public int nOnline;

    /// <summary>A row of CSVKungfuTheme.</summary>
    public int nTheme;
}
