using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// Rewards for an amount that the server counts while the activity runs.
/// Nothing is kept: everything is read from tables and the player's record each time.
/// </summary>
public class SYSActivityAccumulation : SYSAcivityBase
{
    public const int MAX_REWARD_STEP_NUM = 8;

    /// <summary>How often an amount is rewarded.</summary>
    public enum CYCLETYPE
    {
        CYCLE_TYPE_CYCLE = Accumulation.Repeated,
        CYCLE_TYPE_ONCE = Accumulation.Once,
        CYCLE_TYPE_STEP = Accumulation.Steps,
        CYCLE_TYPE_IDEPENDENT = Accumulation.Independent,
    }

    public enum ACTIVITYEVENTTYPE
    {
        EVENT_TYPE_NOE = 0,
        EVENT_TYPE_REWARDED = 1,
        EVENT_TYPE_COUNT = 2,
    }

    public delegate void OnRewarded(int nStep, int nIndex);

    private const int LevelsPerTrial = 5;

    public CYCLETYPE m_cycleType;
    public CONCERNTYPE m_concernType;
    public int m_iStepNum;
    public readonly int[] m_iStepThresholds = new int[MAX_REWARD_STEP_NUM];
    public string m_strNotice1 = "";
    public string m_strNotice2 = "";
    public readonly List<string> m_treasureBoxNames = [];
    public OnRewarded? m_kOnRewarded;

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    public override bool IsFinished() =>
        m_cycleType == CYCLETYPE.CYCLE_TYPE_STEP && Record(m_iAcivityID) is not { iRewardedTimes: 0 };

    public override bool IsJoined() => m_cycleType != CYCLETYPE.CYCLE_TYPE_STEP || Record(m_iAcivityID) is not null;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        (m_cycleType, m_concernType, m_iStepNum) = ((CYCLETYPE)kItem.nParam1, (CONCERNTYPE)kItem.nParam2, kItem.nParam3);
        for (var step = 0; step < MAX_REWARD_STEP_NUM; step++)
        {
            m_iStepThresholds[step] = Accumulation.Threshold(kItem, step);
        }

