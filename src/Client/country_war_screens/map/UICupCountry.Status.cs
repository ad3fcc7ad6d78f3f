using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

// The small displays: clocks, incomes, what strengthens the engines, and refills.
public partial class UICupCountry
{
    private const float ProtectionCheck = 0.5f;
    private const int SecondsADay = 86400;

    [Layout] public UIPicture m_kBtnProtect;
    [Layout] public UILabel m_klabProtectTime;
    [Layout] public UILabel m_kLabProtectTip;
    [Layout] public UILabel m_kLabSystemTime;
    [Layout] public UILabel m_kLabWarEnd;
    [Layout] public SceneObject m_kObjWaitingTime;
    [Layout] public UILabel m_kLabTime;
    [Layout] public SceneObject m_kBtnShowResourceTip;
    [Layout] public SceneObject m_kGDPPanel;
    [Layout] public UILabel[] m_kLbGDP = [];
    [Layout] public SceneObject m_kBtnBuff1;
    [Layout] public SceneObject m_kBtnBuff2;
    [Layout] public SceneObject m_kBtnBuff3;
    [Layout] public SceneObject m_kBtnBuff4;
    [Layout] public SceneObject[] m_kQiXieBuffOn = [];
    [Layout] public SceneObject[] m_kQixieBuffOff = [];
    [Layout] public SceneObject m_kBuffTipPanel;
    [Layout] public UILabel m_kBuffTipLabel;
    [Layout] public UIWidget m_kBuffTipBg;
    [Layout] public UICupCountryGetBuff m_kGetBuff;
    [Layout] public SceneObject m_kQiXieGet;
    [Layout] public UIPicture m_kQiXieGetIcon;
    [Layout] public SceneObject m_kBtnZhujun;

    private readonly List<int> showQixieList = [];
    private bool isPlayingQixieFx;
    private float frequencyTime;

    public void UpdateProtectTime()
    {
        if (frequencyTime <= ProtectionCheck)
        {
            frequencyTime += FrameTime.Delta;
            return;
        }

        frequencyTime = 0;
        War.CheckProtectState();
        var now = (int)(((long)War.GetCCServerTime() + (long)(SYSInfoSystem.Instance().GetServerTimeZone() * 3600)) % SecondsADay);
        var (start, nextDay) = (War.pProtectStartTime, War.pSecondDaySpam);
        var left = nextDay < 1 ? start + War.pprotectLastTime - now
            : now <= nextDay ? nextDay - now
            : now <= start ? 0 : nextDay + SecondsADay - now;
        m_kBtnProtect.Owner.SetActive(left > 0);
        left = Math.Max(0, left);
        m_klabProtectTime.text = $"{left / 3600:00}:{left % 3600 / 60:00}:{left % 60:00}";
        m_kLabProtectTip.text = ConstString.Lan(War.isInProtectMode
            ? "UI_CupCountry_Protect_Active"
            : "UI_CupCountry_Protect_UnActive");
        m_kBtnProtect.Greyed = !War.isInProtectMode;
    }

    public void UpdateSystemTime()
    {
        m_kLabSystemTime.text = WarUI.Clock(War.GetCCServerTime(), UT_TimeSystem.Moment + ":ss");
        m_kLabWarEnd.text = ConstString.LanFormat("War_EndsIn",
            UT_TimeSystem.GetFormatTimeByMin(WarUI.Until(War.GetCupCountryData().m_kWarEnd)));
    }

    public void _updateWaitingTime()
    {
        var left = War.findSelfTeam() is { } team ? WarUI.Until(team.goTime) : 0;
        m_kObjWaitingTime.SetActive(left > 0);
        m_kLabTime.text = left > 0 ? UT_TimeSystem.GetFormatTimeByMin(left) : "";
    }

    public void OnPressGDP(SceneObject go, bool press)
    {
        m_kGDPPanel.SetActive(press);
        if (press && War.getGDP() is { Length: 3 } income && m_kLbGDP.Length == 4)
        {
            m_kLbGDP[0].text = ConstString.LanFormat("UI_CupCountryNotice19", income[0]);
            m_kLbGDP[1].text = ConstString.LanFormat("UI_CupCountryNotice20", income[1]);
            m_kLbGDP[2].text = ConstString.LanFormat("UI_CupCountryNotice21", income[2]);
            m_kLbGDP[3].text = ConstString.LanFormat("UI_CupCountryNotice22", War.GetMaxBingli());
        }
    }

