using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.ETaskShowType;

namespace Client;

/// <summary>An errand in full: what it asks and gives, and the generals who go.</summary>
public class UIResProduceTaskeDetail : Component
{
    private const int Rare = 5;
    private const int RewardStep = 68;
    private const int WideRewardStep = 140;
    private const int QuestionDepth = 3;
    private const float PortraitScale = 0.75f;
    private const float ConditionScale = 0.95f;

    private static readonly Color _grey = new(0.7f, 0.7f, 0.7f);
    private static readonly Vector3 _firstReward = new(-350, 112, 0);

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabResetTime;
    [Layout] public UILabel m_kLabTaskConditionNum;
    [Layout] public SceneObject m_kLabFreeTaskNotice;
    [Layout] public SceneObject[] m_kListBtnCard;
    [Layout] public UISprite[] m_kListEmptyCard;
    [Layout] public SceneObject[] m_kListNpcAni;
    [Layout] public SceneObject m_kBtnAuto;
    [Layout] public SceneObject m_kBtnStart;
    [Layout] public UIPicture m_kTexBtnStart;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public UIPicture m_kTexBtnReward;
    [Layout] public SceneObject m_kFxReward;
    [Layout] public SceneObject m_kBtnNpcTalk;
    [Layout] public UIGridBox m_kGridConditon;
    [Layout] public SceneObject m_kItemCondition;
    [Layout] public UIGridBox m_kGridReward;
    [Layout] public SceneObject m_kItemReward;
    [Layout] public UISprite m_kSprLineBg;
    [Layout] public UISprite m_kSprLineCur;

    private readonly List<UIPortraitByGuid> m_kListHead = [];
    private readonly List<UIResProduceTaskeDetailItem> m_kListCondition = [];
    private readonly List<UIResProduceTaskeDetailRewardItem> m_kListRewardItem = [];
    private List<int> m_kListCard = [];

    /// <summary>The places of the conditions that the generals meet.</summary>
    private List<int> m_kTaskConditionIndex = [];
    private ResTask? m_kTaskData;
    private ETaskShowType m_eShowType = ETST_Free;
    private bool bFinishTaskFlag;

    private static SysResProduce Manor => UIResProduce.Manor;

    public void SetData(ResTask kTask)
    {
        m_kTaskData = kTask;
        m_kListCard = [];
        RefreshUI();
    }

    public void CloseDetail() => m_kListCard = [];

    public void RefreshUI()
    {
        if (m_kTaskData is { } task && CSVResProductTask.Instance().GetItem(task.iCsvTaskId) is { } row)
        {
            Owner.SetActive(true);
            Draw(task, row);
            ShowFigures();
            ShowTime();
        }
        else if (m_kTaskData is not null)
        {
            SYSInfoSystem.Toast("Task Error!");
        }
    }

    protected override void OnFirstFrame()
    {
        Array.ForEach(m_kListBtnCard, slot => UIEventListener.Get(slot).onClick = _ => OnSelectCard());
        Array.ForEach(m_kListNpcAni, static figure => figure.Transform.LocalRotation = DispatchNPCAI.qTowardCenter);
        UIEventListener.Get(m_kBtnAuto).onClick = _ => OnAutoSelect();
        UIEventListener.Get(m_kBtnStart).onClick = _ => OnStartTask();
        UIEventListener.Get(m_kBtnReward).onClick = _ => OnGetReward();
        UIEventListener.Get(m_kBtnNpcTalk).onClick = _ => OnTalk();
    }

    protected override void OnSwitchedOn() => bFinishTaskFlag = false;

    protected override void OnEveryFrame()
    {
        if (m_eShowType != ETST_Free)
        {
            ShowTime();
        }
    }

    private void ShowTime()
    {
        var left = m_kTaskData is { } task ? Manor.GetTaskResetTime(task.iCsvTaskId, task.iStartTime) : -1;
        m_kLabResetTime.text = left < 0 ? "" : UT_TimeSystem.GetFormatTime((ulong)left);
        if (left == 0 && !bFinishTaskFlag)
        {
            bFinishTaskFlag = true;
            RefreshUI();
        }
    }

