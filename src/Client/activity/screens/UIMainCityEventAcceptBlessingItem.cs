using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody's blessing, to be accepted.</summary>
public class UIMainCityEventAcceptBlessingItem : Component
{
    private const float RewardScale = 0.56f;

    [Layout] public UILabel m_kLabContent;
    [Layout] public UILabel m_kLabSender;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UISprite m_kSpriteAccept;
    [Layout] public CP_BtnCtrl m_kBtnCtrl;
    [Layout] public UIMainCityEvent m_kWindow;

    public readonly List<UIResIcon> m_kListReward = [];
    public int m_nIndex;
    public MainEventBlessingData? m_kData;

    public void SetData(int nIndex, MainEventBlessingData kData)
    {
        (m_nIndex, m_kData) = (nIndex, kData);
        m_kLabContent.text = kData.m_strContent;
        m_kLabSender.text = ConstString.LanFormat("UI_Main_City_Event_Player_Name_From", kData.m_strName);
        var rewards = CSVCelebratList.Instance().GetItem(kData.m_nSubEventType) is { } row
            ? UIMainCityEventEntranceItem.Fill(row.strGetReward1, row.strGetReward2, row.strGetReward3, row.strGetReward4)
            : [];
        UIMainCityEventEntranceItem.ShowRewards(m_kListReward, m_kGrid, RewardScale, rewards);
        SetAccepted(kData.m_bDirtyFlag);
    }

    protected override void OnCreated()
    {
        this.Listen<int>(MessageName.MN_MainCityEventData, OnAccepted);
        UIEventListener.Get(m_kBtnCtrl.Owner).onClick = _ => OnAccept();
    }

    private void OnAccepted(int index)
    {
        if (index == m_nIndex && m_kData is not null)
        {
            m_kData.m_bDirtyFlag = true;
            SetAccepted(true);
        }
    }

    private void SetAccepted(bool isAccepted)
    {
        m_kSpriteAccept.Sprite = isAccepted ? "Button04_Tex" : "Button02_Tex";
        m_kBtnCtrl.SetActive(!isAccepted);
    }

    private void OnAccept()
    {
        if (m_kData is { m_bDirtyFlag: false })
        {
            m_kWindow.OnAccept(m_nIndex, m_kData);
        }
    }
}
