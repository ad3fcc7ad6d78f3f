using Engine;
using Shared;
using Widgets;
using static Client.UIMainCityEvent.EPanelState;

namespace Client;

/// <summary>Writing a blessing.</summary>
public partial class UIMainCityEvent
{
    private const float GiftScale = 0.6f;

    [Layout] public UITextInput m_kInput;
    [Layout] public UILabel m_kLabPlayer;
    [Layout] public UIGridBox m_kGridSend;
    [Layout] public UIGridBox m_kGridAccepted;
    [Layout] public UIPicture m_kTexCost;
    [Layout] public UILabel m_kLabCost;
    [Layout] public SceneObject m_kBtnSend;

    private readonly List<UIResIcon> _gifts = [];
    private readonly List<UIResIcon> _thanks = [];
    private int m_nSubEvent;

    /// <summary>An entrance was chosen.</summary>
    public void OnEnter(UIMainCityEventEntranceItem entrance)
    {
        if (m_kInfo is not { } info)
        {
            return;
        }

        if (!OpeningHours.Read(info.strActivityTime).Has(UT_TimeSystem.ServerTimeToDate().Hour))
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Main_City_Event_Is_Not_Open", info.strName));
        }
        else if (m_nSendCount >= info.nTopLimit1)
        {
            SYSInfoSystem.ToastKey("UI_Send_Blessing_Count_Not_Enough");
        }
        else if (entrance.m_kCost is not ({ eType: ERewardType.RT_None, nCount: 0 } or null))
        {
            Write(entrance, entrance.m_kCost);
        }
    }

    private void Write(UIMainCityEventEntranceItem entrance, ResData cost)
    {
        if (Hub.GetResourceNum(cost.eType, cost.kParam.FirstOrDefault()) < cost.nCount)
        {
            SayTooDear(cost);
        }
        else if (CSVActivity.Instance().GetItem(m_nActivityID) is { } activity
            && CSVCelebratList.Instance().GetItem(entrance.m_nSubEvent) is { } row)
        {
            if (Hub.GetMaxZhanli() < activity.nZhanLiLimited)
            {
                SYSInfoSystem.Toast(ConstString.LanFormat("UI_Main_City_Event_Zhanli_Is_Not_Enough", activity.nZhanLiLimited));
                return;
            }

            m_nSubEvent = row.id;
            GoTo(ES_Send_Blessing);
            m_kInput.Focused = true;
            m_kLabPlayer.text = ConstString.LanFormat("UI_Main_City_Event_Player_Name", PlayerData.Instance().GetPlayerName());
            UIMainCityEventEntranceItem.ShowRewards(_gifts, m_kGridSend, GiftScale, UIMainCityEventEntranceItem.RewardsOf(row));
            UIMainCityEventEntranceItem.ShowRewards(_thanks, m_kGridAccepted, GiftScale,
                row.nRewardMail == 0 ? [] : Hub.FillMailAttachment(row.nRewardMail));
            UIMainCityEventEntranceItem.ShowCost(cost, m_kTexCost, m_kLabCost);
        }
    }

    private static void SayTooDear(ResData cost) => SYSInfoSystem.Toast(
        ConstString.LanFormat("UI_Main_City_Event_Money_Is_Not_Enough",
            Hub.GetResourceName(cost.eType, cost.kParam.FirstOrDefault(), 0, 0)));

    private void OnSend()
    {
        var text = m_kInput.value;
        if (text.Trim().Length == 0)
        {
            SYSInfoSystem.ToastKey("Chat_EmptyInput");
        }
        else if (text.Length > BlessingRules.LongestText)
        {
            SYSInfoSystem.ToastKey("Chat_WordNumLimit");
        }
        else
        {
            Ask(EBlessingOperation.Send, text.Trim().ReplaceLineEndings(""), m_nSubEvent);
        }
    }
}
