using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The four generals that can be fought for: one is chosen, then how hard,
/// and after the battle the result is counted up.
/// </summary>
public class UIActivityGoldCard : UIScriptBase
{
    public const int CARD_COUNT = GoldCardSets.Cards;
    public const int MODE_COUNT = 3;
    public const float MIN_GOT_OBJ_Y = -144.9f;
    public const float MAX_GOT_OBJ_Y = 144.9f;

    public static readonly Vector3 SELECT_CARD_ORI_POS = new(-350, 13.6f, 0);
    public static readonly Vector3 SELECT_CARD_POS_INTERNAL = new(233.33333f, 0, 0);
    public static readonly Vector3 SELECT_CARD_MODE_ORI_POS = new(0, 0, 12);
    public static readonly Vector3 SELECT_CARD_MODE_POS_INTERNAL = new(343, 0, 0);

    private const int Whole = GoldCardSets.Whole;
    private const float WaitEndsAfter = 5;

    private static readonly Vector3 _cardScale = new(0.6f, 0.6f, 1);
    private static readonly string[] _words = ["UI/_Word/ButtonEasy_Tex", "UI/_Word/ButtonNormal_Tex", "UI/_Word/ButtonHero_Tex"];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelSelectCard;
    [Layout] public SceneObject m_kPanelSelectMode;
    [Layout] public SceneObject m_kPanelResult;
    [Layout] public UIGoldCardResult m_kResultUI;
    [Layout] public SceneObject[] m_kGotPercentObj = [];
    [Layout] public UILabel[] m_kGotPercentLbl = [];
    [Layout] public UIPicture[] m_kGotPercentTex = [];
    [Layout] public SceneObject m_kNotGotDesc;
    [Layout] public UILabel m_kGotDesc;
    [Layout] public SceneObject[] m_arrModeBtn = [];
    [Layout] public UIPicture?[] m_arrModeBtnTex = [];
    [Layout] public UIGridBox m_kSelectModeGrid;
    [Layout] public UILabel m_kLabHard;
    [Layout] public UILabel m_kModePercent;
    [Layout] public UICardShow m_kModeShow;

    private readonly UIRemoteCard[] m_kCardUIOnSelect = new UIRemoteCard[CARD_COUNT];
    private readonly UIRemoteCard[] m_kCardUIOnMode = new UIRemoteCard[CARD_COUNT];
    private SceneObject[] m_kCardObjOnSelect = [];
    private SceneObject[] m_kCardObjOnMode = [];
    private UITitle? m_kTitle;
    private int m_nActivityID;

    private static UIManager Screens => UIManager.Instance();

    private SYSActivityGoldCard? Activity => SYSActivitySystem.Instance().GetAcivity(m_nActivityID) as SYSActivityGoldCard;

    public void SetActivityID(int nId)
    {
        m_nActivityID = nId;
        m_kTitle.OrNull()?.SetTitleText(CSVActivity.Instance().GetItem(nId)?.strDefaultTitle ?? "");
        RefreshUI();
    }

    /// <summary>Comes from a battle.</summary>
    public void SetResult()
    {
        Show(m_kPanelResult);
        m_kResultUI.Owner.SetActive(true);
        m_kResultUI.WaitResult(m_nActivityID);
    }

    public void SetPanelSelectMode() => Show(m_kPanelSelectMode);

    public void OnTitleReturnL() => Show(m_kPanelSelectCard);

    public void SetSelectIndex(int nIndex) => RefreshUI();

    public void SetResultIndex(int nIndex) => RefreshUI();

