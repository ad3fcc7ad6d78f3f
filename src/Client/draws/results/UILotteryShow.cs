using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>Reveals a draw: four cards lie face down, the player turns one, and its general is shown large.</summary>
public class UILotteryShow : Component
{
    private const string CAPTURE_KEY = "DUVSingle.png";
    private const float DealSeconds = 1;
    private const float BurnsAfter = 0.1f;
    private const float SharesAfter = 1;
    private const float RevealSeconds = 1.5f;
    private const float PicksAgainAfter = 1.6f;
    private const float MarksCellsAfter = 1.1f;
    private const float SheetSeconds = 3.5f;
    private const float CardScale = 0.65f;
    private const int VoicedQuality = 4;
    private const int PlainestGlory = 4;

    [Layout] public SceneObject m_kSelectPanel;
    [Layout] public SceneObject[] m_kAnimation = [];
    [Layout] public UITexCutoff[] m_kCardBackList = [];

    /// <summary>Where the four faces lie, under their backs.</summary>
    [Layout] public SceneObject[] m_kCardList = [];
    [Layout] public UIQualityLight m_kSelectEffect;
    [Layout] public SceneObject m_kLabHint;
    [Layout] public SceneObject m_kSingleCardPanel;
    [Layout] public UIQualityLight _openEffect;
    [Layout] public SceneObject m_kSpriteBigCardNew;

    /// <summary>What bursts from a gold card, from a diamond and from a shining star.</summary>
    [Layout] public SceneObject[] m_kGlories = [];
    [Layout] public SceneObject m_kSpriteNewTxtTween;
    [Layout] public SceneObject m_kCardDetail;
    [Layout] public UILabel m_kLabel1;
    [Layout] public UILabel m_kLabel2;
    [Layout] public UILabel m_kLabelName;
    [Layout] public SceneObject m_kLabContinue;
    [Layout] public SceneObject m_kBtnShare;
    [Layout] public SceneObject m_kSheetPanel;
    [Layout] public UISheetBoard m_kSheet;

    private OnClick? m_kClicker;
    private Dealer? m_kFinishDealer;
    private UIShareHide? m_kUIShareHide;
    private bool m_bSingleCardShowMode;
    private bool m_bSingleCardBgrEnable;
    private bool m_bCardBackMoving;
    private bool isWaiting;
    private int m_nCurSelectIndex = -1;
    private Card? m_kRealCard;
    private bool m_bShowGotCard;
    private bool m_bGotCard;

    /// <summary>The sheet before the draw, which a last cell replaces.</summary>
    private int m_SheetIdPre;

    /// <summary>Sends the draw; true when the request went out.</summary>
    public delegate bool OnClick(SceneObject? back);

    public delegate void Dealer();

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    public void Init(bool singlecard)
    {
        m_bSingleCardShowMode = singlecard;
        m_kSelectPanel.SetActive(!singlecard);
        if (!singlecard)
        {
            PrepareClick();
        }
    }

    public void AddToPanel(SceneObject? panel) => UIManager.Instance().AddChild(panel, Owner);

    public void SetClicker(OnClick? clicker) => m_kClicker = clicker;

    public void SetFinishDealer(Dealer? dealer) => m_kFinishDealer = dealer;

    /// <summary>Made when it is first wanted: most channels have no sharing.</summary>
    public UIShareHide? GetShareHide() => m_kUIShareHide = m_kUIShareHide.OrNull() ??
        ResourceMgr.SyncLoadResource("Prefab/UI_Share_Hide_Prefab", true, false).OrNull()?.Get<UIShareHide>().PlaceUnder(Owner);

    public void RandomClickIndex() => m_nCurSelectIndex = Chance.Range(0, m_kCardBackList.Length);

