using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The way into the country war: its dates, its stage, and a button.</summary>
public class UICupCountryEnter : Component
{
    [Layout] public UILabel m_kLabSeasonTime;
    [Layout] public SceneObject m_kSprSeasonTimeBG;
    [Layout] public UILabel m_kRewardTime;
    [Layout] public SceneObject m_kFxStart;
    [Layout] public UIPicture m_kTexTitle;

    private static CupCountryData Season => SYSCupCountrySystem.Instance().GetCupCountryData();

    public void OnClick()
    {
        if (!ELimitIndex.LI_CupCountry.IsOpen())
        {
            WarUI.Notice("UI_SystemError_01");
        }
        else if (Season is { m_kWarStart: 0 } or { m_kStageID: 0 })
        {
            WarUI.Notice("UI_SystemError_02");
            SYSInfoSystem.Instance().ShowDebugInfo(Season.m_kWarStart == 0
                ? "CupCountry Start Time null"
                : "CupCountry Stage null");
        }
        else if (!SYSBuzhen.Instance().AsksBeforeOther(OnClick))
        {
            SYSCupCountrySystem.Instance().Door.WaitAt(Owner);
            SYSCupCountrySystem.Instance().ReqQueryInfo();
        }
    }

    protected override void OnFirstFrame()
    {
        m_kTexTitle.TakeOwnSize();
        this.Watch(static () => (Season.m_kStageID, Season.m_kWarStart), Refresh);
    }

    private static string Date(int time, string format) => UT_TimeSystem.FormatTime((ulong)time, format);

    private void Refresh()
    {
        m_kLabSeasonTime.text = Season.m_kWarStart == 0 ? ""
            : ConstString.LanFormat("UI_CardOperation_Notice7", Date(Season.m_kWarStart, UT_TimeSystem.Day),
                Date(Season.m_kWarEnd, UT_TimeSystem.Day));
        m_kSprSeasonTimeBG.SetActive(m_kLabSeasonTime.text.Length > 0);
        m_kFxStart.SetActive((CCState)Season.m_kStageID == CCState.CC_T_STA_BATTLE);
        m_kRewardTime.text = (CCState)Season.m_kStageID switch
        {
            CCState.CC_T_STA_PRE or CCState.CC_T_STA_DEPLOYMENT => ConstString.LanFormat("UI_CupCountry_Notice20",
                Date(Season.m_kWarStart, "HH:mm")),
            CCState.CC_T_STA_BATTLE => ConstString.LanFormat("UI_CupCountry_Notice21", Date(Season.m_kWarEnd, "HH:mm")),
            CCState.CC_T_STA_POST => ConstString.LanFormat("UI_CupCountryEnter_Msg_01",
                Date(Season.m_kSeasonEnd, UT_TimeSystem.DayAndTime)),
            _ => ConstString.Lan("UI_SystemError_02"),
        };
    }
}