    public void OnTitleReturn()
    {
        MessageHelper.Broadcast(MessageName.MN_BattleActivityFinish);
        Screens.CloseUI(FULLSCREENUI.UI_ACTIVITY_GOLD_CARD);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    public void setCardPercent(int nIndex, int nPercent)
    {
        m_kCardObjOnSelect[nIndex].SetActive(true);
        var marker = m_kGotPercentObj[nIndex];
        marker.SetActive(true);
        marker.Transform.LocalPosition = marker.Transform.LocalPosition with
        {
            Y = MIN_GOT_OBJ_Y + ((float)nPercent / Whole * (MAX_GOT_OBJ_Y - MIN_GOT_OBJ_Y)),
        };
        m_kGotPercentLbl[nIndex].text = UTF8String.ActivityGoldCardPercentDesc(nPercent);
        m_kGotPercentTex[nIndex].Filled = 1 - ((float)nPercent / Whole);
        m_kGotPercentTex[nIndex].Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        if (Activity is not { } activity)
        {
            return;
        }

        var isDone = activity.IsGotOneCard();
        m_kGotDesc.text = CSVActivity.Instance().GetItem(m_nActivityID)?.strParam1 ?? "";
        m_kGotDesc.Owner.SetActive(isDone);
        m_kNotGotDesc.SetActive(!isDone);

        if (Percents() is not { } percents)
        {
            return;
        }

        for (var place = 0; place < CARD_COUNT; place++)
        {
            var card = new Card(activity.GetCardCsvID(place), 1, 0, 0, 0, 0);
            m_kCardUIOnSelect[place].SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
            m_kCardUIOnMode[place].SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
            setCardPercent(place, percents.At(place));
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnTitleReturn();

    protected override void OnCreated()
    {
        for (var place = 0; place < CARD_COUNT; place++)
        {
            m_kCardUIOnSelect[place] = UICardFactory.RemoteCardIn(m_kPanelSelectCard);
            m_kCardUIOnSelect[place].Transform.LocalPosition = SELECT_CARD_ORI_POS + (place * SELECT_CARD_POS_INTERNAL);
            m_kCardUIOnSelect[place].Transform.LocalScale = _cardScale;
            m_kCardUIOnMode[place] = UICardFactory.RemoteCardIn(m_kSelectModeGrid.Owner);
            m_kCardUIOnMode[place].Transform.LocalPosition = SELECT_CARD_MODE_ORI_POS + (place * SELECT_CARD_MODE_POS_INTERNAL);
            m_kCardUIOnMode[place].Owner.SetActive(true);
        }

        m_kCardObjOnSelect = Array.ConvertAll(m_kCardUIOnSelect, static card => card.Owner);
        m_kCardObjOnMode = Array.ConvertAll(m_kCardUIOnMode, static card => card.Owner);
        m_kModeShow.m_arrCard = m_kCardObjOnMode;
        m_kTitle = Screens.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        m_kLabHard.text = ConstString.LanFormat("GoldCard_Hard", GoldCardSets.OrdersOfAFight);
        m_kResultUI.Init(this, m_kModeShow);
        foreach (var (word, path) in m_arrModeBtnTex.Zip(_words))
        {
            RenderUtility.LoadUITextureColored(word, path, true);
        }

        this.WhenChanged(() => PlayerData.Changes(DataTypeIndex.DTI_ActivityAsset), RefreshUI);
    }

    protected override void OnFirstFrame()
    {
        foreach (var (place, card) in m_kCardObjOnSelect.Index())
        {
            card.Name = $"GoldCard{place + 1}";
            UIEventListener.Get(card).onClick = OnSelectCard;
        }

        foreach (var button in m_arrModeBtn)
        {
            UIEventListener.Get(button).onClick = OnSelectMode;
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kPanelSelectMode.Active && Percents() is { } percents)
        {
            m_kModePercent.text = UTF8String.ActivityGoldCardPercentDesc(percents.At(m_kModeShow.GetCurrentIndex()));
        }
    }

    private void Show(SceneObject panel) =>
        Array.ForEach([m_kPanelSelectCard, m_kPanelSelectMode, m_kPanelResult], each => each.SetActive(each == panel));

    private List<int>? Percents()
    {
        var percents = Activity?.GetPercents();
        if (percents is null && Activity is not null)
        {
            DebugEx.LogWarning($"can not found data activity id: {m_nActivityID}");
        }

        return percents;
    }

    private void OnSelectCard(SceneObject go)
    {
        var place = Array.IndexOf(m_kCardObjOnSelect, go);
        if (Activity is not { } activity || activity.IsGotOneCard() || place < 0 || Percents() is not { } percents)
        {
            return;
        }

        if (percents.At(place) >= Whole)
        {
            SYSInfoSystem.Toast(UTF8String.ActivityGoldCardPercentDesc(Whole));
            return;
        }

        RefreshUI();
        SetPanelSelectMode();
        m_kModeShow.CenterToIndex(place);
    }

    private void OnSelectMode(SceneObject go)
    {
        if (SYSInfoSystem.Instance().GetMilitaryOrder() < GoldCardSets.OrdersOfAFight)
        {
            SYSInfoSystem.ToastKey("MilitaryOrdersNotEnough");
        }
        else if (Activity is { } activity && !SYSBuzhen.Instance().AsksBeforeOther(() => OnSelectMode(go)))
        {
            SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent(
                (int)EGameEvent.GE_Activity, 0, WaitEndsAfter, 1, (int)EActivityGoldCardMsgType.GMT_Buzhen);
            activity.SelectCardDifficulty(m_kModeShow.GetCurrentIndex(),
                (EActivityGoldCardBattleMode)Array.IndexOf(m_arrModeBtn, go));
        }
    }
}
