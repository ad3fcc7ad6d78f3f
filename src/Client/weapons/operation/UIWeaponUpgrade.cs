using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The page on which a weapon is enhanced, by a plain attempt or by a guarded one that can't cost it a level.</summary>
public class UIWeaponUpgrade : Component
{
    private const float TimeBetweenAttempts = 1.5f;
    private const int Percent = 100;

    [Layout] public UILabel m_kLabCurLevel;
    [Layout] public UILabel m_kLabNextLevel;
    [Layout] public UIValueChange m_kValues;
    [Layout] public SceneObject m_kCanUpgradeObj;
    [Layout] public SceneObject m_kMaxlevelObj;

    /// <summary>Of the chance: ones, tens and hundreds.</summary>
    [Layout] public UISprite[] m_kSprNumList;
    [Layout] public UICost[] m_kCosts;
    [Layout] public UIGridBox m_kCostGrid;
    [Layout] public UIGridBox m_kChoices;
    [Layout] public SceneObject m_kBtnNormal;
    [Layout] public SceneObject m_kBtnAdvance;
    [Layout] public UISprite m_kSprNormal;
    [Layout] public UISprite m_kSprAdvance;
    [Layout] public UIWeaponOperationNotice m_kOperationNotic;

    private MagicWeapon? m_kWeapon;
    private int m_nPreLevel;
    private float m_nRecordTime;
    private int m_nRate;
    private EWeaponUpgrade m_nType;

    private CSVMagicWeaponEnhance.Item? Next =>
        m_kWeapon is null || m_kWeapon.GetEnhanceLev() >= SYSMagicWeapon.Instance().m_mwConfig.nEnhancemaxLev
            ? null
            : CSVMagicWeaponEnhance.Instance().GetItem(m_kWeapon.GetEnhanceLev() + 1);

    public void SetWeapon(MagicWeapon kWeapon)
    {
        var level = kWeapon.GetEnhanceLev();
        (m_kWeapon, m_nPreLevel) = (kWeapon, level);
        m_kLabCurLevel.text = ConstString.LanFormat("UI_Weapon_CurLevel", level);
        m_kLabNextLevel.text = Next is null ? "" : ConstString.LanFormat("UI_Weapon_NextLevel", level + 1);
        var weapons = SYSMagicWeapon.Instance();
        m_kValues.Show(weapons.ValuesAt(kWeapon, level), Next is null ? null : weapons.ValuesAt(kWeapon, level + 1));
        m_kCanUpgradeObj.SetActive(Next is not null);
        m_kMaxlevelObj.SetActive(Next is null);
        if (Next is { } next)
        {
            updateRateSprite(next.fRate);
            m_kBtnNormal.SetActive(next.nBaodiquan > 0);
            m_kBtnAdvance.SetActive(next.nBaodiquan > 0);
            m_kChoices.Reposition();
            OnChangeType(next.nBaodiquan > 0 ? m_nType : EWeaponUpgrade.Plain);
        }
    }

    protected void OnNormal() => OnChangeType(EWeaponUpgrade.Plain);

    protected void OnAdvance() => OnChangeType(EWeaponUpgrade.Guarded);

    protected void OnConfirm()
    {
        if (Next is not { } next)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_MaxLevel");
        }
        else if (Prices(next).TrueForAll(static price => UICost.Suffices(price, Shortage(price.Kind))))
        {
            if (FrameTime.RealNow - m_nRecordTime < TimeBetweenAttempts)
            {
                SYSInfoSystem.ToastKey("UI_CanNot_ClickFast");
                return;
            }

            m_nRecordTime = FrameTime.RealNow;
            if (next.nLevDown < 1)
            {
                OnDoUpgrade();
                return;
            }

            var question = m_nType == EWeaponUpgrade.Guarded ? "UI_Weapon_UpgradeNoticeEx" : "UI_Weapon_UpgradeNotice";
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.LanFormat(question, m_nRate), Prices(next)), OnDoUpgrade, null);
        }
    }

    protected override void OnFirstFrame() => this.Listen<GameEvent>(ProtocolType.SC_MWEAPON_ENHANCE, OnResult);

    private static string? Shortage(ERewardType kind) => kind switch
    {
        ERewardType.RT_CardSoul => ConstString.Lan("CardSoulNotEnough"),
        ERewardType.RT_Blood => ConstString.Lan("BloodNotEnough"),
        _ => null,
    };

    private List<Reward> Prices(CSVMagicWeaponEnhance.Item next) =>
        WeaponPrices.Enhancing(next, m_nType == EWeaponUpgrade.Guarded);

    private void OnDoUpgrade()
    {
        m_nRecordTime = FrameTime.RealNow;
        SYSMagicWeapon.Instance().Enhance(m_kWeapon!.Guid, (int)m_nType);
    }

    private void OnChangeType(EWeaponUpgrade type)
    {
        m_nType = type;
        m_kSprNormal.Sprite = type == EWeaponUpgrade.Plain ? "ChooseButton01_Atlas" : "ChooseButton02_Atlas";
        m_kSprAdvance.Sprite = type == EWeaponUpgrade.Plain ? "ChooseButton02_Atlas" : "ChooseButton01_Atlas";
        if (Next is { } next)
        {
            var prices = Prices(next);
            foreach (var (i, cost) in m_kCosts.Index())
            {
                var price = prices.ElementAtOrDefault(i);
                cost.ShowNeed((int)price.Kind, price.Parameter, price.Count);
            }

            m_kCostGrid.Reposition();
        }
    }

    private void updateRateSprite(float rate)
    {
        m_nRate = (int)MathF.Round(rate * Percent);
        var digits = $"{Math.Min(m_nRate, Percent)}";
        foreach (var (place, sprite) in m_kSprNumList.Index())
        {
            sprite.Owner.SetActive(place < digits.Length);
            sprite.Sprite = place < digits.Length ? $"D{digits[^(place + 1)]}" : sprite.Sprite;
        }
    }

    // By now the weapon has its new level; the page is redrawn a little later.
    private void OnResult(GameEvent answer)
    {
        if (answer.intparam is [var guid, _, var level, ..] && m_kWeapon is { } weapon && guid == weapon.Guid
            && Owner.ActiveInScene)
        {
            m_kOperationNotic.SetData(weapon, m_nPreLevel, level);
        }
    }
}
