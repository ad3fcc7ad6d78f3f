using System.Globalization;
using Shared;
using static Shared.EActivityType;

namespace Client;

// Activities as the common reward panel shows them, and those that stand among the tasks.
public partial class SYSActivitySystem
{
    private const string StorePicture = "UI/Icon/Function/ShangCheng01_Tex";

    // In strParam1, in place of a title.
    private const string AmongTasks = "99";

    // The player's amount that the steps show until the server has sent it.
    private const int Untold = 10;

    /// <summary>An activity among the tasks, with its steps in one of two forms.</summary>
    public class ActiveTaskData
    {
        public bool IsFinish;
        public CSVActivity.Item? csvItem;
        public List<ComRewardData>? listComRewardData;
        public List<ActivityData>? listActivityData;
    }

    public List<ActiveTaskData> m_taskDatas = [];

    private static IEnumerable<CSVActivity.Item> Tasks =>
        CSVActivity.Instance().m_kItems.Values.Where(static row =>
            row is { nType: (int)EAT_Accumulation, strParam1: AmongTasks });

    public ComRewardPanelData GetActivityComRewardPanelData(int nId)
    {
        var panel = new ComRewardPanelData();
        if (Row(nId) is not { nType: (int)EAT_RechargeMarathon or (int)EAT_Accumulation or (int)EAT_FriendInvite } row)
        {
            return panel;
        }

        panel.strTexBanner = row.strGBBasePic;
        if (row.nType == (int)EAT_FriendInvite)
        {
            panel.kListReward = GetInviteActivityDataList();
            panel.ePanelType = ComRewardPanelType.ECRPT_StageReward;
            panel.strTitle = ConstString.LanFormat("UI_Invite_ID", GetInviteCode());
            return panel;
        }

        panel.strBannerName = row.strDefaultTitle;
        if (row.nType == (int)EAT_RechargeMarathon)
        {
            UpdataRechargeMarathon(nId);
            panel.kListReward = [.. m_kDicRechargeMarathonReward.GetValueOrDefault(nId) ?? []];
            panel.strTitle = ConstString.Lan("UI_RechargeMarathon_Title");
            panel.bShowPormpt = panel.kListReward.Exists(static reward => reward.eState == EActivityrRewardState.EABT_Enable);
        }
        else if (IsJiFenStoreActivity(nId))
        {
            FillStore(panel, row);
        }
        else
        {
            FillSteps(panel, row);
        }

        return panel;
    }

    public List<ComRewardData> GetActivityStepRewardDataList(int nId)
    {
        if (GetAcivity(nId) is not SYSActivityAccumulation activity || Row(nId) is not { } row)
        {
            return [];
        }

        var record = GetAccumulationActivityPlayerDataById(nId);
        var amount = record?.iAccumulationAmount ?? Untold;
        var times = row.nParam1 == Accumulation.Repeated ? record?.iRewardedTimes ?? Untold : 0;
        return [.. Enumerable.Range(0, activity.GetStepNum(nId)).Select(Step)];

        ComRewardData Step(int step)
        {
            var need = activity.GetStepThreshold(nId, step);
            var isChoice = activity.IsChooseRewardActivity(nId, step);
            return new ComRewardData
            {
                strTitle = StepTitle(row, amount, need, step, times),
                kListData = activity.GetStepRewardDataList(nId, step + 1),
                eState = activity.GetCycleState(nId, step),
                kListIntParams = [nId, step],
                m_kEventClickButton = OnGetAccumulationReward,
                eCanChoose = isChoice ? EGetRewardType.ERT_Choose
                    : row.nParam1 == Accumulation.Repeated ? EGetRewardType.ERT_Circulation
                    : EGetRewardType.ERT_Single,
                nMaxChooseCount = isChoice ? activity.GetMaxRewardCount(nId, step) : 0,
                nNeedValue = need,
                nMyValue = amount - (times * need),
            };
        }
    }

    /// <summary>It counts points and has no steps: the points are spent in a market.</summary>
    public bool IsJiFenStoreActivity(int nId) =>
        Row(nId)?.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN
        && !CSVAccumulationActivityRewards.Instance().OfActivity(nId).Any();

    public int GetJifenActionType(int nGroup) => CSVActivityJifen.Instance().ActionTypeOf(nGroup);

