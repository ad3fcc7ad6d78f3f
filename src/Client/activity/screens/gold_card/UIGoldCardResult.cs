using System.Collections;
using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How far a victory has brought the player towards a general, counted up step by step.</summary>
public class UIGoldCardResult : Component
{
    private const float StepSeconds = 0.5f;
    private const int Whole = GoldCardSets.Whole;

    /// <summary>The window around it.</summary>
    [Layout(Optional = true)] public UIActivityGoldCard? m_kParent;
    [Layout(Optional = true)] public UICardShow? m_kCardShowUI;
    [Layout] public SceneObject m_kGotCardPanel;
    [Layout] public SceneObject m_kGotDesc;
    [Layout] public UILabel m_lblGetDesc;
    [Layout] public SceneObject m_kChangeBtn;
    [Layout] public SceneObject m_kContinueBtn;
    [Layout] public SceneObject m_kConfirm;
    [Layout] public UILabel m_lblGotPercent;
    [Layout] public UIPicture m_kGotPercentTex;

    private UIRemoteCard? m_kGotCard;
    private bool m_bWatingResult;
    private bool _isCounting;
    private int m_nActivityID;
    private GoldCardResult? m_kResult;

    private SYSActivityGoldCard? Activity => SYSActivitySystem.Instance().GetAcivity(m_nActivityID) as SYSActivityGoldCard;

    public void Init(UIActivityGoldCard window, UICardShow cards)
    {
        (m_kParent, m_kCardShowUI) = (window, cards);
        m_kGotCard = UICardFactory.RemoteCardIn(m_kGotCardPanel);
        m_kGotCard.Owner.SetActive(false);
        UIEventListener.Get(m_kChangeBtn).onClick = _ => onChange();
        UIEventListener.Get(m_kConfirm).onClick = _ => onChange();
        UIEventListener.Get(m_kContinueBtn).onClick = _ => onContinue();
    }

    public void WaitResult(int nActivityID)
    {
        StopAllRoutines();
        (m_nActivityID, m_bWatingResult, _isCounting) = (nActivityID, true, false);
        Array.ForEach([m_kGotDesc, m_kChangeBtn, m_kContinueBtn, m_kConfirm], static part => part.SetActive(false));
    }

    public void onChange()
    {
        m_kParent.OrNull()?.OnTitleReturnL();
        Owner.SetActive(false);
    }

    public void onContinue()
    {
        m_kParent.OrNull()?.RefreshUI();
        m_kParent.OrNull()?.SetPanelSelectMode();
        m_kCardShowUI.OrNull()?.CenterToIndex(m_kResult?.m_nCardIndex ?? 0);
        Owner.SetActive(false);
    }

    /// <summary>Another window has covered the count, which ended it.</summary>
    protected override void OnSwitchedOn()
    {
        if (_isCounting)
        {
            RunRoutine(CountUp(m_kResult!));
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_bWatingResult && Activity is { } activity && activity.GetResult() is { } result)
        {
            m_kResult = result;
            activity.DeleteResult();
            m_bWatingResult = false;
            Show(activity, result);
        }
    }

    private void Show(SYSActivityGoldCard activity, GoldCardResult result)
    {
        var card = new Card(activity.GetCardCsvID(result.m_nCardIndex), 1, 0, 0, 0, 0);
        m_kGotCard.OrNull()?.SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
        m_kGotCard.OrNull()?.Owner.SetActive(true);
        m_lblGotPercent.Owner.SetActive(true);
        m_kGotPercentTex.Owner.SetActive(true);
        m_lblGetDesc.text = ConstString.Lan("CongratulationsToGet") + card.Name();
        DebugEx.Log(string.Create(CultureInfo.InvariantCulture, $"ori percent: {result.m_nOriPercent}"));
        DebugEx.Log(string.Create(CultureInfo.InvariantCulture, $"cur percent: {result.m_nCurPercent}"));
        RunRoutine(CountUp(result));
    }

    private IEnumerator CountUp(GoldCardResult result)
    {
        _isCounting = true;
        var percent = result.m_nOriPercent;
        ShowPercent(percent);
        yield return null;
        yield return new WaitSeconds(StepSeconds);
        while (percent < result.m_nCurPercent)
        {
            ShowPercent(++percent);
            yield return new WaitSeconds(StepSeconds);
        }

        _isCounting = false;
        var isGot = percent >= Whole;
        m_kGotDesc.SetActive(isGot);
        m_kConfirm.SetActive(isGot);
        m_kChangeBtn.SetActive(!isGot);
        m_kContinueBtn.SetActive(!isGot);
        if (isGot)
        {
            m_kGotPercentTex.Owner.SetActive(false);
            m_lblGotPercent.Owner.SetActive(false);
        }
    }

    private void ShowPercent(int percent)
    {
        m_lblGotPercent.text = UTF8String.ActivityGoldCardPercentDesc(percent);
        m_kGotPercentTex.Filled = 1 - ((float)percent / Whole);
    }
}
