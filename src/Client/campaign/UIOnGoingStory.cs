using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A banner that says for a moment where the story stands: when it is made, and whenever that has changed.</summary>
public class UIOnGoingStory : Component
{
    public const float INTERVAL = 2;

    [Layout] public UILabel m_kRewardLabel;
    [Layout] public UILabel m_kTitleLabel;
    [Layout] public SceneObject m_kBtnBG;
    [Layout] public SceneObject m_kPanel;

    public int m_nOldTaskID = -1;

    private static int CurrentTask => SYSTaskSystem.Instance().GetCurrentTaskIndex();

    public void SetData(string strTitle, string strText)
    {
        (m_kTitleLabel.text, m_kRewardLabel.text) = (strTitle, strText);
        m_kPanel.SetActive(true);
        CallLater(nameof(Close), INTERVAL);
    }

    public void Close()
    {
        CancelCalls(nameof(Close));
        m_kPanel.SetActive(false);
    }

    public void UpdateStoryContent()
    {
        if (CSVOnGoingStory.Instance().GetItem(CurrentTask) is { } row)
        {
            SetData(row.sTitle, row.sContent);
        }
        else
        {
            m_kPanel.SetActive(false);
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnBG).onClick = _ => OnClickBG();

    protected override void OnEveryFrame()
    {
        if (Game.Instance()?.IsLoadingScene() == true || CurrentTask == m_nOldTaskID)
        {
            return;
        }

        m_nOldTaskID = CurrentTask;
        UpdateStoryContent();
    }

    private void OnClickBG() => Close();
}
