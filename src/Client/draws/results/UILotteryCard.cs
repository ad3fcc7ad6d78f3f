using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using static Client.ECardLotteryType;

namespace Client;

/// <summary>A single draw: it is sent when the player turns one of four cards.</summary>
public class UILotteryCard : UICardDrawWindow
{
    private const int PlainestToFlaunt = 4;
    private const int OwnTemplateChannel = 1004;
    private const float RoomForFlaunt = 180, RightOfAgain = 200;

    [Layout] public SceneObject m_kPanelMain;
    [Layout] public SceneObject m_kBtnLotteryAgain;
    [Layout] public SceneObject m_kBtnOk;
    [Layout] public SceneObject m_kBtnKakaoFlaunt;
    [Layout] public SceneObject m_kFXLuckyPoint;
    [Layout] public SceneObject m_kLabelTopLottery;

    public UILotteryShow? m_kUILotteryCardItem;

    private string? m_sErrLottery;
    private int m_LuckyPoint;
    private Card? m_kKakaoCard;
    private UIKakaoFlaunt? m_kKakaoFlaunt;

    /// <summary>True when the request went out.</summary>
    public bool OnLotteryCard(SceneObject? go)
    {
        m_sErrLottery = MessageDispatcher.Instance().FireSendLotteryRequest();
        ShowButtons(m_sErrLottery is not null);
        if (m_sErrLottery is not null)
        {
            OnRefused();
            TellRefusal(m_sErrLottery);
        }

        return m_sErrLottery is null;
    }

    /// <summary>Refused here or by the server. The covered cards stay, and can be tried again.</summary>
    public void OnRefused()
    {
        ShowButtons(true);
        m_kUILotteryCardItem.OrNull()?.m_kLabHint.SetActive(false);
    }

    public void OnLotteryCardFinish(Card? realCard, Card[] lieCards)
    {
        if (realCard is not null)
        {
            m_kUILotteryCardItem.OrNull()?.ShowLotteryResult(realCard, lieCards, true,
                SYSCardSystem.Instance().Collected(realCard.GetCsvId()));
            m_kKakaoCard = realCard;
        }
    }

    public void OnLotterySheetCardFinish(Card? realCard, Card[] lieCards, int nLuckyCount)
    {
        OnLotteryCardFinish(realCard, lieCards);
        m_LuckyPoint = nLuckyCount;
    }

    /// <summary>After the show. A draw that can't be bought closes when nothing is left for another.</summary>
    public void Active()
    {
        ShowButtons(true);
        var info = SYSInfoSystem.Instance();
        if ((DrawType == CLT_Normal && info.GetFreeLotteryCount() <= 0)
            || (DrawType == CLT_GOD && info.GetGodLotteryValue() < Draws.GetLotteryCost(CLT_GOD)))
        {
            OnTitleReturn();
        }
    }

    /// <summary>After a refusal the cards of that draw still lie there, and no others are dealt.</summary>
    public void OnCardLotteryAgainClick()
    {
        if (m_sErrLottery is not null)
        {
            TellRefusal(m_sErrLottery);

            // What was missing may have come meanwhile.
            m_kUILotteryCardItem.OrNull()?.m_kLabHint.SetActive(Draws.CheckLotteryValue() is null);
            return;
        }

        m_kUILotteryCardItem.OrNull()?.PrepareClick();
        ForgetFlaunt();
        ShowButtons(false);
    }

