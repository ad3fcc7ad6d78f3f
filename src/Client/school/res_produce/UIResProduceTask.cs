using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.ETaskShowType;

namespace Client;

/// <summary>The errands: those on offer, those under way, and one of them in full.</summary>
public class UIResProduceTask : Component
{
    private const int QuestionDepth = 3;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnRefresh;
    [Layout] public UIPicture m_kTexRefreshBg;
    [Layout] public UILabel m_kLabRefreshCount;
    [Layout] public SceneObject m_kLabRewardNotice;
    [Layout] public SceneObject m_kBtnFreeTask;
    [Layout] public SceneObject m_kBtnMyTask;
    [Layout] public UISprite m_kSprFreeTask;
    [Layout] public UISprite m_kSprMyTask;
    [Layout] public UILabel m_kLabFreeTask;
    [Layout] public UILabel m_kLabMyTask;
    [Layout] public SceneObject m_kPanelList;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public UIScrollArea m_kSpringPanel;
    [Layout] public SceneObject m_kObjNone;
    [Layout] public UIResProduceTaskeDetail m_kPanelDetail;

    private readonly List<UIResProduceTaskItem> m_kListItem = [];

    /// <summary>The errand shown in full.</summary>
    private ResTask? m_kTaskData;
    private ETaskShowType m_eShowType = ETST_Free;

    private static CSVResProductConfig.Item? Settings => UIResProduceDefend.Settings;

    public void SetData()
    {
        Owner.SetActive(true);
        RefreshUI();
    }

    public void SetSelectTask(ResTask kTask)
    {
        m_kTaskData = kTask;
        RefreshUI();
    }

    public void UpdateTask()
    {
        m_kTaskData = null;
        RefreshUI();
    }

    /// <summary>What keeps the player from a refresh that he would have to pay.</summary>
    public string CheckRefreshConditon() => Settings is { } settings
        ? SYSInfoSystem.Instance().CheckResource(settings.nRefreshCharge, ERewardType.RT_Money, 0)
        : "config error";

    public void RefreshUI()
    {
        m_kPanelList.SetActive(m_kTaskData is null);
        if (m_kTaskData is { } task)
        {
            m_kPanelDetail.SetData(task);
        }
        else
        {
            m_kPanelDetail.Owner.SetActive(false);
            ShowList();
        }

        var (isFree, isOver) = (m_eShowType == ETST_Free, UIResProduce.Manor.HasTaskRewardNotice());
        m_kBtnRefresh.SetActive(isFree);
        m_kLabRewardNotice.SetActive(!isFree && isOver);
        UIPromptManager.BindPromptForButton(m_kBtnMyTask, isOver, false);
        UIManager.Instance().SetButtonState(m_kTexRefreshBg, EButtonBgType.EBBT_NormalGreen,
            CheckRefreshConditon().Length == 0 ? EButtonState.EBS_Nomral : EButtonState.EBS_Finish);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kBtnRefresh).onClick = _ => OnRefresh();
        UIEventListener.Get(m_kBtnFreeTask).onClick = OnChangePanel;
        UIEventListener.Get(m_kBtnMyTask).onClick = OnChangePanel;
        this.Listen(MessageName.MN_ResState_Update, UpdateTask);
    }

    private void ShowList()
    {
        var tasks = UIResProduce.Manor.GetResTaskByType(m_eShowType);
        TrainingLook.FitRows(m_kListItem, m_kGrid.Owner, m_kItem, tasks.Count);
        m_kItem.SetActive(false);
        foreach (var (place, task) in tasks.Index())
        {
            m_kListItem[place].SetData(task, place);
        }

        m_kObjNone.SetActive(tasks.Count == 0);
        m_kGrid.Reposition();
        m_kSpringPanel.ResetPosition();
        m_kLabRefreshCount.text = ConstString.LanFormat("UI_ResProduceNotice04", UIResProduce.Manor.GetCurRefreshCount());
        UIResProduce.ShowTabs(m_kSprFreeTask, m_kSprMyTask, m_eShowType == ETST_Free);
    }

    private void OnChangePanel(SceneObject? tab)
    {
        (m_eShowType, m_kTaskData) = (tab == m_kBtnFreeTask ? ETST_Free : ETST_Process, null);
        RefreshUI();
    }

    private void OnRefresh()
    {
        if (Settings is not { } settings)
        {
            return;
        }

        var isFree = UIResProduce.Manor.GetCurRefreshCount() < settings.nFreeRefreshCount;
        if (!isFree && !UICost.CanPay(new Reward(ERewardType.RT_Money, 0, settings.nRefreshCharge)))
        {
            return;
        }

        var question = ConstString.Lan("UI_ResProduceNotice05")
            + (isFree
                ? ConstString.Lan("UI_ResProduceNotice06")
                : ConstString.LanFormat("UI_ResProduceNotice07", settings.nRefreshCharge));
        UIManager.Instance().SetDepth(UIManager.Instance().ShowConfirmAskUI(question, OnRefreshTaskConfrim, null), QuestionDepth);
    }

    private static void OnRefreshTaskConfrim() => UIResProduce.Manor.OnReqRefreshTaskList();

    private void OnClose()
    {
        var isList = m_kTaskData is null;
        m_kTaskData = null;
        if (isList)
        {
            Owner.SetActive(false);
        }
        else
        {
            m_kPanelDetail.CloseDetail();
            RefreshUI();
        }
    }
}
