namespace Client;

/// <summary>A row of the world cup's list of players.</summary>
public class WorldCupMember
{
    public string name = "";

    /// <summary>The place in the qualifier.</summary>
    public int rank;

    public string state = "";
}
