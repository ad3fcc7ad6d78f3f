namespace Shared;

/// <summary>The stages of a season.</summary>
public enum CCState
{
    CC_T_NONE = 0,
    CC_T_STA_PRE = 1,
    CC_T_STA_DEPLOYMENT = 2,
    CC_T_STA_BATTLE = 3,
    CC_T_STA_POST = 4,
    CC_T_STA_ERR = 10,
}

/// <summary>Which reinforcements of a city are meant.</summary>
public enum ECupCountryCityBuff
{
    ECCCB_None = 0,
    ECCCB_Attack = 1,
    ECCCB_Define = 2,
}

/// <summary>The rankings of the country war, and its lists of candidates.</summary>
public enum ECupCountryTopType
{
    TOP_T_CUPCOUNTRY = 1000,
    TOP_T_CC_ATTACK = 1001,
    TOP_T_CC_DEFENCE = 1002,
    TOP_T_CC_ZENGYI = 1003,
    TOP_T_CC_ELECT = 1004,
    TOP_T_CC_OFFICE_CANDIDATE = 1005,
}

/// <summary>What a player can do about robbers.</summary>
public enum ECCRobberActionType
{
    E_CC_RAT_NONE = 0,
    E_CC_RAT_ATTACK = 1,
    E_CC_RAT_ASSIST = 2,
    E_CC_RAT_ALLY = 3,
    E_CC_RAT_JOIN = 4,
}

/// <summary>What an officer's next tap on a city does.</summary>
public enum ECCOfficerTagType
{
    ECCTT_NONE = 0,
    ECCTT_ATTACK = 1,
    ECCTT_WITHDRAWATTACK = 2,
    ECCTT_DEFEND = 3,
    ECCTT_WITHDRAWDEFEND = 4,
}

/// <summary>Whether an officer marks a city or takes his mark back.</summary>
public enum ECCTagAction
{
    Set = 0,
    Withdraw = 1,
}

/// <summary>What a marked city is for.</summary>
public enum ECCTagAim
{
    Attack = 0,
    Defence = 1,
}

/// <summary>How a raid is led.</summary>
public enum EAttackType
{
    EAT_Normal = 0,
    EAT_Intensify = 1,
}

/// <summary>The resources by their places in a player's record.</summary>
public enum eCCResType
{
    E_CC_RES_TIE = 0,
    E_CC_RES_MU = 1,
    E_CC_RES_SHI = 2,
    E_CC_RES_COUNT = 3,
}

/// <summary>Why a player's iron, wood and grain have grown, if that is to be shown.</summary>
public enum ECCResourceSource
{
    None = 0,
    CampJoined = 1,
    CampBooked = 2,
    RobbersCity = 3,
}

/// <summary>How far an event of the war is.</summary>
public enum ECCEventState
{
    Coming = 0,
    Running = 1,
    Over = 2,
}

/// <summary>Whether an event has something for the player.</summary>
public enum ECCEventReward
{
    None = 0,
    Claimable = 1,
    Claimed = 2,
}

/// <summary>What a focus event does.</summary>
public enum ECCEventKind
{
    DoublesMerit = 1,
    DoublesYield = 2,
}
