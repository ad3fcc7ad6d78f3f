using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The window in which several features show their rewards, a tab for each panel.</summary>
public class UICommonReward : Component
{
    [Layout] public SceneObject m_kObjParent;
    [Layout] public List<SceneObject> m_kListObjDecorate = [];
    [Layout] public UILabel m_kLabContent1;
    [Layout] public UILabel m_kLabContent2;
    [Layout] public UIPlayerReturnCDKey m_kPanelCDKey;

    private UICommonRewardPanel1? m_kPanelType1;
    private UICommonRewardPanel2? m_kPanelType2;
    private UICommoneWindow1? m_kComWindow;
    private int m_nPanelIndex;
    private List<ComRewardPanelData>? m_kListPanelData = [];
    private MessageName m_kMsgName;

    /// <param name="msg">Brings new panels while the window is open.</param>
    public void SetData(List<ComRewardPanelData>? kPanelData, string strTitle, int nDecorateIndex, MessageName msg,
        bool bReposition, ECommonWindowSize eWindowType)
    {
        // The window may be open already, for another feature.
        StopListening();
        if (msg != m_kMsgName)
        {
            Scenes.Destroy(m_kComWindow.OrNull()?.Owner);
            (m_kComWindow, m_nPanelIndex) = (null, 0);
        }

        (m_kListPanelData, m_kMsgName) = (kPanelData, msg);
        if (msg != 0)
        {
            MessageHelper.AddListener<List<ComRewardPanelData>>(msg, RefreshData);
        }

        if (m_kComWindow == null)
        {
            m_kComWindow = UIManager.Instance().AddCommonWindow1ToPanel(m_kObjParent, strTitle, ChangePanel,
                OnClose, eWindowType);
        }

        for (var i = 0; i < m_kListObjDecorate.Count; i++)
        {
            m_kListObjDecorate[i].SetActive(i == nDecorateIndex);
        }

        if (nDecorateIndex is 1 or 2)
        {
            Transform.LocalPosition = new Vector3(0.1f, 0, Transform.LocalPosition.Z);
        }

        RefreshUI(bReposition);
    }

    /// <summary>Closes the window once there are no panels left.</summary>
    public void RefreshData(List<ComRewardPanelData> kPanelData)
    {
        if (kPanelData.Count == 0 && m_kListPanelData is [_, ..])
        {
            OnClose();
            return;
        }

        m_kListPanelData = kPanelData;
        RefreshUI(false);
    }

    public void ChangePanel(int nIndex)
    {
        m_nPanelIndex = nIndex;
        RefreshUI(true);
    }

    public void OnClose() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Common_Reward);

    public void RefreshUI(bool bReposition)
    {
        if (m_kListPanelData is not { } panels)
        {
            return;
        }

        m_kComWindow.OrNull()?.SetCommonData([.. panels.Select((panel, i) => new CommonWindowData
        {
            nId = i, strName = panel.strBannerName, strContent = panel.strBannerContent, bShowPrompt = panel.bShowPormpt,
            strTexBg = panel.strTexItemBg,
        })]);
        if (m_nPanelIndex < 0 || m_nPanelIndex >= panels.Count)
        {
            return;
        }

        if (m_kPanelType1 == null)
        {
            m_kPanelType1 = Raised(UIManager.Instance().GetCommonRewardPanel(m_kObjParent));
        }

        var shown = panels[m_nPanelIndex];
        Draw(shown, bReposition);
        if (bReposition)
        {
            TurnPage(m_kPanelType1);
            TurnPage(m_kPanelType2);
        }

        Write(m_kLabContent1, shown, 0);
        Write(m_kLabContent2, shown, 1);
    }

    protected override void OnDestroyed() => StopListening();

    protected void OnReturn() => OnClose();

    private void StopListening()
    {
        if (m_kMsgName != 0)
        {
            MessageHelper.RemoveListener<List<ComRewardPanelData>>(m_kMsgName, RefreshData);
        }
    }

    private static void TurnPage(Component? panel)
    {
        if (panel != null && panel.Owner.Active)
        {
            UIMotion.TurnPage(panel.Owner);
        }
    }

    private static void Write(UILabel label, ComRewardPanelData panel, int place)
    {
        if (place < panel.kListStringParams.Count)
        {
            label.text = panel.kListStringParams[place];
        }
    }

    private void Draw(ComRewardPanelData panel, bool scrollBack)
    {
        switch (panel.ePanelType)
        {
            case ComRewardPanelType.ECRPT_StageReward:
                ShowFirst(first => first.SetData(panel, ECommonRewardItemType.ECRIT_Small_3, scrollBack));
                break;
            case ComRewardPanelType.ECRPT_SingleReward:
                ShowFirst(first => first.SetData(panel, ECommonRewardItemType.ECRIT_Big, true));
                break;
            case ComRewardPanelType.ECRPT_SpecialReward:
                ShowFirst(first => first.SetData(panel, ECommonRewardItemType.ECRIT_Empty, true));
                break;
            case ComRewardPanelType.ECRPT_Rank:
                ShowFirst(first => first.SetRankData(ERankType.ERT_Zhanli, panel, ECommonRewardItemType.ECRIT_Small_3));
                break;
            case ComRewardPanelType.ECRPT_Advertising:
                ShowFirst(first => first.SetData(panel, ECommonRewardItemType.ECRIT_Advertising, true));
                break;
            case ComRewardPanelType.ECRPT_CDKeyReward:
                m_kPanelCDKey.OrNull()?.Owner.SetActive(true);
                m_kPanelType1.OrNull()?.Owner.SetActive(false);
                m_kPanelType2.OrNull()?.Owner.SetActive(false);
                break;
            case ComRewardPanelType.ECRPT_PersonalScore or ComRewardPanelType.ECRPT_GroupScore:
                if (m_kPanelType2 == null)
                {
                    m_kPanelType2 = Raised(UIManager.Instance().GetCommonRewardPanel2(m_kObjParent));
                }

                m_kPanelType2.OrNull()?.SetData(panel, ECommonRewardItemType.ECRIT_Small_3, false);
                m_kPanelType1.OrNull()?.Owner.SetActive(false);
                break;
        }
    }

    private void ShowFirst(Action<UICommonRewardPanel1> draw)
    {
        if (m_kPanelType1 != null)
        {
            draw(m_kPanelType1);
        }

        m_kPanelCDKey.OrNull()?.Owner.SetActive(false);
        m_kPanelType2.OrNull()?.Owner.SetActive(false);
    }

    /// <summary>One above the window.</summary>
    private T? Raised<T>(T? panel) where T : Component
    {
        if (panel is not null)
        {
            panel.Transform.LocalPosition = Vector3.Zero;
            UIManager.Instance().SetDepth(panel.Owner, UIManager.Instance().GetDepth(Owner) + 1);
        }

        return panel;
    }
}