    public void PrepareClick()
    {
        for (var i = 0; i < m_kAnimation.Length; i++)
        {
            m_kCardList[i].SetActive(false);
            m_kCardBackList[i].Owner.SetActive(true);
            m_kCardBackList[i].SetPercent(1);
            m_kAnimation[i].Restart();
        }

        (m_nCurSelectIndex, m_bCardBackMoving, m_SheetIdPre) = (-1, true, Draws.GetCurSheetId());
        m_kSelectEffect.Owner.SetActive(false);
        m_kLabHint.SetActive(true);
        CallLater(nameof(EnableSelectClick), DealSeconds);
    }

    public void TurnBackCards() => PrepareClick();

    public void EnableSelectClick() => m_bCardBackMoving = false;

    public void OnEnableSelectClick() => isWaiting = false;

    public void EnableSingleCardBgrClick() => m_bSingleCardBgrEnable = true;

    public void DisableSingleCardBgrClick() => m_bSingleCardBgrEnable = false;

    public void LotteryCardsShow(Card realCard, IReadOnlyList<Card> lieCards, bool bShowGotCard, bool bGotCard) =>
        ShowLotteryResult(realCard, lieCards, bShowGotCard, bGotCard);

    /// <param name="bShowGotCard">Shows a general large even if he isn't new.</param>
    /// <param name="bGotCard">He isn't new.</param>
    public void ShowLotteryResult(Card realCard, IReadOnlyList<Card> lieCards, bool bShowGotCard, bool bGotCard)
    {
        if (!m_bSingleCardShowMode)
        {
            LayFaces(realCard, lieCards);
        }

        // By delayed calls, since the store can cover the show, and must not end it.
        (m_kRealCard, m_bShowGotCard, m_bGotCard) = (realCard, bShowGotCard, bGotCard);
        foreach (var (step, seconds) in new[]
        {
            (nameof(Burn), BurnsAfter), (nameof(ShowBtnShare), SharesAfter), (nameof(ShowSingleCard), RevealSeconds),
        })
        {
            CancelCalls(step);
            CallLater(step, seconds);
        }
    }

    public void Burn() => m_kCardBackList.ElementAtOrDefault(m_nCurSelectIndex)?.PlayAnimation(1);

    /// <summary>The general large, if he is to be shown so, else the end of the show.</summary>
    public void ShowSingleCard()
    {
        Array.ForEach(m_kCardBackList, static back => back.Owner.SetActive(false));
        PlayCardSound(m_kRealCard!.GetCsvId());
        if (m_bShowGotCard || !m_bGotCard)
        {
            ShowCardCenter(m_kRealCard, !m_bGotCard);
        }
        else
        {
            DoFinshDealerContainsSheet();
        }
    }

