using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The page on which a weapon becomes a named one. The formulas that are open to it stand on a wheel; the one in the middle
/// is chosen.
/// </summary>
public class UIWeaponRecast : Component
{
    private const float EffectTime = 1;
    private const int EffectDepth = 120;

    [Layout] public UIWeaponRecastItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kCanRecastObj;
    [Layout] public SceneObject m_kMaxlevelObj;
    [Layout] public UILabel m_kFormula;
    [Layout] public UIScrollArea m_kFormulaSpring;
    [Layout] public UICost[] m_kCosts;
    [Layout] public UIAdvStarNotice m_kNotice;
    [Layout] public SceneObject m_kFx1Root;

    private readonly List<UIWeaponRecastItem> _rows = [];
    private MagicWeapon? m_kWeapon;
    private CSVMagicWeaponFormula.Item? m_kFormulaItem;
    private SceneObject? m_kFx1;
    private (int Weapon, int Formula) _asked;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private CentreOnChild Wheel => m_kGrid.Owner.Get<CentreOnChild>()!;

    public void SetWeapon(MagicWeapon weapon)
    {
        m_kWeapon = weapon;
        var formulas = Weapons.GetMatchFormulas(weapon.Guid) ?? [];
        m_kCanRecastObj.SetActive(formulas.Count > 0);
        m_kMaxlevelObj.SetActive(formulas.Count == 0);
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, formulas.Count, (row, i) => row.SetFormulaParam(formulas[i]));
        m_kGrid.Reposition();
        var chosen = formulas.Find(formula => formula == m_kFormulaItem)
            ?? formulas.MaxBy(formula => Weapons.PowerAfter(weapon, formula));
        Show(chosen ?? CSVMagicWeaponFormula.Instance().GetItem(weapon.FormulaID));
        if (chosen is not null)
        {
            Wheel.CentreOn(_rows[formulas.IndexOf(chosen)].Transform);
        }
    }

    /// <summary>Turns the wheel to a formula.</summary>
    public void SetFormulaId(int id)
    {
        if (m_kFormulaItem?.id != id)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_OPEN_UI, "Audio/charCreateScene/cardFlyIn", false, 1, "");
            Show(CSVMagicWeaponFormula.Instance().GetItem(id));
        }
    }

    public void Choose(UIWeaponRecastItem row) => Wheel.CentreOn(row.Transform);

    protected override void OnFirstFrame()
    {
        m_kFx1 = UIEffects.Add(m_kFx1Root, "Fx/UI/Weapon/FxUI_WeaponFusionb", EffectDepth);
        m_kFx1.OrNull()?.SetActive(false);
        Wheel.CentredChanged = centred => SetFormulaId(centred.Get<UIWeaponRecastItem>()?.Formula?.id ?? 0);
        this.Listen(ProtocolType.SC_MWEAPON_RECAST, ShowNotice);
    }

    /// <summary>After the effect.</summary>
    protected void SendRecast()
    {
        m_kFx1.OrNull()?.SetActive(false);
        Weapons.Recast(_asked.Weapon, _asked.Formula);
    }

    protected void OnConfirm()
    {
        if (m_kWeapon is not { } weapon || m_kFx1.OrNull() is { Active: true })
        {
            return;
        }

        if (m_kFormulaItem is not { } formula)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_Cannot_Recast");
            return;
        }

        // The souls come first, then the material.
        if (WeaponPrices.Recasting(formula).TrueForAll(static price => UICost.Suffices(
            price, ConstString.Lan(price.Kind == ERewardType.RT_CardSoul ? "CardSoulNotEnough" : "UI_Weapon_MetNotEnough"))))
        {
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.Lan("UI_Weapon_Recast_Confirm") + Gain(weapon, formula),
                    WeaponPrices.Recasting(formula)),
                () => Recast(weapon.Guid, formula.id), null);
        }
    }

    protected void OnMaterial()
    {
        var name = ConstString.LanFormat("UI_NameWithKuang", UICost.Name(WeaponPrices.Recasting(m_kFormulaItem!)[1]));
        m_kNotice.SetNotic(ConstString.LanFormat("UI_Weapon_GoDispatch", "[FFCC33]", name, "[-]"));
    }

    protected void OnFormulaDesc()
    {
        if (m_kFormulaItem is not null)
        {
            UIManager.Instance().ShowTip(false, false)?.Get<UITip>()
                ?.SetCommonText(SYSInfoSystem.Instance().GetEvclusiveDesc(m_kFormulaItem), false);
        }
    }

    private void Show(CSVMagicWeaponFormula.Item? formula)
    {
        m_kFormulaItem = formula;
        _rows.ForEach(row => row.SetSelected(row.Formula == formula));
        m_kFormula.text = formula is null ? "" : string.Join('\n', WeaponTexts.Owners(formula, static _ => true));
        m_kFormulaSpring.ResetPosition();
        foreach (var (i, cost) in m_kCosts.Index())
        {
            var price = formula is null ? default : WeaponPrices.Recasting(formula)[i];
            cost.ShowNeed((int)price.Kind, price.Parameter, price.Count);
        }
    }

    // The price is the same for a general whom the weapon isn't made for.
    private static string Gain(MagicWeapon weapon, CSVMagicWeaponFormula.Item formula)
    {
        var troop = SYSBuduiSystem.Instance().Troops.ElementAtOrDefault(Weapons.GetMagicWeaponPosition(weapon.Guid, true));
        var (now, then) = (Weapons.PowerAfter(weapon, null), Weapons.PowerAfter(weapon, formula));
        return SYSCardSystem.Instance().FindOneCard(troop?.commandercardguid ?? 0) is not { } bearer ? ""
            : "\n" + ConstString.LanFormat(then > now ? "Weapon_RecastGain" : "Weapon_RecastNoGain",
                bearer.Name(), $"{now:N0}", $"{then:N0}");
    }

    private void ShowNotice() =>
        SYSInfoSystem.Toast(ConstString.LanFormat("UI_Weapon_RecastSuccess", m_kWeapon?.UpdataData?.GetName()));

    private void Recast(int weapon, int formula)
    {
        _asked = (weapon, formula);
        AudioPlayer.Play(AUDIO_TYPE.AT_Weapon, "Audio/UIAudio/Weapon/MWStrength", false, 1, "");
        m_kFx1.OrNull()?.SetActive(true);
        CallLater(nameof(SendRecast), EffectTime);
    }
}