    public void OnClickBuff1(SceneObject go, bool press) => setBuffTips(go, War.GetBuffDescription(0), press);

    public void OnClickBuff2(SceneObject go, bool press) => setBuffTips(go, War.GetBuffDescription(1), press);

    public void OnClickBuff3(SceneObject go, bool press) => setBuffTips(go, War.GetBuffDescription(2), press);

    public void OnClickBuff4(SceneObject go, bool press) => setBuffTips(go, War.GetBuffDescription(3), press);

    public void setBuffTips(SceneObject button, string text, bool show)
    {
        m_kBuffTipPanel.SetActive(show);
        if (show)
        {
            m_kBuffTipLabel.text = text;
            m_kBuffTipBg.height = (int)m_kBuffTipLabel.TextSize.Y + 20;
            m_kBuffTipPanel.Transform.Position = button.Transform.Position + new Vector3(0.2f, 0.1f, 0);
        }
    }

    /// <param name="initFlag">The first look, which announces nothing.</param>
    public void refreshQiXieBuff(bool initFlag)
    {
        foreach (var (buff, flag) in War.findMyOwnQixieBuff().Index())
        {
            var isNew = flag > 0 && !m_kQiXieBuffOn[buff].Active;
            m_kQiXieBuffOn[buff].SetActive(flag > 0);
            m_kQixieBuffOff[buff].SetActive(flag == 0);
            if (!initFlag && isNew && buff < 3)
            {
                RunRoutine(showBuffFx(buff));
            }
        }
    }

    public IEnumerator showBuffFx(int buffID)
    {
        yield return new WaitSeconds(2.5f);
        WarUI.Say("Audio/CupCountry/effect/BuffGet");
        m_kGetBuff.SetData(buffID);
    }

    public void OnShowCreateQixieFX(int qixieIndex)
    {
        showQixieList.Add(qixieIndex);
        if (!isPlayingQixieFx)
        {
            RunRoutine(AnnounceEngines());
        }
    }

    public void _updateAutoZhuJun()
    {
        var count = War.GetAutoBingliCount();
        if (count is >= 1 and < 10)
        {
            UIPromptManager.BindPrompt(m_kBtnZhujun, count, false);
        }
        else if (count > 0 || UIPromptManager.PromptOf(m_kBtnZhujun) is not null)
        {
            UIPromptManager.BindPrompt(m_kBtnZhujun, count > 0, false, 0, 0, 1);
        }

        // The second form of the marker lies behind the number.
        if (count > 0 && UIPromptManager.PromptOf(m_kBtnZhujun)?.GetAllBelow<UISprite>(true)
            .FirstOrDefault(static sprite => sprite.Sprite == "UI_Prompt") is { } back)
        {
            back.Sprite = "2";
        }
    }

    private IEnumerator AnnounceEngines()
    {
        isPlayingQixieFx = true;
        while (showQixieList.Count > 0)
        {
            var engine = showQixieList[0];
            WarUI.Show(m_kQiXieGetIcon, WarUI.CUP_COUNTRY_QIXIELIGHTICON[engine]);
            m_kQiXieGet.SetActive(true);
            WarUI.Say("Audio/CupCountry/effect/Prompt01");
            yield return new WaitSeconds(1);
            SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/npc_1", ConstString.Lan("UI_CupCountry_Adviser"),
                ConstString.Lan("UI_CupCountry_CreateQixieFinish"), "");
            AudioPlayer.Play(AUDIO_TYPE.AT_NPC, $"Audio/CupCountry/voice/createQixie/cc_qixie{engine + 1}", false, 1, null);
            yield return new WaitSeconds(1);
            m_kQiXieGet.SetActive(false);
            showQixieList.RemoveAt(0);
        }

        isPlayingQixieFx = false;
    }
}
