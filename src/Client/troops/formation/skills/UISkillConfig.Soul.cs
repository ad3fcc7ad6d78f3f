using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The awakened commander who lends the army his soul skill.</summary>
public partial class UISkillConfig
{
    /// <summary>The soul general of a panel that was never opened.</summary>
    public const int NotRead = -1;

    private const float SoulIconScale = 0.9f;

    private static readonly Vector3 _soulIconPlace = new(15, 120, 0);

    // The slots take the middle where there is no soul beside them.
    private static readonly Vector3 _slotsAlone = new(194, 0, 0);

    [Layout] public SceneObject m_kGrid;
    [Layout] public SceneObject m_kObjJiangHunConfig;
    [Layout] public SceneObject m_kBtnJianghun;
    [Layout] public SceneObject m_kSoulSkill;
    [Layout] public UILabel m_kLabJianghunSkill;

    private UIPortraitByGuid? m_kJianghunCard;
    private UIResIcon? m_kIconJianghun;
    private int m_nJianghunCard = NotRead;

    /// <summary>A guid; in a global battle a table id. One who has lost his troop since he was chosen no longer counts.</summary>
    public int GetJianghunCard() => IsSpecial || m_nJianghunCard <= 0 || Army.IsWarrior(m_nJianghunCard)
        ? m_nJianghunCard
        : Army.GetJianghunCard(m_eBattleType, m_nPlanIndex);

    protected void OnSoulClick()
    {
        var commanders = TroopPicker.InState(false, ECardUsingState.CUS_Commander);
        var cards = TroopPicker.Cards([new CardJuexingFilter(CardJuexingFilter.JUEXING_FILTER_TYPE.SFT_KEEP), commanders]);
        TroopPicker.Open(cards, Army.IsGlobalBattle(m_eBattleType) ? Purpose(BuduiFilterType.E_JUEXING, 0) : null,
            RefreshJiangHun);
    }

    private void RefreshJiangHun(int card)
    {
        m_nJianghunCard = card;
        m_kObjJiangHunConfig.SetActive(
            m_eBattleType != EBattleType.EBT_Kungfu && ELimitIndex.LI_JueXing.IsOpen());
        m_kGrid.Transform.LocalPosition = m_kObjJiangHunConfig.Active ? default : _slotsAlone;
        m_kJianghunCard = m_kJianghunCard.OrNull() ?? UICardFactory.OwnPortraitIn(m_kBtnJianghun);
        m_kIconJianghun =
            m_kIconJianghun.OrNull()
            ?? SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kSoulSkill, _soulIconPlace, SoulIconScale);
        m_kJianghunCard.Owner.SetActive(card != 0);
        m_kIconJianghun.OrNull()?.Owner.SetActive(card != 0);
        if (card == 0)
        {
            DescribeSoul(ConstString.Lan("UT_GeneralSoul32"), x: -40, fontSize: 22, width: 300);
        }
        else if (CSVPassiveSkill.Instance().GetItem(ShowSoulGeneral(m_kJianghunCard)) is { } skill)
        {
            m_kIconJianghun.OrNull()?.SetResData(
                SYSInfoSystem.Instance().SetNewResIconData(
                    "UI/Common/Button/icon_border01_tex", skill.strIconName, "", "", ERewardType.RT_None));
            m_kIconJianghun.OrNull()?.Owner.GetBelow<BoxCollider>(true)?.Enabled = false;
            DescribeSoul(skill.strDesc, x: 63, fontSize: 20, width: 222);
        }
    }

    /// <returns>His soul skill.</returns>
    private int ShowSoulGeneral(UIPortraitByGuid portrait)
    {
        if (Army.IsGlobalBattle(m_eBattleType))
        {
            portrait.SetCard(m_nJianghunCard, 0, 0);
            var cards = SYSCardSystem.Instance();
            var own = cards.GetAllCardGuid().Select(cards.FindOneCard)
                .FirstOrDefault(card => card?.GetCsvId() == m_nJianghunCard && card.GetJueXingActive());
            return own is null ? Army.GetjianghunCardSkillId(m_nJianghunCard) : SYSJueXing.Instance().OnGetJueXingSkillId(own);
        }

        portrait.SetGuid(m_nJianghunCard);
        return SYSJueXing.Instance().OnGetJueXingSkillId(SYSCardSystem.Instance().FindOneCard(m_nJianghunCard));
    }

    private void DescribeSoul(string text, float x, int fontSize, int width)
    {
        (m_kLabJianghunSkill.text, m_kLabJianghunSkill.fontSize, m_kLabJianghunSkill.width) = (text, fontSize, width);
        m_kLabJianghunSkill.Transform.LocalPosition = _soulIconPlace with { X = x };
    }
}
