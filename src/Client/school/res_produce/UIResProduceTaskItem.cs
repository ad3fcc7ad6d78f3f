using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>An errand in the list, with its two best rewards.</summary>
public class UIResProduceTaskItem : Component
{
    private const int Rare = 5;
    private const float RewardScale = 0.7f;

    // How far the list may have moved for the light of a rare errand to show, since nothing clips that light.
    private const int Width = 260;
    private const int SeenUntil = 380;
    private const int Slack = 20;

    [Layout] public UIResProduceTask m_kPanelMain;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UIPicture m_kTexQuality;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjFinish;
    [Layout] public SceneObject m_kFxRare;

    private readonly List<UIResIcon> m_kListItem = [];
    private UIScrollArea? m_kPanelDraggable;
    private CSVResProductTask.Item? m_kItem;
    private ResTask? m_kTaskData;
    private float fHideXL;
    private float fHideXR;

    public void SetData(ResTask kData, int nIndex)
    {
        (fHideXL, fHideXR) = ((-Width * nIndex) - Slack, SeenUntil - (Width * nIndex));
        (m_kTaskData, m_kItem) = (kData, CSVResProductTask.Instance().GetItem(kData.iCsvTaskId));
        Owner.SetActive(m_kItem is not null);
        if (m_kItem is not { } row)
        {
            return;
        }

        m_kLabTitle.text = row.strTitle;
        m_kLabTime.text = ConstString.LanFormat("UI_ResProduceNotice02", UIResProduce.Manor.GetTaskNeedTimeDesc(row.nLastTime));
        RenderUtility.LoadUITextureColored(m_kTexQuality, $"UI/Bg/bg_ResTaskBroder{row.nQuality}_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexIcon, $"UI/Bg/Bg_Task_Picture0{row.nQuality}_Tex", true);
        EstateLook.ShowRewards(m_kListItem, m_kGrid,
            UIResProduce.Manor.GetTaskRewardById(row.id, SysResProduce.Short), RewardScale);

        // The best is the last one. What the generals don't bring is grey, as in the details.
        var rewards = UIResProduce.Manor.GetTaskRewardById(row.id, SysResProduce.Full).Count;
        foreach (var (place, icon) in m_kListItem.Index())
        {
            icon.SetEnable(UIResProduce.Manor.Brings(kData, rewards - 1 - place));
        }
    }

    public void OnClick()
    {
        if (m_kTaskData is { } task)
        {
            m_kPanelMain.SetSelectTask(task);
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kTaskData is not { } task || m_kItem is not { } row)
        {
            return;
        }

        var left = task.iStartTime > 0 ? UIResProduce.Manor.GetTaskResetTime(row.id, task.iStartTime) : -1;
        if (m_kObjFinish.Active != (left == 0))
        {
            m_kObjFinish.SetActive(left == 0);
            UIPromptManager.BindPromptForButton(Owner, left == 0, false);
        }

        m_kLabTime.text = left > 0 ? UT_TimeSystem.GetFormatTime((ulong)left) : left == 0 ? "" : m_kLabTime.text;
        m_kPanelDraggable = m_kPanelDraggable.OrNull() ?? Owner.GetAbove<UIScrollArea>()!;
        var scrolled = m_kPanelDraggable.Transform.LocalPosition.X;
        m_kFxRare.SetActive(row.nQuality == Rare && scrolled >= fHideXL && scrolled <= fHideXR);
    }
}