    public void OnGetAccumulationReward(int nActivityID, int nStep, List<int> kSelected) =>
        (GetAcivity(nActivityID) as SYSActivityAccumulation)?.OnReqAccumulationReward(nActivityID, nStep, kSelected, 1);

    public List<ActiveTaskData> GetCurActiveTask() => m_taskDatas =
    [
        .. Tasks.Where(row => IsActivtiyOpen(row.id)).Select(Task)
            .OrderBy(task => task.IsFinish ? 2 : IsActivityHasRewward(task.csvItem!.id) ? 0 : 1),
    ];

    public bool IsAccumulationActivityTaskHasRewward() =>
        Tasks.Any(row => IsActivtiyOpen(row.id) && IsActivityHasRewward(row.id));

    /// <summary>Claims everything that a step of a task gives.</summary>
    public void OnGetAccumulationAllReward(int nActivityID, int nStep)
    {
        var goods = m_taskDatas.FindAll(task => task.csvItem!.id == nActivityID)
            .Select(task => task.listActivityData?.ElementAtOrDefault(nStep)?.kListData
                ?? task.listComRewardData?.ElementAtOrDefault(nStep)?.kListData)
            .Sum(static goods => goods?.Count ?? 0);
        if (GetAcivity(nActivityID) is SYSActivityAccumulation activity)
        {
            activity.OnReqAccumulationReward(nActivityID, nStep, [.. Enumerable.Range(0, goods)],
                Math.Max(1, activity.GetCycRewardTimes(nActivityID)));
        }
    }

    /// <summary>What a step asks for, and how far the player is.</summary>
    internal string StepTitle(CSVActivity.Item row, int amount, int need, int step, int times)
    {
        var countsPoints = row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN;
        return SYSInfoSystem.Instance().GetComRewardTitle(
            countsPoints ? EComSystemType.ECST_JiFen : EComSystemType.ECST_Accumulition,
            countsPoints ? GetJifenActionType(row.nParam11) : row.nParam2, amount, need, step + 1, times);
    }

    private static void FillStore(ComRewardPanelData panel, CSVActivity.Item row)
    {
        var shown = new ComRewardData { kListstrParams = [StorePicture] };
        if (row.strUIIndex.Split('|') is not [_, _, _, ..] fields)
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"ActivityID {row.id} uiIndex error,need 3 params");
            return;
        }

        shown.kListIntParams = [.. fields.Take(3).Select(static field => int.Parse(field, CultureInfo.InvariantCulture))];
        shown.m_kEventClickButton = UIManager.Instance().OnShowStoreUI;
        panel.kListReward.Add(shown);
        panel.ePanelType = ComRewardPanelType.ECRPT_Advertising;
    }

    private void FillSteps(ComRewardPanelData panel, CSVActivity.Item row)
    {
        panel.kListReward = GetActivityStepRewardDataList(row.id);
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            panel.strBannerName += Name(row.id);
        }

        panel.ePanelType = panel.kListReward.Count switch
        {
            0 => ComRewardPanelType.ECRPT_Advertising,
            1 => ComRewardPanelType.ECRPT_SingleReward,
            _ => ComRewardPanelType.ECRPT_StageReward,
        };
        if (GetAccumulationActivityPlayerDataById(row.id) is { } record && GetAcivity(row.id) is SYSActivityAccumulation activity)
        {
            panel.strTitle = StringHelper.SafeStringFormat(activity.GetActivityTitle(row.id),
                activity.ReplaceAmount(row.id, record.iAccumulationAmount));
            panel.bShowPormpt = IsActivityHasRewward(row.id);
        }
        else if (!IsNewServerActivity(row.id))
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"Do not find AccumulationActivity!{row.id}");
        }
    }

    private ActiveTaskData Task(CSVActivity.Item row)
    {
        var task = new ActiveTaskData { IsFinish = IsActivityFinish(row.id), csvItem = row };
        if (IsJiFenStoreActivity(row.id) || row.nParam1 is Accumulation.Steps or Accumulation.Independent)
        {
            task.listComRewardData = GetActivityStepRewardDataList(row.id);
        }
        else
        {
            task.listActivityData = (GetAcivity(row.id) as SYSActivityAccumulation)?.GetAccumulationActivityDataList(row.id);
        }

        return task;
    }
}
