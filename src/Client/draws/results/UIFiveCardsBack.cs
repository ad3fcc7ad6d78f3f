using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The five cards of a large draw, to be turned one by one or all at once, and then drawn again.</summary>
public class UIFiveCardsBack : UICardDrawWindow
{
    private const string CAPTURE_KEY = "WeChatShareFive.png";
    private const int m_kCardsNumber = SYSLotteryCard.CardsOfLargeDraw;
    private const float CardScale = 0.4325307f;
    private const float FadeInSeconds = 3;
    private const float Stagger = 0.015f;
    private const float EntersAfter = 0.1f;
    private const float LiesAfter = 1;
    private const float OpensAfter = 1.3f;
    private const float BurnSpeed = 0.8f;
    private const float SharesAfter = 1.5f;
    private const float OffersMoreAfter = 2;
    private const float FadeByFrame = 0.02f;
    private const float PauseSeconds = 1;
    private const int Gold = 4;
    private const int PlaceOfTurning = 444, PlaceOfMore = 130;

    /// <summary>The backs are all but there when those that can be turned take their place.</summary>
    private static readonly ValueCurve _appearing = Easing.Curve(static t => 1 - MathF.Pow(1 - t, 8));

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIDrawPanel m_kCardsPanel;
    [Layout] public SceneObject m_kFxKapaiRoot_b;
    [Layout] public SceneObject m_kFxKapaiRoot_y;
    [Layout] public SceneObject m_kFxKapaiRoot_in;
    [Layout] public SceneObject m_kFxKapaiRoot_in2;
    [Layout] public SceneObject m_kFxCardSelectRoot;
    [Layout] public SceneObject[] m_kRealCard = [];
    [Layout] public SceneObject[] m_kCardList = [];
    [Layout] public UIQualityLight[] m_kLights = [];
    [Layout] public UIPicture[] m_kCardBackShow = [];
    [Layout] public UITexCutoff[] m_kCardBackFire = [];
    [Layout] public SceneObject m_kBtn_LotteryMode;
    [Layout] public SceneObject m_kTxt_openAll;
    [Layout] public SceneObject m_kTxt_oneMore;
    [Layout] public SceneObject m_kBtnShare;

    public List<SYSLotteryCard.CardStatus> m_Cards = [];

    /// <summary>The places that still lie face down.</summary>
    private readonly List<int> m_lnClicks = [];
    private UILotteryShow? m_kLotteryShow;
    private bool m_bSingleCardShowing;
    private bool _takesTaps;

    /// <summary>Five more are paid for, and the answer isn't there yet.</summary>
    private bool _isDrawing;

    /// <summary>The cards leave, and the next ones aren't dealt yet.</summary>
    private bool _isChanging;

    private bool isAllSelect => m_lnClicks.Count == 0;

    public void OnCardClick(SceneObject go)
    {
        var place = Array.IndexOf(m_kRealCard, go);
        if (m_bSingleCardShowing || !_takesTaps || !m_lnClicks.Contains(place))
        {
            return;
        }

        Turn([place]);
        m_bSingleCardShowing = true;
        m_kLotteryShow.OrNull()?.LotteryCardsShow(CardAt(place), [], true, m_Cards[place].newCard);
    }

    public void OnLotteryCardModeClick()
    {
        if (m_bSingleCardShowing)
        {
            return;
        }

        if (isAllSelect)
        {
            DrawAgain();
        }
        else
        {
            Turn([.. m_lnClicks]);
            CallLater(nameof(ShowBtnShare), SharesAfter);
        }
    }

    public void OnSingleShowFinish() => m_bSingleCardShowing = false;

    public void EnableCards() => _takesTaps = true;

    public void DisableCards() => _takesTaps = false;

