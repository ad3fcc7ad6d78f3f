using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The secret battle before it is fought: the level panel beside the activity's picture.</summary>
public class UIActivityLevelInfo : UIScriptBase
{
    [Layout] public UIPicture m_kTexBig;
    [Layout] public SceneObject m_kPanelRoot;
    [Layout] public UILevelInfo m_kLevelInfo;
    [Layout] public UILabel m_kLabJunling;

    private string _title = "";

    public int m_nActivityID { get; private set; }

    private static UIManager Screens => UIManager.Instance();

    public void SetData(List<LevelInfo> kListData, int nActivityID)
    {
        m_nActivityID = nActivityID;
        m_kLevelInfo.SetData(kListData, EBattleType.EBT_RichCard, nActivityID, 0);

        // The city joins the activity again after the battle.
        Screens.SetLastUIParams(nActivityID);
        if (CSVActivity.Instance().GetItem(nActivityID) is { } activity)
        {
            _title = activity.strDefaultTitle;
            RenderUtility.LoadUITextureColored(m_kTexBig, activity.strGBBasePic, true);
        }
    }

    public void OnTitleReturn()
    {
        Screens.CloseUI(FULLSCREENUI.UI_Activity_RichCardInfo);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    /// <summary>Closing is left to the title bar.</summary>
    public void OnClose()
    {
    }

    protected override void OnFirstFrame() =>
        Screens.AddTitleToPanel(m_kPanelRoot, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(_title);

    protected override void OnEveryFrame() =>
        m_kLabJunling.text = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Junling, 0)
            .ToString(CultureInfo.InvariantCulture);
}