    private void Draw(ResTask task, CSVResProductTask.Item row)
    {
        m_kLabTitle.text = row.strTitle + (row.nQuality == Rare ? ConstString.Lan("UI_ResProduceNotice13") : "");
        m_kLabDesc.text = row.strDesc;
        m_eShowType = task.iStartTime == 0 ? ETST_Free
            : Manor.GetTaskResetTime(row.id, task.iStartTime) < 1 ? ETST_Finish
            : ETST_Process;
        var isFree = m_eShowType == ETST_Free;
        m_kListCard = isFree ? m_kListCard : [.. (task.arrResCard ?? []).Select(static card => card.iGuid)];
        m_kBtnAuto.SetActive(isFree);
        m_kBtnStart.SetActive(isFree);
        m_kBtnReward.SetActive(!isFree);
        m_kFxReward.SetActive(m_eShowType == ETST_Finish);
        m_kBtnNpcTalk.SetActive(m_kListCard.Count > 0);
        m_kLabFreeTaskNotice.SetActive(isFree && m_kListCard.Count == 0);
        Show(m_kTexBtnReward, m_eShowType == ETST_Finish);
        UIPromptManager.BindPromptForButton(m_kBtnReward, m_eShowType == ETST_Finish, false);
        ShowCards(isFree);
        ShowConditions(row);
        ShowRewards(task, row);
        Show(m_kTexBtnStart, Manor.GetResTaskByType(ETST_Process).Count < SysResProduce.Max_ProcessingTask_Count
            && m_kTaskConditionIndex.Count >= Manor.GetTaskNeedConditonByIndex(row.id, 0));

        static void Show(UIPicture button, bool isLit) => UIManager.Instance().SetButtonState(
            button, EButtonBgType.EBBT_NormalYellow, isLit ? EButtonState.EBS_Nomral : EButtonState.EBS_Finish);
    }

    private void ShowCards(bool isFree)
    {
        while (m_kListHead.Count < m_kListBtnCard.Length)
        {
            var head = UICardFactory.OwnPortraitIn(m_kListBtnCard[m_kListHead.Count]);
            head.Transform.LocalScale = new Vector3(PortraitScale);
            m_kListHead.Add(head);
        }

        foreach (var (place, head) in m_kListHead.Index())
        {
            var guid = m_kListCard.ElementAtOrDefault(place);
            var isThere = SYSCardSystem.Instance().FindOneCard(guid) is not null;
            head.Owner.SetActive(isThere);
            m_kListEmptyCard[place].Owner.SetActive(!isThere);
            m_kListEmptyCard[place].color = isFree ? Color.White : _grey;
            if (isThere)
            {
                head.SetGuid(guid);
                head.SetGray(!isFree);
            }
        }
    }

    private void ShowConditions(CSVResProductTask.Item row)
    {
        var conditions = Manor.GetTaskConditonList(row.id);
        m_kTaskConditionIndex = Manor.GetCardFillConditionsIndex(m_kListCard, row.id);
        m_kLabTaskConditionNum.text = ConstString.LanFormat("UI_ResProduceNotice17", m_kTaskConditionIndex.Count,
            conditions.Count);
        TrainingLook.FitRows(m_kListCondition, m_kGridConditon.Owner, m_kItemCondition, conditions.Count);
        m_kItemCondition.SetActive(false);
        foreach (var (place, condition) in conditions.Index())
        {
            m_kListCondition[place].Transform.LocalScale = new Vector3(ConditionScale);
            m_kListCondition[place].SetData(condition, m_kTaskConditionIndex.Contains(place));
        }

        m_kGridConditon.Reposition();
    }