    public void showBtn_LotteryMode()
    {
        m_kTxt_oneMore.SetActive(isAllSelect);
        m_kTxt_openAll.SetActive(!isAllSelect);

        // A player who goes on tapping to turn the cards must not pay for five more.
        m_kBtn_LotteryMode.Transform.LocalPosition =
            m_kBtn_LotteryMode.Transform.LocalPosition with { X = isAllSelect ? PlaceOfMore : PlaceOfTurning };
        m_kBtn_LotteryMode.GetOrAdd<UIGoKey>().pays = isAllSelect;
        ShowButtons(true);
    }

    public void ShowBtnShare() => m_kBtnShare.SetActive(DrawSharing.IsOffered);

    public void OnBtnShareClick()
    {
        DrawSharing.Capture(m_kLotteryShow.OrNull()?.GetShareHide(), CAPTURE_KEY);
        m_kBtnShare.SetActive(false);
        ShowButtons(false);
    }

    public void OnCaptureCamera(string strKey, string strPath)
    {
        if (strKey == CAPTURE_KEY)
        {
            DrawSharing.Show(m_kLotteryShow.OrNull()?.GetShareHide(), strKey, strPath);
        }

        ShowBtnShare();
        ShowButtons(true);
    }

    /// <summary>The way to the store's resources.</summary>
    public void OnConfirmToShop() => DrawSteps.Open(FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_Resource);

    public bool tryBuyOne() => DrawSteps.Send();

