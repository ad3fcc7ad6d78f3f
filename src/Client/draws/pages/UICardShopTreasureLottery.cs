using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A ring of prizes around which a light runs, and a gauge of luck that promises a rare one when it is full.</summary>
public class UICardShopTreasureLottery : Component
{
    private const int LargeDraw = 10;
    private const int Laps = 2;
    private const float StepSeconds = 0.005f;
    private const float RestSeconds = 0.8f;
    private const float RareFlashSeconds = 0.2f;
    private const float LuckFlashSeconds = 0.5f;
    private const float DigitGap = -0.24f;

    /// <summary>Clockwise, from the middle of the top.</summary>
    private static readonly Vector2[] m_kArrGridPos =
    [
        new(309, -35), new(436, -35), new(563, -35), new(563, -135), new(563, -235), new(563, -335), new(436, -335),
        new(309, -335), new(182, -335), new(53, -335), new(53, -235), new(53, -135), new(53, -35), new(182, -35),
    ];

    [Layout] public SceneObject m_kParent;
    [Layout] public UICardShopTreasureLotteryItem m_kItem;
    [Layout] public UISlider m_kMatLuckFx;
    [Layout] public UITextureNumber m_kTextureNumberTitle;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public SceneObject m_kFxLuckMax;
    [Layout] public SceneObject m_kFxGetRare;
    [Layout] public UICommonButton m_kBtnRefresh;
    [Layout] public UICommonButton m_kBtnLotteryOne;
    [Layout] public UICommonButton m_kBtnLotteryTen;

    public readonly List<UICardShopTreasureLotteryItem> m_kListItem = [];

    /// <summary>Each kind of request asks once: draws by their number, 0 for new prizes.</summary>
    private readonly HashSet<int> _confirmed = [];
    private CSVTreasureLotteryConf.Item m_kConfigItem = new();
    private bool m_bAniPlaying;

    public int m_nCurLuckPoint { get; private set; }

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    private Reward RefreshPrice =>
        new((ERewardType)m_kConfigItem.nRefreshCostType, m_kConfigItem.nRefreshCostSubType, m_kConfigItem.nRefreshCostCount);

    public static bool IsRare(int place) => CSVTreasureLottery.Instance().GetItem(place + 1)?.nIsRare == 1;

    public void RefreshUI()
    {
        if (Draws.GetTreasureData() is not { kItems: { } prizes } state)
        {
            SYSInfoSystem.Toast("TreasureData null");
            return;
        }

        var weights = CSVTreasureLottery.Instance().m_kItems.Values.Sum(static row => row.nWeight);
        UIRows.Fill(m_kListItem, m_kItem, m_kParent, Math.Min(prizes.Count, m_kArrGridPos.Length), (item, place) =>
        {
            item.Transform.LocalPosition = new Vector3(m_kArrGridPos[place], 0);
            item.SetData(prizes[place], IsRare(place),
                100f * (CSVTreasureLottery.Instance().GetItem(place + 1)?.nWeight ?? 0) / weights);
        });
        RefreshLuckPoint(state.iLuckyPoint);
    }

    public void RefreshLuckPoint(int nLuck)
    {
        m_nCurLuckPoint = nLuck;
        m_kTextureNumberTitle.SetNumber(nLuck, DigitGap);
        m_kTextureNumberTitle.MakeCenter();
        m_kMatLuckFx.value = (float)nLuck / Math.Max(1, Draws.GetTreasureMaxLuckPoint());
    }

    public void RefreshButton()
    {
        var (refresh, one, ten) = (ConstString.Lan("UI_Arena_RefreshTip3"), ConstString.Lan("UI_CardShop_LotteryOnce"),
            ConstString.Lan("UI_CardShop_Notice10"));
        m_kBtnRefresh.Offer(refresh, RefreshPrice, OnRefreshPool, refresh, face: EButtonBgType.EBBT_NormalGreen);
        m_kBtnLotteryOne.Offer(one, PriceOf(1), OnLotteryOne, one, face: EButtonBgType.EBBT_GiftGreen);
        m_kBtnLotteryTen.Offer(ten, PriceOf(LargeDraw), OnLotteryTen, ten, face: EButtonBgType.EBBT_GiftYellow);
    }

    public void OnLotteryOne() => Draw(1, OnDoLotteryOne);

    public void OnLotteryTen() => Draw(LargeDraw, OnDoLotteryTen);

    public void OnRefreshPool()
    {
        var price = RefreshPrice;
        if (!m_bAniPlaying && DrawSteps.CanPay(price.Count, price.Kind, price.Parameter)
            && SYSRuneSystem.Instance().CheckCeiling())
        {
            AskOnce(0, ConstString.Lan("UI_Arena_RefreshTip3"), price, OnDoRefreshPool);
        }
    }

    public void OnDoLotteryOne() => Request(1);

    public void OnDoLotteryTen() => Request(LargeDraw);

    public void OnDoRefreshPool()
    {
        _confirmed.Add(0);
        Draws.OnReqTreasureLottery((int)ETreasureLottery.ETL_REFRESH, 0);
    }

    /// <summary>Plays an effect from its start.</summary>
    public void OnShowFx(SceneObject kFx) => kFx.Restart();

    /// <param name="strPlaces">The places won, as "3|7|12".</param>
    public void OnPlayRewardAnimation(string strPlaces)
    {
        m_bAniPlaying = true;
        if (Owner.ActiveInScene)
        {
            RunRoutine(Run([.. CellNumbers.All(strPlaces)]));
        }
        else
        {
            OnFinishAni();
        }
    }

