using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The stone fair: a ticket spins the first dial, and luck leads on to the second.</summary>
public class UILotteryStone : Component
{
    private const float FirstSpinSeconds = 1.6f;
    private const float EnterLuckSeconds = 1;
    private const float SecondSpinSeconds = 4.5f;
    private const float ResultAfter = 0.5f;
    private const float MultipliedAfter = 1;
    private const float MultipliedSeconds = 2.5f;
    private const float LuckGlintsEvery = 3;

    /// <summary>The slots of the dials by the server's fields, which count from 1.</summary>
    private static readonly int[] _firstSlots = [3, 1, 8, 4, 6, 9, 2, 0, 7, 5], _secondSlots = [0, 4, 3, 2, 1];

    [Layout] public SceneObject m_kFinger;
    [Layout] public SceneObject m_kLotteryMultiBtn;
    [Layout] public SceneObject m_ShowMultiType;
    [Layout] public UILabel m_kLotMultiLab;
    [Layout] public UILabel m_kLabNeedCount;
    [Layout] public SceneObject m_kLuckButton;
    [Layout] public UISlider m_kLuckPointBar;
    [Layout] public UILabel m_lLuckPoint;
    [Layout] public UILabel m_lMAXLuckPoint;
    [Layout] public UIStoneDial FirstPanel;
    [Layout] public UIStoneDial SecondPanel;
    [Layout] public SceneObject[] m_kListFx = [];

    private SceneObject? m_kCardShop;
    private int m_nActivityID;
    private int m_nConsumeNum = 1;

    /// <summary>The tickets of the last spin; 0 for a spin on luck.</summary>
    private int m_realLotCount;

    private float _sinceGlint;
    private Routine? _play;

    /// <summary>A result has come and the player hasn't been told yet. The luck button may start the next spin.</summary>
    private bool _isShowing;

    /// <summary>The effects, in the order of <see cref="m_kListFx"/>.</summary>
    public enum ELotPanelFX
    {
        ELPFX_None,
        ELPFX_Lottery,
        ELPFX_EnterLuck,
        ELPFX_Multi,
        ELPFX_GoldPoint,
        ELPFX_SilverPoint,
        ELPFX_LuckButton,
    }

    private SYSActivityLotteryStone? m_kActLotStone =>
        SYSActivitySystem.Instance().GetAcivity(m_nActivityID) as SYSActivityLotteryStone;

    private int m_nMaxLuckPoint => m_kActLotStone?.GetMaxLuckPoint() ?? 0;

    public void SetParent(SceneObject kCardShop) => m_kCardShop = kCardShop;

    public void SetActivityID(int nActivityID)
    {
        m_nActivityID = nActivityID;
        if (CSVActivity.Instance().GetItem(nActivityID) is { } fair)
        {
            StoneDial.Fields(fair, EPanelNum.EPN_One)
                .ForEach(field => FirstPanel.ShowPrize(GetLuckClip(field.Index), field.Prize, 100 - fair.nParam4));
            StoneDial.Fields(fair, EPanelNum.EPN_Two)
                .ForEach(field => SecondPanel.ShowPrize(GetLuckClipSecond(field.Index), field.Prize));
        }

        refreshUI();
    }

    public int GetLuckClip(int nIndex) => _firstSlots.ElementAtOrDefault(nIndex - 1);

    public int GetLuckClipSecond(int nIndex) => _secondSlots.ElementAtOrDefault(nIndex - 1);

    public void refreshUI()
    {
        var luck = SYSInfoSystem.Instance().GetLotLuckPoint();
        m_lLuckPoint.text = $"{luck:N0}";
        m_lMAXLuckPoint.text = $"/{m_nMaxLuckPoint:N0}";
        m_kLuckPointBar.value = (float)luck / Math.Max(1, m_nMaxLuckPoint);
        m_kLuckButton.SetActive(m_nMaxLuckPoint > 0 && luck >= m_nMaxLuckPoint);
        m_kLotteryMultiBtn.SetActive(true);
        m_kLotMultiLab.text = ConstString.Lan(m_nConsumeNum == 1 ? "EnterFiveMode" : "EnterSingleMode");
        m_ShowMultiType.SetActive(m_nConsumeNum > 1);
        m_kLabNeedCount.text = $"X {m_nConsumeNum}";
    }

    public void OnChangeMulti()
    {
        m_nConsumeNum = m_nConsumeNum == 1 ? StoneDial.Multiplied : 1;
        refreshUI();
    }

    public void OnReadyToLot()
    {
        if (!IsAnimationFinish(EPanelNum.EPN_One) || !IsAnimationFinish(EPanelNum.EPN_Two))
        {
            return;
        }

        Begin();
        if (DrawSteps.Holds(m_nConsumeNum, ERewardType.RT_LotTicket))
        {
            DrawSteps.Ask(ConstString.LanFormat("UseTicketToLottery", m_nConsumeNum), OnReqLottery);
        }
        else
        {
            DrawSteps.AskToBuy(ERewardType.RT_LotTicket, 0, OnShowBuyGoodsUI);
        }
    }

    public void OnReqLottery() => Send(StoneDial.TicketSpin, m_nConsumeNum);

    public void OnShowBuyGoodsUI() =>
        UIManager.Instance().ShowBuyGoodsUI(m_kCardShop, ERewardType.RT_LotTicket, 0, m_nConsumeNum);