    public override void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_FiveCards);

    /// <summary>Takes the cards of the last draw and deals them face down.</summary>
    public void ShowBack()
    {
        if (Draws.GetShowCards() is not { Count: m_kCardsNumber } drawn)
        {
            return;
        }

        _isChanging = false;
        m_Cards = [.. drawn];
        m_lnClicks.AddRange(Enumerable.Range(0, m_kCardsNumber));
        m_kCardsPanel.Alpha = 1;
        AudioPlayer.Play(AUDIO_TYPE.AT_NPC, "Audio/UIAudio/Lottery/appear", false, 1, null);
        foreach (var (place, back) in m_kCardBackShow.Index())
        {
            back.Owner.SetActive(true);
            back.Alpha = 0;
            var fade = TweenFade.Begin(back.Owner, FadeInSeconds, 1);
            (fade.delay, fade.realTime, fade.curve) = (place * Stagger, false, _appearing);
            RunRoutine(ShowFxIn(place));
        }

        CallLater(nameof(OnTweenFinished), LiesAfter);
        CallLater(nameof(EnableCards), OpensAfter);
    }

    public void OnTweenFinished()
    {
        for (var place = 0; place < m_kCardsNumber; place++)
        {
            m_kCardBackFire[place].SetPercent(1);
            m_kCardBackShow[place].Owner.SetActive(false);
            if (QualityAt(place) >= Gold)
            {
                m_kLights[place].Show(QualityAt(place));
            }
        }

        showFx_CardQuality();
        showBtn_LotteryMode();
    }

    /// <summary>Good generals show through their backs.</summary>
    public void showFx_CardQuality()
    {
        for (var place = 0; place < m_kCardsNumber; place++)
        {
            var quality = m_lnClicks.Contains(place) ? QualityAt(place) : 0;
            Part(m_kFxKapaiRoot_y, place)?.SetActive(quality == Gold);
            Part(m_kFxKapaiRoot_b, place)?.SetActive(quality > Gold);
        }
    }

    public void resetFiveCardsState()
    {
        for (var place = 0; place < m_kCardsNumber; place++)
        {
            foreach (var effect in new[]
            {
                m_kFxKapaiRoot_b, m_kFxKapaiRoot_y, m_kFxKapaiRoot_in, m_kFxKapaiRoot_in2, m_kFxCardSelectRoot,
            })
            {
                Part(effect, place)?.SetActive(false);
            }

            m_kCardList[place].SetActive(false);
            m_kLights[place].Owner.SetActive(false);
            m_kCardBackShow[place].Owner.SetActive(false);
            m_kCardBackFire[place].SetPercent(0);
        }
    }

    protected override void OnFirstFrame()
    {
        m_kLotteryShow = UICardFactory.GetUILotteryCardItem(true);
        m_kLotteryShow.OrNull()?.AddToPanel(m_kAnchor);
        m_kLotteryShow.OrNull()?.SetFinishDealer(OnSingleShowFinish);
        AddBars(m_kAnchor);
        this.Listen<string, string>(MessageName.MN_CAPTURE_SCREEN_SUCCESS, OnCaptureCamera);
        this.WhenChanged(static () => Draws.GetDirty(), getNewCards);
        this.WhenChanged(static () => Draws.Refusals, OnRefused);
        resetFiveCardsState();
        ShowBack();
    }

    // The store may have covered the change, which ends it.
    protected override void OnSwitchedOn()
    {
        if (_isChanging)
        {
            resetFiveCardsState();
            ShowBack();
        }
    }

    protected override void OnSwitchedOff() => DrawSteps.RefreshShop();

    /// <summary>An effect has a part for each place.</summary>
    private static SceneObject? Part(SceneObject effect, int place) => MotorTools.FindRecursive(effect, $"Card{place + 1}");

    private Card CardAt(int place) => new(m_Cards[place].cardId, m_Cards[place].cardLevel, m_Cards[place].cardAdv, 0, 0, 0);

    private int QualityAt(int place) => CSVCard.Instance().GetItem(m_Cards[place].cardId)?.nQuality ?? 0;

    private void ShowButtons(bool shown)
    {
        m_kBtn_LotteryMode.SetActive(shown);
        m_kBtnChangeMode.SetActive(shown && isAllSelect);
    }

    private void Turn(List<int> places)
    {
        foreach (var place in places)
        {
            m_lnClicks.Remove(place);
            m_kCardList[place].SetActive(true);
            CardAt(place).ShowIn(m_kCardList[place], CardScale);
            m_kLights[place].Show(QualityAt(place));
            Part(m_kFxCardSelectRoot, place)?.SetActive(true);
            m_kCardBackFire[place].PlayAnimation(BurnSpeed);
        }

        showFx_CardQuality();
        AudioPlayer.Play(AUDIO_TYPE.AT_NPC, "Audio/UIAudio/Lottery/open", false, 1, null);
        if (isAllSelect)
        {
            // Until it says "again" the button must not draw again.
            ShowButtons(false);
            CallLater(nameof(showBtn_LotteryMode), OffersMoreAfter);
            Draws.ShowCardsComplete();
        }
    }

    private void DrawAgain()
    {
        m_kBtnShare.SetActive(false);
        if (CSVLotteryType.Instance().GetItem(Draws.GetLotType()) is null)
        {
            DebugEx.LogError($"UnExist Lottery type:{Draws.GetLotType()}");
        }
        else if (HoldsTallies() && tryBuyOne())
        {
            _isDrawing = true;
            ShowButtons(false);
            DisableCards();
        }
    }

    private IEnumerator ShowFxIn(int place)
    {
        yield return new WaitSeconds(EntersAfter + place * Stagger);
        Part(m_kFxKapaiRoot_in, place)?.Restart();
    }

    /// <summary>Takes the answer, however late it comes.</summary>
    private void getNewCards()
    {
        if (!_isDrawing)
        {
            return;
        }

        (_isDrawing, _isChanging) = (false, true);
        AudioPlayer.Play(AUDIO_TYPE.AT_NPC, "Audio/UIAudio/Lottery/disappear", false, 1, null);
        for (var place = 0; place < m_kCardsNumber; place++)
        {
            Part(m_kFxKapaiRoot_in2, place)?.Restart();
        }

        RunRoutine(HideRealCards());
    }

    private void OnRefused()
    {
        if (_isDrawing)
        {
            _isDrawing = false;
            showBtn_LotteryMode();
        }
    }

    private IEnumerator HideRealCards()
    {
        while (m_kCardsPanel.Alpha > 0)
        {
            m_kCardsPanel.Alpha = MathF.Max(0, m_kCardsPanel.Alpha - FadeByFrame);
            yield return null;
        }

        resetFiveCardsState();
        yield return new WaitSeconds(PauseSeconds);
        ShowBack();
    }
}
