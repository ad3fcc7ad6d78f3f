using velmorprotocol;

namespace Client;

/// <summary>What helps one side of an arena battle.</summary>
public class ArenaBuffInfo
{
    /// <summary>1 for the stronger, 2 for one who takes revenge.</summary>
    public int buffType;
    public string strName = "";
    public string strContent = "";
}

/// <summary>The champion whose statue is challenged.</summary>
public class TopTeamChampionData
{
    public int nTargetPlayerID;
    public int nChampionRegionId;
    public int nChampionTroopIndex;
    public int nChampionTroopZhanli;
}

/// <summary>The team with which the player goes into a team battle.</summary>
public class GeneralTeamInfo
{
    public int nTeamType;
    public OneTeam? kMyTeam;
}

/// <summary>A side in short: its power, and its generals in three lists of the same order.</summary>
public class CommonHeadInfo
{
    public int nZhanli;
    public List<int> kListHead = [];
    public List<int> kSkillID = [];
    public List<int> kSkinList = [];

    public void Add(int card, int skill, int skin)
    {
        kListHead.Add(card);
        kSkillID.Add(skill);
        kSkinList.Add(skin);
    }
}

/// <summary>For whom the extra warriors of a master level fight.</summary>
public enum ExWarriorType
{
    CAMP_Friend = 1,
    CAMP_Neutral = 2,
}
