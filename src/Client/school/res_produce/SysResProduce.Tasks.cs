using Engine;
using Shared;
using velmorprotocol;
using static Shared.EResTaskConditionType;
using Conditions = Shared.CSVResProductTaskCondition;
using Tasks = Shared.CSVResProductTask;

namespace Client;

/// <summary>The errands of the estates: who is fit for them, and what they bring.</summary>
public partial class SysResProduce
{
    public const int Max_TaskWarrior_Count = TaskTeams.Most;
    public const int Max_TaskCondition = TaskTeams.MostConditions;
    public const int Max_ProcessingTask_Count = TaskTeams.AtOnce;

    /// <summary>
    /// The mode in which <see cref="GetConditionIcon"/> gives the picture, and <see cref="GetTaskRewardById"/> all rewards.
    /// </summary>
    internal const int Full = 1;
    internal const int Short = 2;

    private const int SecondsOfAMinute = 60;
    private const int MinutesOfAnHour = 60;
    private const string Pictures = "UI/Icon/ResProduce/icon_Task_";

    private static readonly string[] _countries = ["CardBrowse_Wei", "Shu", "CardBrowse_Wu", "CardBrowse_Other"];

    /// <summary>The best come first. Finished ones are listed with those under way.</summary>
    public List<ResTask> GetResTaskByType(ETaskShowType eType) => SortListByQuality(
    [
        .. (State?.arrTask ?? []).Where(task => Tasks.Instance().GetItem(task.iCsvTaskId) is not null && eType switch
        {
            ETaskShowType.ETST_Free => task.iStartTime == 0,
            ETaskShowType.ETST_Process or ETaskShowType.ETST_Finish => task.iStartTime > 0,
            _ => false,
        }),
    ]);

    /// <summary>Those of one quality keep their order.</summary>
    public static List<ResTask> SortListByQuality(List<ResTask> kList) =>
        [.. kList.Order(Comparer<ResTask>.Create(CompareQualityFunc))];

    public static int CompareQualityFunc(ResTask kLeft, ResTask kRight) =>
        Tasks.Instance().GetItem(kRight.iCsvTaskId)?.nQuality - Tasks.Instance().GetItem(kLeft.iCsvTaskId)?.nQuality ?? 0;

    public static int CompareCondCountFunc(GUID_COND_NODE kLeft, GUID_COND_NODE kRight) => kRight.iCondCount - kLeft.iCondCount;

    /// <summary>Seconds left; all of them for an errand that hasn't begun, -1 for an unknown one.</summary>
    public long GetTaskResetTime(int nCsvTaskId, long nStartTime)
    {
        var duration = Tasks.Instance().GetItem(nCsvTaskId)?.nLastTime * SecondsOfAMinute;
        return duration is not { } seconds ? -1 : nStartTime == 0 ? seconds : Math.Max(0, nStartTime + seconds - Now);
    }

    public string GetTaskNeedTimeDesc(int nMinutes) => ConstString.LanFormat("UI_ResProduceNotice01", nMinutes / MinutesOfAnHour);

    public bool IsMyTaskFinished() =>
        GetResTaskByType(ETaskShowType.ETST_Process).Exists(task => GetTaskResetTime(task.iCsvTaskId, task.iStartTime) == 0);

    public bool HasTaskRewardNotice() => IsMyTaskFinished();

    public List<int> GetTaskConditonList(int nCsvTaskId) => [.. Tasks.Instance().ConditionsOf(nCsvTaskId)];

    /// <param name="nMode">1 for the path of a picture, else for a text. Either may be empty.</param>
    public string GetConditionIcon(int nConditionId, int nMode)
    {
        if (Conditions.Instance().GetItem(nConditionId) is not { } row)
        {
            return "";
        }

        var (value, cards) = (CellNumbers.First(row.strValue), CellNumbers.All(row.strValue));
        return ((EResTaskConditionType)row.nType, nMode == Full) switch
        {
            (ERTCT_Id, true) => cards.Length == 1 ? CSVCard.Instance().GetItem(value)?.strSprite ?? "" : "",
            (ERTCT_Id, false) => cards.Length > 1 ? CSVCard.Instance().GetItem(value)?.strName ?? "" : "",
            (ERTCT_Zhanli, true) => Pictures + "Power_Tex",
            (ERTCT_Zhanli, false) => $"{value:N0}",
            (ERTCT_Gender, true) => Picture("Gender", 1, 2),
            (ERTCT_Quality, true) => Picture("Quality", 1, 5),
            (ERTCT_Nation, true) => Picture("Nation", 1, 4),
            (ERTCT_Nation, false) => value >= 1 && value <= _countries.Length ? ConstString.Lan(_countries[value - 1]) : "",
            (ERTCT_Militype, true) => Picture("MiliType", 0, 2),
            (ERTCT_Passive, true) => "UI/PassiveSkill/PassiveSkill_Tex",
            (ERTCT_Passive, false) =>
                CSVPassiveSkill.Instance().m_kItems.Values.FirstOrDefault(skill => skill.nType == value)?.strName ?? "",
            (ERTCT_SpecialCard, true) => "UI/BigCard/Icon_CardSpeical_Tex",
            _ => "",
        };

        string Picture(string kind, int first, int last) => value >= first && value <= last ? $"{Pictures}{kind}{value}_Tex" : "";
    }

    public List<TaskCondition> GetCardConditions(int guid) =>
        SYSCardSystem.Instance().FindOneCard(guid) is { } card ? TaskTeams.Offers(guid, card.Record, SYSCardSystem.Army) : [];

