namespace Client;

/// <summary>One level as the level information window shows it; whoever opens the window fills it.</summary>
public class LevelInfo
{
    public int m_nLevelId;
    public string m_strLevelName = "";
    public string m_strLevelDesc = "";
    public string m_strDropDesc = "";
    public int m_nMaxRewardCount;
    public List<RepeatConsumeInfo> m_kListConsumeInfo = [];
    public List<RepeatConditionInfo> m_kListConditionInfo = [];
    public List<ResData> m_kListRewardItem = [];
    public List<ResData> m_kListExtraReward = [];

    /// <summary>How often the extra rewards come, in percent.</summary>
    public int m_nExtraChance = 100;

    public List<int> m_kListRecommendWarriors = [];

    /// <summary>The battles that one tap on the sweep button stands for.</summary>
    public int m_nRepeatMility = 1;

    public bool m_bOpened;

    /// <summary>The same for a second sweep button; 0 for none.</summary>
    public int m_nRepeatMilityMulti;

    public string? m_FastestTime;
}

/// <summary>What a sweep asks for.</summary>
public class RepeatConditionInfo
{
    /// <summary>An <see cref="ELevelRepeatCondition"/>, which says what the other two are.</summary>
    public int m_nRepeatTypeParam1;
    public int m_nRepeatTypeParam2;
    public int m_nRepeatTypeParam3;
}

/// <summary>What a battle uses up.</summary>
public class RepeatConsumeInfo
{
    public int m_nConsumeTypeParam1;

    /// <summary>Of a war-equipment level, the battles left.</summary>
    public int m_nConsumeTypeParam2;
    public int m_nConsumeNum;
}

public enum ELevelRepeatCondition
{
    /// <summary>A power.</summary>
    ERC_Zhanli = 1,

    /// <summary>A kind of campaign, and the stars that the level must have there.</summary>
    ERC_Star = 2,

    /// <summary>A challenge whose present level was cleared before, and its place within its line.</summary>
    ERC_FinishIndex = 3,
}

public enum EFightType
{
    EFT_Fight = 1,
    EFT_Repeat = 2,
}
