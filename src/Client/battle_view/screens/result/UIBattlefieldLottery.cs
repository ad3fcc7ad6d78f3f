using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>After a campaign battle the player turns one of four cards.</summary>
public class UIBattlefieldLottery : Component
{
    private const float AutoDrawSpeed = 5;

    [Layout] public SceneObject m_kPanel;
    [Layout] public SceneObject m_kTitlePanel;
    [Layout] public SceneObject m_kExitButton;
    [Layout] public SceneObject m_AutoYes;
    [Layout] public SceneObject m_AutoNo;
    [Layout] public SceneObject m_kAutoCardBt;
    [Layout] public SceneObject m_kAutoSelect;

    /// <summary>This screen draws by itself; the switch only counts from the next one on.</summary>
    private bool m_kAutoCard;
    private UILotteryShow? m_kUILotteryCardItem;

    private static string AutoDrawSetting => $"{ConfigSystem.AutoBattleCard}{PlayerData.Instance().GetPlayerID()}";

    private static bool MayDrawByItself => ELimitIndex.LI_AutoBattleCard.IsOpen();

    public int GetLotteryType() =>
        CSVLevel.Instance().GetItem(GameGlobalData.Instance().GetSelectedLevel())?.nCardLotteryType ?? -1;

    /// <summary>True when the request went out.</summary>
    public bool DoLottery()
    {
        MessageHelper.Broadcast(MessageName.MN_LotteryTypeChange, GetLotteryType());
        MessageHelper.Broadcast(MessageName.MN_LotteryTimesChange, 1);
        if (MessageDispatcher.Instance().FireSendLotteryRequest() is not { } refusal)
        {
            return true;
        }

        SYSInfoSystem.Toast(refusal);
        return false;
    }

    public bool OnCSLottery(SceneObject? go) => m_kAutoCard || DoLottery();

    public void OnLotteryCardFinish(Card? realCard, Card[] lieCards)
    {
        if (realCard is null || m_kUILotteryCardItem.OrNull() is not { } cards)
        {
            return;
        }

        if (m_kAutoCard)
        {
            FrameTime.Scale = AutoDrawSpeed;
        }

        cards.LotteryCardsShow(realCard, lieCards, false, m_kAutoCard || SYSCardSystem.Instance().Collected(realCard.GetCsvId()));
    }

    public void ActiveExitButton()
    {
        EndHurry();
        m_kExitButton.SetActive(true);
    }

    public void onExit() => MessageHelper.Broadcast(MessageName.MN_BattleLotteryUIClose);

    /// <summary>A player who hasn't turned a card is told by the server who has come all the same.</summary>
    public void OnTitleReturn() => MessageHelper.Broadcast(MessageName.MN_ExitBattlefield);

    public void OnClickAutoLock()
    {
        SYSLotteryCard.m_CardIsAutoLock = !SYSLotteryCard.m_CardIsAutoLock;
        ShowSwitches();
    }

    public void OnClickAutoLotteryCard()
    {
        if (!MayDrawByItself)
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_AutoBattleCard));
            return;
        }

        ConfigSystem.Instance().SetBoolDynamic(AutoDrawSetting, !m_kAutoSelect.Active);
        ShowSwitches();
    }

    protected override void OnFirstFrame()
    {
        var windows = UIManager.Instance();
        windows.AddChild(m_kPanel, ResourceMgr.SyncLoadResource("Prefab/UI_LOTTERY_BASE_Prefab", true, false));
        var title = windows.AddTitleToPanel(m_kTitlePanel, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        title?.SetTitleText(ConstString.Lan("BattleLottery_Title"));
        title?.m_kBtnClose.Add<UIBackKey>();
        var cards = m_kUILotteryCardItem = UICardFactory.GetUILotteryCardItem(false);
        cards?.AddToPanel(m_kPanel);
        cards?.SetClicker(OnCSLottery);
        cards?.SetFinishDealer(ActiveExitButton);
        this.Listen<Card?, Card[]>(MessageName.MN_LotteryCardRsp, OnLotteryCardFinish);
        Owner.Add<UT_CaptureCamera>();
        windows.SetGray(m_kAutoCardBt, !MayDrawByItself);
        ShowSwitches();
        if (m_kAutoSelect.Active)
        {
            cards?.RandomClickIndex();

            // Refused, the player draws by hand once he has made room.
            m_kAutoCard = DoLottery();
            this.WhenChanged(static () => SYSLotteryCard.Instance().Refusals, () => m_kAutoCard = false);
        }
    }

    protected override void OnDestroyed() => EndHurry();

    private void ShowSwitches()
    {
        m_AutoYes.SetActive(SYSLotteryCard.m_CardIsAutoLock);
        m_AutoNo.SetActive(!SYSLotteryCard.m_CardIsAutoLock);
        m_kAutoSelect.SetActive(ConfigSystem.Instance().GetBoolDynamic(AutoDrawSetting, false));
    }

    private void EndHurry()
    {
        if (m_kAutoCard)
        {
            FrameTime.Scale = 1;
        }
    }
}