    public bool GetTaskSatisByCond(int nCsvTaskId, int nType, int nValue, ref int nMap) =>
        TaskTeams.Meet(nCsvTaskId, (EResTaskConditionType)nType, nValue, ref nMap);

    public bool GetTaskSatisByCard(int guid, int nCsvTaskId, ref int nMap, out int nCount)
    {
        nCount = TaskTeams.Meet(nCsvTaskId, GetCardConditions(guid), ref nMap);
        return true;
    }

    /// <summary>The general who meets most of what is left; 0 when nobody meets any.</summary>
    public bool ResTaskGetRcommendCard(int nCsvTaskId, int nMap, ref List<int> kUsed, out int guid)
    {
        List<GUID_COND_NODE> fit = [];
        foreach (var candidate in SYSCardSystem.Instance().GetAllNormalCardGuid().Except(kUsed))
        {
            var map = nMap;
            GetTaskSatisByCard(candidate, nCsvTaskId, ref map, out var count);
            if (count > 0)
            {
                fit.Add(new GUID_COND_NODE(candidate, count));
            }
        }

        guid = fit.Order(Comparer<GUID_COND_NODE>.Create(CompareCondCountFunc)).FirstOrDefault().iGuid;
        return true;
    }

    /// <summary>A team for an errand, each general added for what the others leave open.</summary>
    public bool ResTaskGetRcommendCards(int nCsvTaskId, out int nMap, ref List<int> kCards)
    {
        kCards.Clear();
        nMap = 0;
        var used = GetCurTaskCard();
        while (kCards.Count < Max_TaskWarrior_Count && nMap != TaskTeams.Everything)
        {
            ResTaskGetRcommendCard(nCsvTaskId, nMap, ref used, out var guid);
            if (guid == SYSCardSystem.INVALID_GUID)
            {
                break;
            }

            GetTaskSatisByCard(guid, nCsvTaskId, ref nMap, out _);
            kCards.Add(guid);
            used.Add(guid);
        }

        return true;
    }

    /// <summary>The places, from 0, of the conditions that a team meets.</summary>
    public List<int> GetCardFillConditionsIndex(List<int> kCards, int nCsvTaskId)
    {
        var map = 0;
        kCards.ForEach(guid => GetTaskSatisByCard(guid, nCsvTaskId, ref map, out _));
        return [.. Enumerable.Range(0, Max_TaskCondition).Where(place => (map & (1 << (place + TaskTeams.FirstCondition))) != 0)];
    }

    /// <summary>The generals who are away.</summary>
    public List<int> GetCurTaskCard() =>
        [.. (State?.arrTask ?? []).SelectMany(static task => task.arrResCard ?? []).Select(static card => card.iGuid).Distinct()];

    /// <param name="nMode">1 for all, else for the two best, the best first.</param>
    public List<ResData> GetTaskRewardById(int nCsvTaskId, int nMode)
    {
        var rewards = CSVResProductTaskReward.Instance().TiersOf(nCsvTaskId)
            .Select(static tier => SYSInfoSystem.Instance().FillResData(tier.Reward));
        return nMode == Full ? [.. rewards] : [.. rewards.Reverse().Take(2)];
    }

    /// <summary>Whether the generals on an errand bring this reward of it. One that is only offered may bring all.</summary>
    public bool Brings(ResTask task, int reward) => task.iStartTime == 0
        || (GetCardFillConditionsIndex([.. (task.arrResCard ?? []).Select(static card => card.iGuid)], task.iCsvTaskId).Count
                >= GetTaskNeedConditonByIndex(task.iCsvTaskId, reward)
            && task.iPlunderedLevel?.Contains(reward + 1) != true);

    /// <summary>The conditions that a reward asks for; -1 where there is none.</summary>
    public int GetTaskNeedConditonByIndex(int nCsvTaskId, int nIndex) =>
        CSVResProductTaskReward.Instance().GetItem(nCsvTaskId) is not { } row ? -1 : nIndex switch
        {
            0 => row.nRewardCond1,
            1 => row.nRewardCond2,
            2 => row.nRewardCond3,
            3 => row.nRewardCond4,
            4 => row.nRewardCond5,
            _ => -1,
        };

    public int GetCurRefreshCount() => State?.iRefreshCount ?? 0;

    public void OnReqStartTask(List<int> kCards, int nTaskId)
    {
        Ask(new CSStartResTask { iTaskId = nTaskId, arrCardGuid = [.. kCards] }, ProtocolType.CS_RES_PRODUCE_START_TASK,
            ProtocolType.SC_RES_PRODUCE_SYNC_STAT);
        SYSInfoSystem.ToastKey("UI_ResProduceNotice12");
    }

    public void OnReqTaskReward(int nTaskId) =>
        Ask(new CSFinishResTask { iTaskId = nTaskId }, ProtocolType.CS_RES_PRODUCE_FINISH_TASK,
            ProtocolType.SC_RES_PRODUCE_SYNC_STAT);

    public void OnReqRefreshTaskList() =>
        Ask(new CSRefreshResTask(), ProtocolType.CS_RES_PRODUCE_REFRESH_TASK, ProtocolType.SC_RES_PRODUCE_SYNC_STAT);

    /// <summary>What a general on an errand says.</summary>
    public string GetRandomTalk(ETaskShowType eType)
    {
        var first = eType switch
        {
            ETaskShowType.ETST_Free => 23,
            ETaskShowType.ETST_Process => 26,
            _ => 29,
        };
        return ConstString.Lan($"UI_ResProduceNotice{first + Chance.Range(0, 3)}");
    }

    /// <summary>A general and how many open conditions he meets.</summary>
    public readonly record struct GUID_COND_NODE(int iGuid, int iCondCount);
}
