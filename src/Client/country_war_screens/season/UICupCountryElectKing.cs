using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The form of a candidate for king: a few words and a stake.</summary>
public class UICupCountryElectKing : Component
{
    private const int Step = 100;
    private const int LongestSpeech = 40;
    private const int Help = 1006;

    [Layout] public SceneObject m_kClosePanel;
    [Layout] public SceneObject m_kHelp;
    [Layout] public UITextInput m_kLabElectDeclare;
    [Layout] public SceneObject m_kBtnAdd;
    [Layout] public SceneObject m_kBtnDel;
    [Layout] public UILabel m_kLabBuyCount;
    [Layout] public UILabel m_kLabHave;
    [Layout] public SceneObject m_kBtnElectConform;
    [Layout] public UILabel m_kLabElectNeed;
    [Layout] public UILabel m_kLabWarning;
    [Layout] public UIPicture m_kTexTitle;

    public int m_nBuyCount;

    private int m_nElectZhanliMin;
    private int m_nMinBuyCount;
    private int m_nMaxBuyCount;
    private int m_nTotalMoney;
    private HeldButton[] _held = [];

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private static int Money => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Money, 0);

    public void refElectPanel()
    {
        m_nTotalMoney = Money;
        m_kLabBuyCount.text = $"{m_nBuyCount:N0}";
        m_kLabHave.text = StringHelper.NumberSpilt(m_nTotalMoney);
    }

    public void OnAdd()
    {
        if (m_nBuyCount + Step > m_nMaxBuyCount)
        {
            WarUI.Notice("UI_CupCountry_Notice74", m_nMaxBuyCount);
        }
        else if (Money - m_nBuyCount - Step < 0)
        {
            WarUI.Notice("MoneyNotEnough");
        }
        else
        {
            m_nBuyCount += Step;
        }

        refElectPanel();
    }

    public void OnDel()
    {
        if (m_nBuyCount - Step < m_nMinBuyCount)
        {
            m_nBuyCount = m_nMinBuyCount;
            WarUI.Notice("UI_CupCountry_Notice91", m_nMinBuyCount);
        }
        else
        {
            m_nBuyCount -= Step;
        }

        refElectPanel();
    }

    public void OnElectConform(SceneObject go)
    {
        var speech = m_kLabElectDeclare.value;
        if (SYSInfoSystem.Instance().GetMyZhanLi() < m_nElectZhanliMin)
        {
            WarUI.Notice("UI_CupCountry_Notice75", m_nElectZhanliMin);
        }
        else if (speech.Length == 0 || speech == ConstString.Lan("UI_CupCountry_Notice116"))
        {
            WarUI.Notice("UI_CupCountry_Notice117");
        }
        else if (War.OnCheckContent(speech, LongestSpeech) is { Length: > 0 } flaw)
        {
            SYSInfoSystem.Toast(flaw);
        }
        else if (War.getSeasonState() != CCState.CC_T_STA_PRE)
        {
            WarUI.Notice("UI_CupCountry_Notice76");
        }
        else if (SYSInfoSystem.Instance().GetMoney() < m_nBuyCount)
        {
            WarUI.Notice("Smriti_DiamondNotEnough");
        }
        else
        {
            War.SendApplyElect(speech, m_nBuyCount);
            OnClosePanel(go);
        }
    }

    public void OnClosePanel(SceneObject go) => Owner.SetActive(false);

    public void OnHelp(SceneObject go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, Owner, Help, 0);

    protected override void OnCreated()
    {
        _held = [new HeldButton(m_kBtnAdd, OnAdd), new HeldButton(m_kBtnDel, OnDel)];
        UIEventListener.Get(m_kBtnElectConform).onClick = OnElectConform;
        UIEventListener.Get(m_kClosePanel).onClick = OnClosePanel;
        UIEventListener.Get(m_kHelp).onClick = OnHelp;
        if (War.GetCupCountryConf() is { } rules)
        {
            (m_nElectZhanliMin, m_nMinBuyCount, m_nMaxBuyCount) =
                (rules.nElectZhanliMin, rules.nElectMoneyMin, rules.nElectMoneyMax);
        }

        // Whoever was still writing when the election closed goes on in the next one.
        m_kLabElectDeclare.value = War.m_kSpeech;
        m_kLabElectDeclare.changed.Add(() => War.m_kSpeech = m_kLabElectDeclare.value);
        m_nBuyCount = m_nMinBuyCount;
        m_kLabElectNeed.text = ConstString.Lan("UI_CupCountry_Notice111");
        m_kLabWarning.text = ConstString.Lan("UI_CupCountry_Notice112");
        refElectPanel();
        if (MotorTools.FindChild(m_kBtnElectConform, "Icon")?.Get<UIPicture>() is { } word)
        {
            WarUI.Show(word, "UI/_Word/icon_Confirm_Tex");
        }

        WarUI.Show(m_kTexTitle, "UI/_Word/icon_GuoZhan01_Tex");
    }

    protected override void OnEveryFrame() => Array.ForEach(_held, static button => button.Update());
}
