/*
 * Runs the reveal of a draw, either with four backs to choose from or, in single card mode,
 * straight to the result. Init sets the mode and PrepareClick deals the backs; a click on one
 * calls m_kClicker to send the draw. The owner later passes the result to ShowLotteryResult, whose
 * routine Reveal turns the cards and may show the drawn one large. The finish dealer is called at
 * the end: at once without the large card, otherwise when the player clicks it away. The flags
 * isWaiting and m_bCardBackMoving together block clicks on the backs.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Reveals a draw: four cards lie face down, the player turns one, and a new general is shown large.</summary>
public class UILotteryShow : Component
{
    private const float DealSeconds = 1;
    private const float RevealSeconds = 1.5f;
    /// <summary>
    /// Seconds until the backs accept clicks again if no result has come.
    /// </summary>
    private const float Patience = 5;
    private const float CardScale = 0.62f;
    /// <summary>
    /// Reveal plays the skill voice for exactly this quality, not for higher ones.
    /// </summary>
    private const int VoicedQuality = 4;

    /// <summary>
    /// Name parts of the CardQuality text keys, in order of quality; quality 1 is at index 0.
    /// </summary>
    private static readonly string[] _qualities = ["White", "Black", "Silver", "Gold", "Diamond", "ShiningStar"];

    [Layout] public SceneObject m_kSelectPanel;
    [Layout] public SceneObject[] m_kAnimation = [];
    [Layout] public SceneObject[] m_kCardBackList = [];

    /// <summary>Where the four faces lie, under their backs.</summary>
    [Layout] public SceneObject[] m_kCardList = [];
    [Layout] public SceneObject m_kSelectEffect;
    [Layout] public SceneObject m_kLabHint;
    [Layout] public SceneObject m_kSingleCardPanel;
    [Layout] public SceneObject m_kSpriteBigCardNew;
    [Layout] public SceneObject m_kSpriteNewTxtTween;
    [Layout] public SceneObject m_kCardDetail;
    [Layout] public UILabel m_kLabel1;
    [Layout] public UILabel m_kLabel2;
    [Layout] public UILabel m_kLabelName;

    private OnClick? m_kClicker;
    private Dealer? m_kFinishDealer;
    /// <summary>
    /// Set by Init; when true, Reveal skips the backs and all turning.
    /// </summary>
    private bool m_bSingleCardShowMode;
    /// <summary>
    /// True only while a click may close the large card.
    /// </summary>
    private bool m_bSingleCardBgrEnable;
    /// <summary>
    /// True from PrepareClick until the deal is over, DealSeconds later.
    /// </summary>
    private bool m_bCardBackMoving;
    /// <summary>
    /// True while a draw is under way: from the click that sent it until Reveal has turned the
    /// cards or Patience has run out.
    /// </summary>
    private bool isWaiting;
    /// <summary>
    /// Place of the chosen back, -1 before a choice.
    /// </summary>
    private int m_nCurSelectIndex = -1;

    /// <summary>Sends the draw; true when the request went out.</summary>
    public delegate bool OnClick(SceneObject? back);

    public delegate void Dealer();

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

    public UIShareHide? GetShareHide()
    {
        Unfinished.Request();
        return null;
    }

    /// <summary>
    /// Chooses a place without a click; the upper bound is the number of backs. PrepareClick resets
    /// the choice to -1, so call this after it.
    /// </summary>
    public void RandomClickIndex() => m_nCurSelectIndex = Chance.Range(0, m_kCardBackList.Length);

    /// <summary>
    /// Puts the table back to its start for another draw. The three arrays are walked with one
    /// index, so m_kCardList and m_kCardBackList need at least as many entries as m_kAnimation.
    /// </summary>
    public void PrepareClick()
    {
        for (var i = 0; i < m_kAnimation.Length; i++)
        {
            // Switched off here and on again below, so that the object is enabled anew for each
            // deal.
            m_kAnimation[i].SetActive(false);
            m_kCardList[i].SetActive(false);
            m_kCardBackList[i].SetActive(true);
            // Turn narrows a back to zero width, so the scale must be restored before the back can
            // be seen again.
            m_kCardBackList[i].Transform.LocalScale = Vector3.One;
            m_kAnimation[i].SetActive(true);
        }

        (m_nCurSelectIndex, m_bCardBackMoving) = (-1, true);
        m_kSelectEffect.SetActive(false);
        m_kLabHint.SetActive(true);
        CallLater(nameof(EnableSelectClick), DealSeconds);
    }

    public void EnableSelectClick() => m_bCardBackMoving = false;

    public void OnEnableSelectClick() => isWaiting = false;

    public void LotteryCardsShow(Card realCard, IReadOnlyList<Card> lieCards, bool bShowGotCard, bool bGotCard) =>
        ShowLotteryResult(realCard, lieCards, bShowGotCard, bGotCard);

    /// <summary>
    /// The drawn card is shown large when the caller asks for it or when it is new. Only a card
    /// already owned, with bShowGotCard false, goes without.
    /// </summary>
    public void ShowLotteryResult(Card realCard, IReadOnlyList<Card> lieCards, bool bShowGotCard, bool bGotCard) =>
        RunRoutine(Reveal(realCard, lieCards, bShowGotCard || !bGotCard, !bGotCard));

    public void DoFinishDealer() => m_kFinishDealer?.Invoke();

    protected void OnSelectBgrClick(SceneObject back)
    {
        if (isWaiting || m_bCardBackMoving)
        {
            return;
        }

        m_nCurSelectIndex = Array.IndexOf(m_kCardBackList, back);
        // Without a clicker the request counts as sent. If the clicker returns false, isWaiting
        // stays false and the player can click again at once.
        isWaiting = m_kClicker?.Invoke(back) ?? true;
        if (isWaiting)
        {
            AudioPlayer.PlayExternal(AUDIO_TYPE.AT_NPC, "Audio/UIAudio/Lottery/open", false, 1, null);

            // A draw that the server refuses has no reply.
            CallLater(nameof(OnEnableSelectClick), Patience);
        }
    }

    /// <summary>
    /// Clicks before Reveal has set the flag do nothing. Clearing it first means that one showing
    /// calls the finish dealer only once from here.
    /// </summary>
    protected void OnCardGeneralClick()
    {
        if (m_bSingleCardBgrEnable)
        {
            m_bSingleCardBgrEnable = false;
            m_kSingleCardPanel.SetActive(false);
            DoFinishDealer();
        }
    }

    /// <summary>
    /// Reuses a face already below the place, even an inactive one, and asks the factory only when
    /// there is none. A null face is passed over.
    /// </summary>
    private static void ShowCard(SceneObject place, Card card, float scale)
    {
        var face = place.GetBelow<UIRemoteCard>(true) ?? UICardFactory.GetUIRemoteCard();
        MotorTools.AddChild(place, face?.Owner)?.SetActive(true);
        face?.Transform.LocalScale = new Vector3(scale, scale, 1);
        face?.SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
        face?.SetNguid(SYSLotteryCard.Instance().GetLotteryNguidByCsvid(card.GetCsvId()));
    }

    private IEnumerator Reveal(Card drawn, IReadOnlyList<Card> others, bool showsLarge, bool isNew)
    {
        if (!m_bSingleCardShowMode)
        {
            // The reply is here, so the Patience timer must not free the backs in the middle of
            // the reveal.
            CancelCalls(nameof(OnEnableSelectClick));
            isWaiting = true;
            // With no choice made, the index -1 becomes 0 and the first card is turned.
            var picked = Math.Max(0, m_nCurSelectIndex);
            m_kLabHint.SetActive(false);
            m_kSelectEffect.Transform.LocalPosition = m_kAnimation[picked].Transform.LocalPosition;
            m_kSelectEffect.SetActive(true);
            RunRoutine(Turn(picked, drawn));
            yield return new WaitSeconds(RevealSeconds / 2);
            // Deals the other cards to the remaining places in order: with place 1 picked, they go
            // to 0, 2 and 3. Zip stops at the shorter side, so surplus cards or places are
            // ignored.
            foreach (var (place, card) in Enumerable.Range(0, m_kCardList.Length).Where(place => place != picked).Zip(others))
            {
                RunRoutine(Turn(place, card));
            }
        }

        // With four cards this is the second half of the wait: 0.75 s before the others turn and
        // 0.75 s after, 1.5 s in all, as in single card mode.
        yield return new WaitSeconds(m_bSingleCardShowMode ? RevealSeconds : RevealSeconds / 2);
        isWaiting = false;
        if (CSVCard.Instance().GetItem(drawn.GetCsvId()) is { nQuality: VoicedQuality } row)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_CARD, row.strSkillVoice, false, 1, null);
        }

        if (!showsLarge)
        {
            DoFinishDealer();
            yield break;
        }

        ShowCardCenter(drawn, isNew);
        yield return new WaitSeconds(RevealSeconds);
        // The large card can be clicked away only after it has been up for RevealSeconds.
        m_bSingleCardBgrEnable = true;
    }

    /// <summary>
    /// Narrows the back to zero width in 0.15 s, then swaps it for the face. The swap has to wait
    /// for the tween, or the back would vanish before it had narrowed.
    /// </summary>
    private IEnumerator Turn(int place, Card card)
    {
        var narrowing = TweenScale.Begin(m_kCardBackList[place], RevealSeconds / 10, new Vector3(0, 1, 1));
        narrowing.realTime = false;
        yield return new WaitSeconds(narrowing.duration);
        m_kCardBackList[place].SetActive(false);
        m_kCardList[place].SetActive(true);
        ShowCard(m_kCardList[place], card, CardScale);
    }

    private void ShowCardCenter(Card card, bool bNew)
    {
        var (cards, row) = (SYSCardSystem.Instance(), CSVCard.Instance().GetItem(card.GetCsvId()));
        m_kSingleCardPanel.SetActive(true);
        ShowCard(m_kSpriteBigCardNew, card, 1);
        // The clamp keeps the index inside the table: quality 4 reads index 3, "Gold", 0 reads
        // "White" and 9 reads "ShiningStar". A missing row counts as quality 1.
        var quality = ConstString.Lan($"CardQuality{_qualities[Math.Clamp(row?.nQuality ?? 1, 1, _qualities.Length) - 1]}");
        m_kLabelName.text = ConstString.LanFormat("Lottery_Got", quality, row?.strName);
        m_kSpriteNewTxtTween.SetActive(bNew);
        m_kCardDetail.SetActive(bNew);
        // Counts the drawn card even if the collection doesn't hold it yet: 29 collected and a new
        // one give 30, which of 120 cards is shown as 25.00.
        var collected = cards.CollectCount() + (cards.Collected(card.GetCsvId()) ? 0 : 1);
        m_kLabel1.text = $"{ConstString.Lan("CardCollect")}{collected}{ConstString.Lan("Piece")}";
        m_kLabel2.text = ConstString.LanFormat("Label2TextFormat", ConstString.Lan("CardCollectPercent"), $"{collected * 100f / CSVCard.Instance().m_kItems.Count:0.00}");
    }
}