    public void OnRequestLuckLot()
    {
        Begin();
        if (DrawSteps.CanPay(m_nMaxLuckPoint, ERewardType.RT_LuckPoint))
        {
            Send(StoneDial.LuckSpin, 0);
            m_kLuckButton.SetActive(false);
        }
    }

    public void OnPlayResultAnimation(int nPanel, int nIndex)
    {
        if ((EPanelNum)nPanel is EPanelNum.EPN_One or EPanelNum.EPN_Two)
        {
            StopRoutine(_play);
            TellReward();
            _isShowing = true;
            _play = RunRoutine(Play(nPanel, nIndex));
        }
    }

    public bool IsAnimationFinish(EPanelNum ePanel) => ePanel switch
    {
        EPanelNum.EPN_One => !FirstPanel.IsTurning,
        EPanelNum.EPN_Two => !SecondPanel.IsTurning,
        _ => false,
    };

    public void PlayEffect(ELotPanelFX eKind) => m_kListFx[(int)eKind - 1].Restart();

    /// <summary>All but the one on the luck button.</summary>
    public void CloseHideObject() => Array.ForEach(m_kListFx[..^1], static effect => effect.SetActive(false));

    public void FinishAnimation()
    {
        CloseHideObject();
        refreshUI();
        TellReward();
    }

    public void ShowReward()
    {
        if (m_kActLotStone?.GetRecordResData() is { } won)
        {
            SYSInfoSystem.Instance().AddNotice((int)won.eType, won.nCount, (int)ERewardSourceType.RST_Lottery_Stone, 0);
        }
    }

    /// <summary>The button of a full bar calls for attention again and again.</summary>
    protected override void OnEveryFrame()
    {
        _sinceGlint = m_kLuckButton.Active ? _sinceGlint + FrameTime.Delta : 0;
        if (_sinceGlint >= LuckGlintsEvery)
        {
            _sinceGlint = 0;
            PlayEffect(ELotPanelFX.ELPFX_LuckButton);
        }
    }

    protected override void OnFirstFrame() =>
        SetActivityID(SYSActivitySystem.Instance().GetActivityIDByType(EActivityType.EAT_LotteryStone));

    protected override void OnSwitchedOn()
    {
        MessageHelper.AddListener<int, int>(MessageName.MN_LotStoneResult, OnPlayResultAnimation);
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        FinishAnimation();
    }

    protected override void OnSwitchedOff()
    {
        MessageHelper.RemoveListener<int, int>(MessageName.MN_LotStoneResult, OnPlayResultAnimation);
        TellReward();
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
    }

    /// <summary>At the end of the show, or before it when the player leaves or spins again.</summary>
    private void TellReward()
    {
        if (_isShowing)
        {
            _isShowing = false;
            ShowReward();
        }
    }

    private static void Sound(string name) =>
        AudioPlayer.Play(AUDIO_TYPE.AT_LotteryStone, $"Audio/UIAudio/{name}", false, 1, null);

    private void Begin()
    {
        m_kFinger.SetActive(false);
        ShowDial(FirstPanel);
    }

    private void ShowDial(UIStoneDial dial)
    {
        FirstPanel.Owner.SetActive(dial == FirstPanel);
        SecondPanel.Owner.SetActive(dial == SecondPanel);
    }

    private void Send(int kind, int tickets)
    {
        if (m_kActLotStone is { } fair && fair.IsOpen())
        {
            m_realLotCount = tickets;
            fair.SendLotRequest(kind, tickets, ShowAgain);
        }
        else
        {
            SYSInfoSystem.ToastKey("out_of_buy_period");
        }

        // The luck button hides while its spin is under way.
        void ShowAgain()
        {
            if (this != null)
            {
                refreshUI();
            }
        }
    }

    private IEnumerator Play(int panel, int index)
    {
        var isLucky = panel == (int)EPanelNum.EPN_Two;
        if (isLucky)
        {
            m_kLuckButton.SetActive(false);
            m_kLotteryMultiBtn.SetActive(false);
            FirstPanel.Spin(GetLuckClip(StoneDial.LuckField), EnterLuckSeconds);
            PlayEffect(ELotPanelFX.ELPFX_EnterLuck);
            Sound("GoodLuck");
            yield return new WaitSeconds(EnterLuckSeconds);
            ShowDial(SecondPanel);
        }

        var (dial, slot, seconds) = isLucky
            ? (SecondPanel, GetLuckClipSecond(index), SecondSpinSeconds)
            : (FirstPanel, GetLuckClip(index), FirstSpinSeconds);
        dial.Spin(slot, seconds);
        PlayEffect(ELotPanelFX.ELPFX_Lottery);
        Sound(isLucky ? "SecondPanel" : "FirstPanel");
        yield return new WaitSeconds(seconds);
        PlayEffect(isLucky ? ELotPanelFX.ELPFX_GoldPoint : ELotPanelFX.ELPFX_SilverPoint);
        yield return new WaitSeconds(ResultAfter);
        if (m_realLotCount == StoneDial.Multiplied)
        {
            yield return new WaitSeconds(MultipliedAfter);
            PlayEffect(ELotPanelFX.ELPFX_Multi);
            Sound("FiveMulti");
            yield return new WaitSeconds(MultipliedSeconds);
        }

        FinishAnimation();
    }
}