    public void OnLotteryClose() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_LOTTERY_CARD);

    public override void OnTitleReturn()
    {
        OnLotteryClose();
        DrawSteps.RefreshShop();
    }

    public void OnKakaoFlaunt()
    {
        if (Device.Reachability == Reachability.ReachableViaCarrierDataNetwork)
        {
            DrawSteps.Ask(ConstString.Lan("UI_KAKAO_FLAUNT_QUERY"), OnSelectOK);
        }
        else
        {
            OnSelectOK();
        }
    }

    public void OnSelectOK()
    {
        if (m_kKakaoFlaunt != null)
        {
            m_kKakaoFlaunt.Owner.SetActive(true);
        }
        else if (m_kKakaoCard?.CsvCard is { } card)
        {
            RunRoutine(Flaunt(card));
        }
    }

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddChild(m_kPanelMain, ResourceMgr.SyncLoadResource("Prefab/UI_LOTTERY_BASE_Prefab", true, false));
        m_kUILotteryCardItem = UICardFactory.GetUILotteryCardItem(false);
        m_kUILotteryCardItem.OrNull()?.AddToPanel(m_kPanelMain);
        m_kUILotteryCardItem.OrNull()?.SetClicker(OnLotteryCard);
        m_kUILotteryCardItem.OrNull()?.SetFinishDealer(Active);
        m_kLabelTopLottery.SetActive(DrawType is not (CLT_GodTicket or CLT_Mixer or CLT_Sheet));
        m_kLabNextPrice.Owner.SetActive(DrawType != CLT_Mixer);
        AddBars(m_kPanelMain);
        this.Listen<Card?, Card[]>(MessageName.MN_LotteryCardRsp, OnLotteryCardFinish);
        this.Listen<Card?, Card[], int>(MessageName.MN_LotterySheetRsp, OnLotterySheetCardFinish);
        this.WhenChanged(static () => Draws.Refusals, OnRefused);
        if (CSVUtility.IsKakao())
        {
            PlaceFlaunt();
        }
    }

    protected override void OnDestroyed() => ForgetFlaunt();

    /// <summary>Says why not, and where more is found of what is missing.</summary>
    private void TellRefusal(string refusal)
    {
        SYSInfoSystem.Toast(refusal);
        HoldsTallies();
    }

    /// <summary>Right of the button that draws again, which makes room with all that stands beside it.</summary>
    private void PlaceFlaunt()
    {
        foreach (var one in new[] { m_kBtnChangeMode, m_kFXLuckyPoint, m_kBtnLotteryAgain, m_kLabNextPrice.Owner })
        {
            one.Transform.LocalPosition -= new Vector3(RoomForFlaunt, 0, 0);
        }

        m_kBtnKakaoFlaunt.Transform.LocalPosition = m_kBtnLotteryAgain.Transform.LocalPosition + new Vector3(RightOfAgain, 0, 0);
    }

    private void ShowButtons(bool shown)
    {
        var goesOn = shown && DrawType != CLT_Mixer;
        m_kBtnOk.SetActive(shown && !goesOn);
        m_kBtnChangeMode.SetActive(goesOn);
        m_kBtnLotteryAgain.SetActive(goesOn);
        m_kFXLuckyPoint.SetActive(shown && m_LuckyPoint > 0);
        m_kBtnKakaoFlaunt.SetActive(goesOn && CSVUtility.IsKakao()
            && m_kKakaoCard?.CsvCard is { nQuality: >= PlainestToFlaunt } card && SYSCardSystem.IsNormalCard(card.nType));
    }

    private void ForgetFlaunt()
    {
        if (m_kKakaoFlaunt != null)
        {
            Scenes.Destroy(m_kKakaoFlaunt.Owner);
        }

        (m_kKakaoCard, m_kKakaoFlaunt) = (null, null);
    }

    private IEnumerator Flaunt(CSVCard.Item card)
    {
        using var picture = WebCall.Get($"{ConstString.Lan("UI_KAKAOFLAUNT_URL")}{card.id}.png");
        yield return picture;
        if (string.IsNullOrEmpty(picture.Error) && m_kKakaoFlaunt == null)
        {
            m_kKakaoFlaunt = ResourceMgr.SyncLoadResource("Prefab/UI_KAKAOFlaunt_Prefab", true, false).OrNull()
                ?.Get<UIKakaoFlaunt>();
            var template = Game.Instance()?.GetSdkBase()?.Data.ChannelType == OwnTemplateChannel ? "2941" : "2446";
            m_kKakaoFlaunt.OrNull()?.Fill("hero", card.strName, template, picture.Bytes);
            DebugEx.Log($"flaunt success.{card.id}");
        }
    }
}