    /// <summary>Shows the box with the rewards, which was held back for the run.</summary>
    public void OnFinishAni()
    {
        m_bAniPlaying = false;
        MessageHelper.Broadcast(MessageName.MN_Public_ShowDelaryRewardMsg);
        RefreshUI();
    }

    protected override void OnFirstFrame()
    {
        if (Draws.GetTreasureConfig() is not { } settings)
        {
            SYSInfoSystem.Toast("CSVTreasureLotteryConf error");
            return;
        }

        m_kConfigItem = settings;
        RefreshUI();
        this.Watch(DrawSteps.AssetsChange, RefreshButton);
        this.Listen(MessageName.MN_TreasureLotteryRefresh, RefreshUI);
        this.Listen<string>(MessageName.MN_TreasureLotteryReward, OnPlayRewardAnimation);
    }

    protected override void OnSwitchedOn()
    {
        m_kFxLuckMax.SetActive(false);
        m_kFxGetRare.SetActive(false);
        if (m_kListItem.Count > 0)
        {
            RefreshUI();
        }
    }

    protected override void OnSwitchedOff()
    {
        if (m_bAniPlaying)
        {
            m_bAniPlaying = false;
            AudioPlayer.Stop(AUDIO_TYPE.AT_Use_Once);
            AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
            MessageHelper.Broadcast(MessageName.MN_Public_ShowDelaryRewardMsg);
        }
    }

    private Reward PriceOf(int draws) =>
        new((ERewardType)m_kConfigItem.nLotCostType, m_kConfigItem.nLotCostSubType, m_kConfigItem.nLotCostCount * draws);

    private void Request(int draws)
    {
        _confirmed.Add(draws);
        Draws.OnReqTreasureLottery((int)ETreasureLottery.ETL_LOTTERY, PriceOf(draws).Count);
    }

    private void Draw(int draws, Action request)
    {
        var price = PriceOf(draws);
        if (m_bAniPlaying || !SYSRuneSystem.Instance().CheckCeiling())
        {
            return;
        }

        if (DrawSteps.Holds(price.Count, price.Kind, price.Parameter))
        {
            AskOnce(draws, ConstString.LanFormat("UI_CardShop_Notice13", draws), price, request);
        }
        else
        {
            DrawSteps.TellLack(price.Kind, price.Parameter, () => DrawSteps.Buy(Owner, price.Kind, price.Parameter, price.Count));
        }
    }

    private void AskOnce(int kind, string what, Reward price, Action send)
    {
        if (_confirmed.Contains(kind))
        {
            send();
            return;
        }

        var money = SYSInfoSystem.Instance().GetResourceName(price.Kind, price.Parameter, 0, 0);
        DrawSteps.Ask(ConstString.LanFormat("UI_CardShop_Notice12", what, money, price.Count), send.Invoke);
    }

    private IEnumerator Run(int[] won)
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/UIAudio/Lottery/whirl", true, 1, null);
        m_kObjSelect.SetActive(true);
        var (at, places) = (0, m_kArrGridPos.Length);
        foreach (var (stretch, goal) in new int[Laps].Concat(won).Index())
        {
            // To the place where it already stands it runs a whole lap.
            do
            {
                at = (at + 1) % places;
                m_kObjSelect.Transform.LocalPosition = new Vector3(m_kArrGridPos[at], 0);
                yield return new WaitSeconds(StepSeconds);
            }
            while (at != Math.Abs(goal) % places);

            if (stretch < Laps)
            {
                continue;
            }

            m_kObjSelect.Restart();
            if (IsRare(at))
            {
                m_kFxGetRare.Transform.LocalPosition = m_kObjSelect.Transform.LocalPosition;
                OnShowFx(m_kFxGetRare);
                yield return new WaitSeconds(RareFlashSeconds);
                OnShowFx(m_kFxLuckMax);
                yield return new WaitSeconds(LuckFlashSeconds);
            }

            yield return new WaitSeconds(RestSeconds);
            var luck = m_nCurLuckPoint + m_kConfigItem.nAddLuck;
            RefreshLuckPoint(IsRare(at) && luck >= Draws.GetTreasureMaxLuckPoint() ? 0 : luck);
        }

        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/UIAudio/Lottery/select", false, 1, null);
        OnFinishAni();
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
    }
}

/// <summary>A place of the treasure ring.</summary>
public class UICardShopTreasureLotteryItem : Component
{
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kObjRare;
    [Layout] public SceneObject m_kIcon;

    /// <param name="nId">A row of CSVResourceItem.</param>
    public void SetData(int nId, bool isRare, float percent)
    {
        m_kSpriteBg.Sprite = isRare ? "bg_Lucky02_Rare_Tex" : "bg_Lucky02_Tex";
        m_kObjRare.SetActive(isRare);
        if (SYSInfoSystem.Instance().GetResDataByCSVResourceItem(nId) is { } prize)
        {
            // The tile has room for the number and the name.
            var icon = prize.ShowIn(m_kIcon);
            icon.m_kIconData!.strNote = ConstString.LanFormat("Draw_Chance", DrawSteps.Percent(percent));
            icon.SetNoBroderType();
        }
        else
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"ResData is null , csv id = {nId}");
        }
    }
}
