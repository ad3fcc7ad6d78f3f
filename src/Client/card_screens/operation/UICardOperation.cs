using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The window in which one general after the other is looked at and made stronger.
/// Its first parameter is the tab.
/// </summary>
public partial class UICardOperation : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kStage;
    [Layout] public SceneObject m_kCardRoot;
    [Layout] public SceneObject m_kBtnPrevious;
    [Layout] public SceneObject m_kBtnNext;
    [Layout] public SceneObject m_kBtnSkin;
    [Layout] public SceneObject m_kMiddle;
    [Layout] public SceneObject m_kPageFrame;
    [Layout] public SceneObject m_kGain;
    [Layout] public UILabel m_kLabGain;

    private List<int> _guids = [];
    private int _place;
    private bool _showsRedDots;
    private UIPlayerCard? _card;
    private (int Guid, int Power) _seen;

    public int Guid => _guids.ElementAtOrDefault(_place);

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public void SetData(List<int>? kList, bool bShowRedPoint)
    {
        if (kList is not { Count: > 0 })
        {
            return;
        }

        (_guids, _place, _showsRedDots) = ([.. kList], 0, bShowRedPoint);
        if (_tabBar != null)
        {
            ShowCard();
        }
    }

    public void OnPrevious() => Turn(-1);

    public void OnNext() => Turn(1);

    public void OnSkin()
    {
        var card = Cards.FindOneCard(Guid)!;
        var fitting = CSVCardSkin.Instance().m_kItems.Values
            .Where(row => row.nTroopID == card.TroopID() && row.arrCardID.Contains(card.GetCsvId())).ToList();
        if ((fitting.Find(row => row.id == card.GetSkinId()) ?? fitting.FirstOrDefault()) is not { } skin)
        {
            SYSInfoSystem.ToastKey("UI_Have_No_Skin");
            return;
        }

        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Card_Skin_Detail_Panel, 0, 0)
            ?.Get<UIScript>()?.CallMethod("set_open_id", skin, Guid);
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Card_Operation);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Blood, ERewardType.RT_CardSoul, true)
            ?.SetTitleText(ConstString.Lan("CardOperation_Title"));
        _tabBar = UIManager.Instance().AddAnchorLeftToPanel(m_kAnchor);
        _card = UICardFactory.PlayerCardIn(m_kCardRoot);
        ShowCard();
        this.Listen<FULLSCREENUI>(MessageName.MN_CurrentFullscreenUIChanged, _ => Redraw());
        this.Listen(MessageName.MN_BaseAsset_Update, Redraw);
        this.WhenChanged(Cards.GetDirtyFlag, Redraw);
    }

    private void Turn(int step)
    {
        _place = (_place + step + _guids.Count) % _guids.Count;
        ShowCard();
    }

    /// <summary>Forgets cards that have been given up meanwhile; false when none is left.</summary>
    private bool KeepHeldCards()
    {
        var shown = Guid;
        _guids.RemoveAll(static guid => Cards.FindOneCard(guid) is null);
        _place = Math.Max(0, _guids.IndexOf(shown));
        m_kBtnPrevious.SetActive(_guids.Count > 1);
        m_kBtnNext.SetActive(_guids.Count > 1);
        return _guids.Count > 0;
    }

    private void ShowCard()
    {
        if (!KeepHeldCards())
        {
            OnTitleReturn();
            return;
        }

        _seen = (Guid, CardValues.Of(Guid).Power);
        _card!.SetCardGuid(Guid, null, EBigCardDisplayType.DT_Big);
        m_kGain.SetActive(false);
        UIMotion.TurnPage(m_kCardRoot);
        InitBtnTypeItems();
    }

    private void Redraw()
    {
        if (UIManager.Instance().GetUIObject(FULLSCREENUI.UI_Card_Operation) is not { Active: true })
        {
            return;
        }

        if (!KeepHeldCards() || Guid != _seen.Guid)
        {
            ShowCard();
            return;
        }

        var power = CardValues.Of(Guid).Power;
        if (power > _seen.Power)
        {
            m_kLabGain.text = ConstString.LanFormat("CardOperation_Gain", power - _seen.Power);
            CardLook.Replay(m_kGain);
            MotorTools.ReplayAnimation(m_kCardRoot.Transform.Parent!.Owner);
        }

        _seen.Power = power;
        MarkTabs();

        // These two would forget the chosen offerings and the open shelves; they follow the card by themselves.
        if (Tab is not (EBtnType.EBT_Advance or EBtnType.EBT_Warrior))
        {
            FillPage();
        }
    }
}