    public void PlayCardSound(int nCsvId)
    {
        if (CSVCard.Instance().GetItem(nCsvId) is { nQuality: VoicedQuality } row)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_CARD, row.strSkillVoice, false, 1, null);
        }
    }

    public void ShowBtnShare() => m_kBtnShare.SetActive(DrawSharing.IsOffered);

    /// <summary>Ticks off the cells of this draw.</summary>
    public void DoSheetObtain()
    {
        var fresh = Draws.SheetGetObtainPos();
        m_kSheet.Show(m_SheetIdPre, [.. Draws.SheetGetObtainPreList(), .. fresh], fresh);
        Draws.SheetObtainListUpdate();
    }

    public void DoFinishDealer()
    {
        m_kSheetPanel.SetActive(false);
        m_kFinishDealer?.Invoke();
    }

    protected override void OnFirstFrame()
    {
        this.Listen<string, string>(MessageName.MN_CAPTURE_SCREEN_SUCCESS, OnCaptureCamera);
        this.WhenChanged(static () => Draws.Refusals, OnEnableSelectClick);
    }

    protected void OnSelectBgrClick(SceneObject back)
    {
        if (isWaiting || m_bCardBackMoving)
        {
            return;
        }

        m_nCurSelectIndex = Array.FindIndex(m_kCardBackList, one => one.Owner == back);
        isWaiting = m_kClicker?.Invoke(back) ?? true;
        if (isWaiting)
        {
            AudioPlayer.PlayExternal(AUDIO_TYPE.AT_NPC, "Audio/UIAudio/Lottery/open", false, 1, null);
        }
    }

    protected void OnCardGeneralClick()
    {
        if (m_bSingleCardBgrEnable)
        {
            DisableSingleCardBgrClick();
            m_kSingleCardPanel.SetActive(false);
            DoFinshDealerContainsSheet();
        }
    }

    protected void OnBtnShareClick()
    {
        DrawSharing.Capture(GetShareHide(), CAPTURE_KEY, m_kLabContinue);
        m_kBtnShare.SetActive(false);
    }

    private void OnCaptureCamera(string strKey, string strPath)
    {
        if (strKey == CAPTURE_KEY)
        {
            DrawSharing.Show(m_kUIShareHide, strKey, strPath);
        }

        ShowBtnShare();
    }

    private void LayFaces(Card drawn, IReadOnlyList<Card> others)
    {
        m_nCurSelectIndex = Math.Max(0, m_nCurSelectIndex);
        var faces = others.Take(m_kCardList.Length - 1).ToList();
        faces.Insert(Math.Min(m_nCurSelectIndex, faces.Count), drawn);
        foreach (var (place, card) in m_kCardList.Zip(faces))
        {
            place.SetActive(true);
            card.ShowIn(place, CardScale);
            UIManager.Instance().SetWidgetGray(place, card != drawn);
        }

        m_kLabHint.SetActive(false);
        m_kSelectEffect.Transform.LocalPosition = m_kAnimation[m_nCurSelectIndex].Transform.LocalPosition;
        m_kSelectEffect.Show(drawn.CsvCard?.nQuality ?? 0);
        isWaiting = true;
        CancelCalls(nameof(OnEnableSelectClick));
        CallLater(nameof(OnEnableSelectClick), PicksAgainAfter);
    }

    private void ShowCardCenter(Card card, bool bNew)
    {
        var (cards, quality) = (SYSCardSystem.Instance(), card.CsvCard?.nQuality ?? 0);
        m_kSingleCardPanel.SetActive(true);
        UIEventListener.Get(card.ShowIn(m_kSpriteBigCardNew, 1).Owner).onClick = _ => OnCardGeneralClick();
        _openEffect.Show(quality);
        foreach (var (place, glory) in m_kGlories.Index())
        {
            glory.SetActive(place == quality - PlainestGlory);
        }

        m_kLabelName.text = $"{ConstString.Lan("Get")}{cards.GetCardQualityName(quality)} {card.CsvCard?.strName}";
        m_kSpriteNewTxtTween.SetActive(bNew);
        m_kCardDetail.SetActive(bNew);
        var collected = cards.CollectCount() + (cards.Collected(card.GetCsvId()) ? 0 : 1);
        var percent = FormattableString.Invariant($"{collected * 100f / CSVCard.Instance().m_kItems.Count:0.00}");
        m_kLabel1.text = ConstString.LanFormat("CardCollect", collected);
        m_kLabel2.text = ConstString.LanFormat("Label2TextFormat", ConstString.Lan("CardCollectPercent"), percent);
        CallLater(nameof(EnableSingleCardBgrClick), RevealSeconds);
    }

    private void DoFinshDealerContainsSheet()
    {
        if (Draws.GetLotType() == (int)ECardLotteryType.CLT_Sheet)
        {
            DoSheetFinish();
        }
        else
        {
            DoFinishDealer();
        }
    }

    private void DoSheetFinish()
    {
        m_kSheetPanel.SetActive(true);
        m_kSheet.Show(m_SheetIdPre, Draws.SheetGetObtainPreList(), []);
        CallLater(nameof(DoSheetObtain), MarksCellsAfter);
        CallLater(nameof(DoFinishDealer), SheetSeconds);
    }
}
