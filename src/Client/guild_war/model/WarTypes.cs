namespace Client;

/// <summary>A side of a war.</summary>
public enum EGuildType
{
    EGT_RED = 0,
    EGT_BLUE = 1,
    EGT_COUNT = 2,
}

/// <summary>A stage as the client shows it; the first four are those of <see cref="Shared.guild_war_stage"/>.</summary>
public enum EGuildWarState
{
    ES_Bid = 0,
    ES_Deploy = 1,
    ES_Battle = 2,
    ES_Idle = 3,

    /// <summary>There is no war for this player. The server never says so.</summary>
    ES_Peace = 4,
}

/// <summary>Which war is meant; none stands for the one on the map.</summary>
public enum EBattleSytem
{
    EVT_None = 0,
    EVT_Guild = 1,
    EVT_Global = 2,
}

/// <summary>A view of the war's map.</summary>
public enum EViewType
{
    EVT_None = 0,
    EVT_Normal = 1,
    EVT_Global = 2,
    EVT_Detail = 3,
}

/// <summary>A way drawn on the map before the player marches it, and while he does.</summary>
public enum EGuideState
{
    Preview = 0,
    Guiding = 1,
    Over = 2,
}

/// <summary>What the player's own warrior does.</summary>
public enum EActionStateType
{
    EAST_None = 0,
    EAST_Move = 1,
    EAST_Fight = 2,
    EAST_Fight_City = 3,
    EAST_Stay = 4,
}
