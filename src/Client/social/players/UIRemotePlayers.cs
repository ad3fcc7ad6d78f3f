using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The players who are near in the city. It lists those who were there when it was opened.</summary>
public class UIRemotePlayers : UIScriptBase
{
    private const int MostRows = 50;
    private const float ClosingTime = 0.3f, ClosingSpeed = 1.5f;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kGridBase;
    [Layout] public SceneObject m_kRemotePlayerBaseItem;
    [Layout] public SceneObject m_kAnimationPanel;
    [Layout] public SceneObject m_kObjNobody;
    [Layout] public int m_nMaxRemotePlayers = MostRows;

    public readonly UIRemotePlayerBaseItem?[] m_kRemotePlayerBaseItems = new UIRemotePlayerBaseItem[MostRows];

    /// <summary>Whose details were asked for last; 0 for nobody.</summary>
    public uint m_nPlayerId;

    private int m_nDetailFlag = Details;

    private static int Details => PlayerData.Changes(DataTypeIndex.DTI_RemotePlayerDetailedInfo);

    public void OnReqRemotePlayerDetailedInfo(uint nId)
    {
        m_nPlayerId = nId;
        SYSRemotePlayerSystem.Instance().ReqRemotePlayerDetailedInfo(nId);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, 0.1f, 3);
    }

    public void OnClose(SceneObject? _)
    {
        CallLater(nameof(CloseUI), ClosingTime);
        MotorTools.ReplayAnimatioinBackwards(m_kAnimationPanel, ClosingSpeed, false);
    }

    public void CloseUI() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_REMOTE_PLAYER);

    /// <summary>The back key.</summary>
    public void OnReturn() => OnClose(null);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        var players = SYSRemotePlayerSystem.Instance().GetRemotePlayerInfo().Values.Where(static figure => !figure.bRobot)
            .Take(MostRows);
        foreach (var (place, player) in players.Index())
        {
            var row = UITree.Copy(m_kGridBase, m_kRemotePlayerBaseItem).Get<UIRemotePlayerBaseItem>()!;
            m_kRemotePlayerBaseItems[place] = row;
            row.FillRemotePlayerBaseItem(player);
            row.Owner.SetActive(true);
        }

        m_kRemotePlayerBaseItem.SetActive(false);
        m_kObjNobody.SetActive(m_kRemotePlayerBaseItems[0] is null);
        m_kGridBase.Get<UIGridBox>()?.Reposition();
    }

    protected override void OnEveryFrame()
    {
        if (m_nDetailFlag == Details)
        {
            return;
        }

        m_nDetailFlag = Details;
        if (m_nPlayerId != 0 && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAR_INFO, false, Owner, (int)m_nPlayerId, 0);
        }
    }
}
