using Shared;
using velmorprotocol;
using static Shared.EActivityrRewardState;
using static Shared.EActivityType;

namespace Client;

// What can be claimed, and what has been.
public partial class SYSActivitySystem
{
    private readonly Dictionary<int, SCNormalRewardInfo?> activityStageRewards = [];

    public bool IsActivityHasRewward(int nId) => (EActivityType)(Row(nId)?.nType ?? 0) switch
    {
        EAT_RechargeMarathon =>
            m_kDicRechargeMarathonReward.GetValueOrDefault(nId)?.Exists(static row => row.eState == EABT_Enable) == true,
        EAT_Accumulation => StepStates(nId).Contains(EABT_Enable),
        EAT_FriendInvite => InviteStates().Contains(EABT_Enable),
        _ => false,
    };

    public bool IsActivityFinish(int nId) => (EActivityType)(Row(nId)?.nType ?? 0) switch
    {
        EAT_FriendInvite => !InviteStates().Contains(EABT_Disable),
        EAT_Accumulation => StepStates(nId).All(static state => state == EABT_Finish),
        EAT_FirstRechargeBack => RechargeBack is not { bRecharged: false } asset || IsOver(asset.iFirstActivityID),
        EAT_NormalRechargeBack => RechargeBack is not { } asset || IsOver(asset.iAcitivityID),
        _ => false,
    };

    public bool IsRewardActivityFinish(int nId) =>
        GetActivityTypeByID(nId) is EAT_FriendInvite or EAT_Accumulation && IsActivityFinish(nId);

    public bool IsAnyActivityHasReward() => Listed?.Exists(entry =>
        IsNormalActivity((EActivityType)entry.iType) == EActivityShowType.EAST_HuoDong
        && IsActivtiyOpen(entry.iID) && !IsNewServerActivity(entry.iID) && IsActivityHasRewward(entry.iID)) == true;

    /// <summary>Keeps what a stage has brought until its screen shows it.</summary>
    public void SetStageRewards(int activityId, SCNormalRewardInfo? rewards) => activityStageRewards[activityId] = rewards;

    /// <summary>Hands them over once.</summary>
    public SCNormalRewardInfo? GetStageRewards(int nActivityID) =>
        activityStageRewards.Remove(nActivityID, out var rewards) ? rewards : null;

    private static SCRechargeBackAsset? RechargeBack =>
        PlayerData.Instance().GetDataObject<SCRechargeBackAsset>(DataTypeIndex.DTI_RechargeBackAsset);

    private bool IsOver(int activity) => GetAcivity(activity)?.IsOpen() != true;

    /// <summary>A repeated or single reward has only one state.</summary>
    private IEnumerable<EActivityrRewardState> StepStates(int id) => GetAcivity(id) is not SYSActivityAccumulation activity ? []
        : Enumerable.Range(0, Row(id)!.nParam1 switch
        {
            Accumulation.Repeated or Accumulation.Once => 1,
            Accumulation.Steps or Accumulation.Independent => activity.GetStepNum(id),
            _ => 0,
        }).Select(step => activity.GetCycleState(id, step));
}