        (m_strNotice1, m_strNotice2) = (kItem.strParam1, kItem.strParam2);
        m_treasureBoxNames.AddRange(kItem.strParam3.Split('|'));
        return true;
    }

    public override void OnAcivityEvent(GameEvent kEvent)
    {
        if (kEvent.intparam is [_, (int)ACTIVITYEVENTTYPE.EVENT_TYPE_REWARDED, var step, var index, ..])
        {
            m_kOnRewarded?.Invoke(step, index);
        }
    }

    public int GetActivityCycType(int nActivityID) => Row(nActivityID)?.nParam1 ?? 0;

    public int GetActivityConcenrnType(int nActivityID) => Row(nActivityID)?.nParam2 ?? 0;

    public bool IsLoopActivity(int nActivityID) =>
        Row(nActivityID) is { nType: (int)EActivityType.EAT_Accumulation, nParam1: Accumulation.Repeated };

    /// <summary>A format for the amount.</summary>
    public string GetActivityTitle(int nActivityID) => Row(nActivityID)?.strParam1 ?? "";

    public bool IsChooseCardActivitySp(int nActivityID) => Accumulation.IsSpecial(nActivityID);

    public List<CSVAccumulationActivityRewards.Item> GetAccumulationActivityItem(int nActivityID) =>
        [.. CSVAccumulationActivityRewards.Instance().OfActivity(nActivityID)];

    public int GetStepNum(int nActivityID)
    {
        var count = Accumulation.StepCount(nActivityID);
        if (count == 0 && Row(nActivityID) is { nParam2: not (int)CONCERNTYPE.CONCERN_TYPE_JIFEN }
            && SYSServerSystem.Instance().BeConnectLan)
        {
            SYSInfoSystem.Toast($"Activity id = {nActivityID} Not Find AccumulationReward!");
        }

        return count;
    }

    public int GetStepThreshold(int nActivityID, int nIndex) => Accumulation.Threshold(Row(nActivityID), nIndex);

    public List<ResData> GetSpecialRewardDataList(int nActivityID) =>
        IsChooseCardActivitySp(nActivityID) ? Filled(nActivityID, 0) : [];

    /// <param name="nStep">Counted from 1.</param>
    public List<ResData> GetStepRewardDataList(int nActivityID, int nStep)
    {
        if (!IsChooseCardActivitySp(nActivityID) && (nStep < 1 || nStep > Accumulation.StepCount(nActivityID)))
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"nActivityId {nActivityID} nStep {nStep} error");
            return [];
        }

        return Filled(nActivityID, nStep - 1);
    }

    public int GetMaxRewardCount(int nActivityID, int nIndex) => Accumulation.ToChoose(nActivityID, nIndex);

    public bool IsChooseRewardActivity(int nActivityID, int nIndex) => Accumulation.IsChoice(nActivityID, nIndex);

    /// <summary>How many rewards of a repeated or single kind can be claimed now.</summary>
    public int GetCycRewardTimes(int nActivityID) => Row(nActivityID) is { } row && Record(nActivityID) is { } record
        ? Accumulation.RewardsDue(row, record.iAccumulationAmount, record.iRewardedTimes)
        : 0;

    public EActivityrRewardState GetCycleState(int nActivityID, int nIndex) =>
        Row(nActivityID) is { } row && Record(nActivityID) is { } record
            ? Accumulation.State(row, nIndex, record.iAccumulationAmount, record.iRewardedTimes, record.byteStepRewardedFlag)
            : EActivityrRewardState.EABT_Disable;

    /// <summary>The amount as the player reads it: a level has a name.</summary>
    public string ReplaceAmount(int nActivityID, int nAmount) => (CONCERNTYPE)GetActivityConcenrnType(nActivityID) switch
    {
        CONCERNTYPE.CONCERN_TYPE_LVLNORMAL or CONCERNTYPE.CONCERN_TYPE_LVLHELL =>
            SYSInfoSystem.Instance().GetCommonChapterAndLevelName(nAmount, false),
        CONCERNTYPE.CONCERN_TYPE_LVLCHANLANGE => $"{(nAmount / LevelsPerTrial) + 1}-{(nAmount % LevelsPerTrial) + 1}",
        _ => $"{nAmount:N0}",
    };

    public List<ActivityData> GetAccumulationActivityDataList(int nActivityID)
    {
        if (Activities.GetAcivity(nActivityID) is null || Row(nActivityID) is not { } row
            || Record(nActivityID) is not { } record)
        {
            return [];
        }

        var times = row.nParam1 == Accumulation.Repeated ? record.iRewardedTimes : 0;
        return [.. Enumerable.Range(0, GetStepNum(nActivityID)).Select(Step)];

        ActivityData Step(int step)
        {
            var need = GetStepThreshold(nActivityID, step);
            var goods = GetStepRewardDataList(nActivityID, step + 1);
            if (!IsChooseRewardActivity(nActivityID, step))
            {
                // One tap claims all that is due.
                goods.ForEach(thing => thing.nCount *= Math.Max(1, GetCycRewardTimes(nActivityID)));
            }

            return new ActivityData
            {
                eActivityType = EActivityType.EAT_Accumulation,
                strDesc = Activities.StepTitle(row, record.iAccumulationAmount, need, step, times),
                nCurNum = record.iAccumulationAmount - (need * times),
                nGoalNum = need,
                kListData = goods,
                eState = GetCycleState(nActivityID, step),
                nMaxChooseCount = GetMaxRewardCount(nActivityID, step),
            };
        }
    }

    /// <param name="kIndex">The goods that the player has picked.</param>
    /// <param name="nCount">How many rewards at once; 0 leaves it to the server.</param>
    public void OnReqAccumulationReward(int nActivityID, int nStep, List<int>? kIndex, int nCount) => Wire.Ask(
        new GameEvent
        {
            intparam = [nActivityID, (int)ACTIVITYEVENTTYPE.EVENT_TYPE_REWARDED, nStep, .. kIndex ?? []],
            uintparam = nCount == 0 ? null : [(uint)nCount],
        },
        ProtocolType.CS_ACTIVITY_EVENT, ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET);

    public void OnReqAccumulationReward_Web(int nActivityID, int nStep, int nIndex) =>
        OnReqAccumulationReward(nActivityID, nStep, [nIndex], 0);

    private static CSVActivity.Item? Row(int id) => CSVActivity.Instance().GetItem(id);

    private static AccumulationActivityPlayerData? Record(int id) => Activities.GetAccumulationActivityPlayerDataById(id);

    private static List<ResData> Filled(int activity, int step) =>
        [.. Accumulation.Goods(activity, step).Select(SYSInfoSystem.Instance().FillResData)];
}