    /// <summary>In a row over a line that is filled as far as they are reached.</summary>
    private void ShowRewards(ResTask task, CSVResProductTask.Item row)
    {
        var rewards = Manor.GetTaskRewardById(row.id, SysResProduce.Full);
        var (step, reached) = (rewards.Count == 2 ? WideRewardStep : RewardStep, 1);
        TrainingLook.FitRows(m_kListRewardItem, m_kGridReward.Owner, m_kItemReward, rewards.Count);
        m_kItemReward.SetActive(false);
        foreach (var (place, reward) in rewards.Index())
        {
            var needed = Manor.GetTaskNeedConditonByIndex(row.id, place);
            var isReached = m_kTaskConditionIndex.Count >= needed;
            var isLost = m_eShowType == ETST_Finish && task.iPlunderedLevel?.Contains(place + 1) == true;
            reached = isReached ? step * place : reached;
            m_kListRewardItem[place].SetData(reward, needed);
            m_kListRewardItem[place].SetType(isLost ? 2 : isReached ? 1 : 0);
        }

        m_kGridReward.Transform.LocalPosition = _firstReward;
        m_kGridReward.CellWidth = step;
        m_kGridReward.Reposition();
        (m_kSprLineCur.width, m_kSprLineBg.width) = (reached, step * Math.Max(0, rewards.Count - 1));
    }

    private void ShowFigures()
    {
        var clip = m_eShowType switch
        {
            ETST_Free => "idle",
            ETST_Process => "run",
            _ => "idle02",
        };
        foreach (var (place, figure) in m_kListNpcAni.Index())
        {
            figure.SetActive(m_kListCard.ElementAtOrDefault(place) != SYSCardSystem.INVALID_GUID);
            figure.GetBelow<ClipPlayer>(true)?.Play(clip);
        }
    }

    private void OnSelectCard()
    {
        if (m_eShowType != ETST_Free || UIManager.Instance().ShowSelectCardUI()?.Get<UICardSelect>() is not { } picker)
        {
            return;
        }

        var free = new CardListGenerator();
        free.AddFilterToController(new CardResTaskFilter(CardResTaskFilter.RESTASK_FILTER_TYPE.SFT_REMOVE));
        picker.m_eventOnCardSelect += OnCardSelectUIOK;
        picker.m_eventOnCardSelectCancel += OnCardSelectUICancel;
        picker.SetCommonderId(new UICardSelect.UICardData { eType = ECardAbility.CA_Zhanli });
        picker.SetParams(free.SortedBy(CardChoices.StrongestFirst()), ESelectMode.SM_Multi, ESelectSortType.SST_None,
            SysResProduce.Max_TaskWarrior_Count, ConstString.Lan("AdvancedOfferingEnough"), m_kListCard, false, false);
    }

    private void OnCardSelectUIOK(List<int> guids)
    {
        m_kListCard = [.. guids];
        RefreshUI();
    }

    private void OnCardSelectUICancel(List<int> guids) => OnCardSelectUIOK(guids);

    private void OnAutoSelect()
    {
        List<int> advised = [];
        Manor.ResTaskGetRcommendCards(m_kTaskData!.iCsvTaskId, out _, ref advised);
        m_kListCard = [.. advised.Take(SysResProduce.Max_TaskWarrior_Count)];
        if (advised.Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_ResProduceNotice39");
        }

        RefreshUI();
    }

    private void OnStartTask()
    {
        var refusal =
            Manor.GetResTaskByType(ETST_Process).Count >= SysResProduce.Max_ProcessingTask_Count ? "UI_ResProduceNotice14"
                : m_kListCard.Count == 0 ? "UI_ResProduceNotice10"
                : m_kTaskConditionIndex.Count < Manor.GetTaskNeedConditonByIndex(m_kTaskData!.iCsvTaskId, 0)
                    ? "UI_ResProduceNotice11" : null;
        if (refusal is not null)
        {
            SYSInfoSystem.ToastKey(refusal);
            return;
        }

        UIManager.Instance().SetDepth(
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_Dispatch_SelectedConfirm"), OnConfirmStart, null),
            QuestionDepth);
    }

    private void OnConfirmStart() => Manor.OnReqStartTask(m_kListCard, m_kTaskData!.iTaskId);

    private void OnGetReward()
    {
        if (m_eShowType == ETST_Finish)
        {
            Manor.OnReqTaskReward(m_kTaskData!.iTaskId);
        }
    }

    private void OnTalk()
    {
        if (m_kListCard.Count > 0)
        {
            CardLook.ShowTip(this, SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("UI_ResProduceNotice41"),
                Manor.GetRandomTalk(m_eShowType)));
        }
    }
}
