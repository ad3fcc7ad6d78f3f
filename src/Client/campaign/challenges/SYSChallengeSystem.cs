using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The ten ladders of challenges, the tokens that they give, and the generals who are made from those.</summary>
public class SYSChallengeSystem : Singleton<SYSChallengeSystem>
{
    public const int MAX_LEVEL_NUM = ChallengeLadder.Rungs;
    public const int MAX_LEVEL_TYPE = ChallengeLadder.OfALine;
    public const int Max_Challenge_Count = ChallengeLadder.FightsADay;
    public const int Bit_Level = 31;

    /// <summary>Set after a fight: the window then opens on the general that it showed before.</summary>
    public bool m_bShowChallengeUI;
    public int m_nCardId;
    public int m_nChallengeIndex = -1;

    /// <summary>The cards that tokens make.</summary>
    private readonly List<int> kChallengeMeterialList = [];

    /// <summary>The generals who need one of those.</summary>
    private readonly List<int> kChallengeCardList = [];

    /// <summary>1 for each kind of token that was fought for since the game was started.</summary>
    private int[] m_nLevelType = new int[MAX_LEVEL_TYPE];
    private string[] m_strNotice = [];
    private RepeatChallengeResultList? ResultInfo = new();

    private static ChallengeDataAsset? Record =>
        PlayerData.Instance().GetDataObject<ChallengeDataAsset>(DataTypeIndex.DTI_Challenge);

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Challenge, OnRecieveChallengeEvent);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_Challenge_RepeatResult, OnRecRepeatResult);
        m_nLevelType = new int[MAX_LEVEL_TYPE];
        m_strNotice =
            [.. Enumerable.Range(1, MAX_LEVEL_TYPE).Select(static i => ConstString.Lan($"UI_Challenge_EnterNotice0{i}"))];
        InitChallengeCardList();
    }

    public void InitChallengeCardList()
    {
        kChallengeMeterialList.Clear();
        kChallengeMeterialList.AddRange(CSVChallengeCost.Instance().m_kItems.Keys);
        kChallengeCardList.Clear();
        kChallengeCardList.AddRange(
            from card in CSVCard.Instance().m_kItems.Values
            where card.nMaterialID != 0 && card.nParentID != 0 && kChallengeMeterialList.Contains(card.nMaterialID)
            where !SYSCardSystem.Instance().IsSpecialCard(card.id)
            select card.id);
    }

    public List<int> GetAllMeterialCardList() => kChallengeMeterialList;

    public List<int> GetChallengeCardListByCountry(EDiamondSubQuality eLine, int nCountry)
    {
        var cards = kChallengeCardList.Select(CSVCard.Instance().GetItem).OfType<CSVCard.Item>()
            .Where(card => card.nCountry == nCountry && CSVCard.Instance().GetItem(card.nMaterialID)?.nSubQuality == (int)eLine)
            .ToList();
        var isSorted = cards.Exists(static card => card.nQuality < (int)ECardQuality.CQ_Diamond);
        return [.. cards.OrderBy(card => isSorted ? card.nQuality : 0).Select(static card => card.id)];
    }

    public void SetCurCardId(int nCardId) => m_nCardId = nCardId;

    public int GetChallengeCount() => Record?.iChallengeCount ?? 0;

    /// <summary>The next level to fight; any number outside 1 to 15 says that the ladder is finished.</summary>
    public int GetChallengeLevel(int index) =>
        (Record?.ChallengeLevels?.Find(node => node.iIndex == index)?.iValue ?? 1) & Bit_Level;

    public int GetChallengeItems(int index) => Record?.ChallengeItems?.FindLast(node => node.iIndex == index)?.iValue ?? 0;

    /// <summary>The highest level that was ever cleared.</summary>
    public int GetChallengeMaxLevelIndex(int index) =>
        Record?.ChallengeMaxLevelRecords?.FindLast(node => node.iIndex == index)?.iValue ?? 0;

    public string GetMaxLevelIndexName(int level) => level switch
    {
        MAX_LEVEL_NUM => ConstString.Lan("UI_Challenge_Finish"),
        0 => ConstString.Lan("UI_Challenge_NeverFight"),
        _ => ConstString.LanFormat("UI_Challenge_LevelCount", level),
    };

    public string GetChallengeItemPath(int index) =>
        index is >= 0 and < ChallengeLadder.Count ? $"UI/Icon/Icon_ChallengeItem{(index % MAX_LEVEL_TYPE) + 1}_Tex" : "";

    public string GetLevelNotice(int levelType) => m_strNotice[levelType];

    public int GetLevelTypeIndex(int levelType) => levelType is >= 0 and < MAX_LEVEL_TYPE ? m_nLevelType[levelType] : -1;

    public void SetLevelTypeIndex(int levelType)
    {
        if (GetLevelTypeIndex(levelType) == 0)
        {
            m_nLevelType[levelType] = 1;
        }
    }

    public void SetChallengeIndex(int index) => m_nChallengeIndex = index;

    /// <summary>Names the ladder of the battle that is asked for next.</summary>
    public bool SendChangeIndexRequest()
    {
        Send(Wire.Numbers(m_nChallengeIndex), ProtocolType.CS_Challenge_Index);
        return true;
    }

    public void onReqRepeatChallenge(int index)
    {
        Send(Wire.Numbers(index), ProtocolType.CS_Challenge_RepeatLevel);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_Challenge_RepeatResult, 0.1f, 5);
    }

    public RepeatChallengeResultList? GetRepeatResult() => ResultInfo;

    public void OnRecRepeatResult(int id, Stream body)
    {
        ResultInfo = Wire.Read<RepeatChallengeResultList>(body);
        if (ResultInfo is { kResult.Count: > 0 } && UIManager.Instance().ShowRepeatResult()?.Get<UIRepeatResult>() is { } window)
        {
            window.SetData(SYSRepeat.Instance().GetRepeatResultData(ResultInfo), "", "");
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_ChallengeRepeat);
        }
    }

    public void OnRecieveChallengeEvent() =>
        m_bShowChallengeUI |=
            PlayerData.Instance().GetGameEvent() is { eventtype: (int)EGameEvent.GE_Challenge, intparam.Count: > 0 };
}
