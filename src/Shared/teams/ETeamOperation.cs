namespace Shared;

/// <summary>What the team messages are about. The first number that comes with each is the <see cref="ETeamType"/>.</summary>
public enum ETeamOperation
{
    /// <summary>The teams that fight for a level, which follows.</summary>
    List = 0,

    /// <summary>Founds a team for a level, with the power that it asks of others.</summary>
    Found = 1,

    Leave = 2,

    /// <summary>A team's id follows.</summary>
    Join = 3,

    /// <summary>Server, player and seat follow; the answer goes to the one who is invited.</summary>
    Invite = 4,

    /// <summary>To an invitation: the team's id, and 1 to accept.</summary>
    Answer = 5,

    /// <summary>Sends away whoever sits on a seat.</summary>
    SendAway = 6,

    /// <summary>Takes the whole team to its formations.</summary>
    Start = 7,

    Ready = 8,

    /// <summary>The player's own team; also sent whenever it changes.</summary>
    Own = 9,

    /// <summary>1 hides the team from the list.</summary>
    Hide = 10,

    /// <summary>Who could be invited besides friends.</summary>
    Helpers = 11,

    /// <summary>Follows every request, also a refused one, and ends the wait for it.</summary>
    Answered = 12,
}

/// <summary>What a team comes together for.</summary>
public enum ETeamType
{
    None = 0,
    Bandits = 1,
}

/// <summary>Why a player is no longer in his team, as the error of <see cref="ETeamOperation.Leave"/>.</summary>
public enum ETeamEnd
{
    Left = 0,
    SentAway = 1,

    /// <summary>The team's time was up.</summary>
    TooLate = 2,

    /// <summary>The connection was lost, or the server stopped.</summary>
    Lost = 3,

    /// <summary>Not enough military orders for the battle.</summary>
    NoOrders = 4,
}

/// <summary>Whether a member of a team has said that his formation stands.</summary>
public enum ETeamMemberState
{
    Waiting = 0,
    Ready = 1,
}
