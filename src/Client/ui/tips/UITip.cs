using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The frame of all tips. It has a panel for each kind of explanation;
/// whoever opens a tip fills the one it needs.
/// </summary>
public partial class UITip : Component
{
    private const float Above = 176, Below = 116, BelowABadge = 24;

    /// <summary>From a small panel's origin to its side and its top, with a margin.</summary>
    private static readonly Vector2 _panelReach = new(184, 64);

    [Layout] public UITipWeapon m_kPanelWeapon;
    [Layout] public UITipItem m_kPanleItem;
    [Layout] public UITipCommon m_kPanelCommon;
    [Layout] public UITipCommonText m_kPanelCommonText;
    [Layout] public UITipRewards m_kPanelTipRewards;
    [Layout] public UITipBuyGoods m_kPanelTipBuyGoods;
    [Layout] public UITipBuyRewards m_kPanelTipBuyRewards;
    [Layout(Optional = true)] public UITipTextRe? m_kPanelTipRe;
    [Layout] public UITipSpirit m_kPanelSpirit;
    [Layout] public UITipBox m_kPanelBox;
    [Layout] public SceneObject m_kBtnClose;

    private UITipCommonText? m_kOneMorePanelCommonText;

    /// <summary>An item with the places where it is found.</summary>
    public void SetItem(int nType, int nSubType) => m_kPanleItem.SetItem(nType, nSubType);

    public void SetCommonTip(ResData? data) => m_kPanelCommon.SetData(data);

    public void SetCommonTipPos(Vector2 vec) => Move(m_kPanelCommon, vec);

    public void SetSpiritTip(ResData? data) => m_kPanelSpirit.SetData(data);

    public void SetSpiritTipPos(Vector2 vec) => Move(m_kPanelSpirit, vec);

    /// <summary>
    /// The place for the common or the spirit panel:
    /// above the icon, below it where the screen ends, and never over a side.
    /// </summary>
    public Vector2 PlaceBeside(Transform icon)
    {
        var at = Transform.PointToLocal(icon.Position);
        var room = new Vector2(UIScreenRoot.ScreenWidth, UIScreenRoot.ScreenHeight) / 2 - _panelReach;
        return new Vector2(Math.Clamp(at.X, -room.X, room.X), at.Y + Above <= room.Y ? at.Y + Above : at.Y - Below);
    }

    /// <summary>With showTwo a second text opens below the one that is shown already.</summary>
    public void SetCommonText(TipTextData data, bool showTwo)
    {
        if (!showTwo || !m_kPanelCommonText.IsShow())
        {
            m_kPanelCommonText.SetData(data);
            return;
        }

        m_kOneMorePanelCommonText = UITree.Copy(Owner, m_kPanelCommonText.Owner).Get<UITipCommonText>()!;
        m_kOneMorePanelCommonText.SetData(data);
        m_kPanelCommonText.Transform.LocalPosition = new Vector3(0, 130, 0);
        m_kOneMorePanelCommonText.Transform.LocalPosition = new Vector3(0, -130, 0);
    }

    /// <summary>Below what it explains, and never over a side of the screen.</summary>
    public void PlaceCommonTextBelow(Transform what)
    {
        var (at, panel) = (Transform.PointToLocal(what.Position), m_kPanelCommonText.m_kSprBg);
        var half = new Vector2(panel.width, panel.height) / 2;
        var room = (new Vector2(UIScreenRoot.ScreenWidth, UIScreenRoot.ScreenHeight) / 2) - half;
        var middle = Vector2.Clamp(new Vector2(at.X, at.Y - half.Y - BelowABadge), -room, room);
        Move(m_kPanelCommonText, middle - new Vector2(0, panel.Transform.LocalPosition.Y));
    }

    /// <summary>A passive skill, with the numbers that the card gives it.</summary>
    public void SetCommonTextForLua(int nSkillId, int nGuid, string strUnlock)
    {
        var text = SYSInfoSystem.Instance().GetPassiveSkillDesc(nSkillId, AbilitiesOf(nGuid));
        text.strUnlock = strUnlock;
        SetCommonText(text, true);
    }

    public void SetRewardsTip(TipRewardsData? data) => m_kPanelTipRewards.SetData(data);

    /// <summary>A small text beside a place.</summary>
    public void SetTextReTip(string data, Transform? trans, Vector3 offset) =>
        m_kPanelTipRe.OrNull()?.SetData(data, trans, offset);

    public void SetBuyGoodsTip(ResData? data, UITipBuyGoods.OnConfirm? kFunc, int nSmarketCSVID, Reward? price = null) =>
        m_kPanelTipBuyGoods.SetData(data, kFunc, nSmarketCSVID, price);

    public void SetBuyRewardsTip(TipBuyRewardsData? data, UITipBuyRewards.OnConfirm? kFunc, bool setButtonActive) =>
        m_kPanelTipBuyRewards.SetData(data, kFunc, setButtonActive);

    public void SetWeapon(MagicWeapon? kWeapon) => m_kPanelWeapon.SetTipWeapon(kWeapon);

    public void SetBoxTip(ResData data) => m_kPanelBox.SetItem((int)data.eType, data.kParam[0]);

    /// <summary>For a click.</summary>
    public void CloseTip(SceneObject? kGo) => CloseUI();

    public void CloseUI() => Scenes.Destroy(Owner);

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick += CloseTip;

    private static Card? AbilitiesOf(int guid)
    {
        if (guid == VelmorDef.INVALID_CARD_GUID)
        {
            return null;
        }

        var card = new Card();
        card.SetZhili(Ability(ECardAbility.CA_Zhili));
        card.SetWuli(Ability(ECardAbility.CA_Wuli));
        card.SetBingli(Ability(ECardAbility.CA_Bingli));
        return card;

        int Ability(ECardAbility ability)
        {
            SYSCardSystem.Instance().GetCardAbility(guid, null, ability, out var value, null, 0);
            return value;
        }
    }

    private static void Move(Component panel, Vector2 place) =>
        panel.Transform.LocalPosition = new Vector3(place, panel.Transform.LocalPosition.Z);
}
