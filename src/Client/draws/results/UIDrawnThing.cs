using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A weapon, a rune or goods out of a box. It explains itself while it is held.</summary>
public class UIDrawnThing : Component
{
    private const float TipHeight = -0.25f, RuneScale = 1.25f;

    private Func<SceneObject?>? _openTip;
    private SceneObject? m_kTip;

    /// <summary>Where its tip stands, in half heights of the screen from the middle.</summary>
    public float TipSide { get; set; }

    public void Show(MagicWeapon weapon)
    {
        Owner.SetActive(true);
        var icon = UICardFactory.Make<UIMagicWeapon>("Prefab/UIWeaponIconPrefab", Owner);
        icon?.SetWeapon(weapon, 0);
        icon?.Owner.GetBelow<BoxCollider>()?.Enabled = false;
        _openTip = () => Tip(tip => tip.SetWeapon(weapon));
    }

    public void Show(ResData goods)
    {
        Owner.SetActive(true);
        goods.ShowIn(Owner).m_kCollider.OrNull()?.Enabled = false;
        _openTip = () => Tip(tip => tip.SetCommonTip(goods));
    }

    public void Show(RuneInfo rune)
    {
        Owner.SetActive(true);
        var icon = UICardFactory.Make<UIRuneIcon>("Prefab/UI_Rune_Icon_Prefab", Owner);
        icon?.SetRune(rune, (int)UIRuneIcon.ERuneIconStyle.Single);
        icon?.Transform.LocalScale = new Vector3(RuneScale);
        icon?.IgnoreTaps();
        UIManager.Instance().SetWidgetGray(icon?.Owner, IsTakenApart(rune));
        _openTip = () => RuneTip(rune);
    }

    protected override void OnCreated() => UIEventListener.Get(Owner).onPress = (_, isPressed) =>
    {
        CloseTip();
        m_kTip = isPressed ? _openTip?.Invoke() : null;
        Place(m_kTip, TipSide);
    };

    protected override void OnSwitchedOff() => CloseTip();

    internal static void Place(SceneObject? tip, float side)
    {
        if (tip != null)
        {
            tip.Transform.LocalPosition = new Vector3(side, TipHeight, tip.Transform.LocalPosition.Z);
        }
    }

    internal static SceneObject? Tip(Action<UITip> fill)
    {
        var tip = UIManager.Instance().ShowTip(false, true).OrNull();
        if (tip?.Get<UITip>() is { } panels)
        {
            fill(panels);
        }

        return tip;
    }

    private static bool IsTakenApart(RuneInfo rune) => rune.Guid == SYSRuneSystem.INVALID_GUID;

    private static SceneObject? RuneTip(RuneInfo rune)
    {
        if (IsTakenApart(rune))
        {
            var dust = new Reward(ERewardType.RG_NORMAL, RuneGoods.Dust, RunePrices.UpTo(0, rune.Quality).Stones);
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Lottery_Rune_Decompose", dust.Written()));
            return null;
        }

        var tip = SYSRuneSystem.Instance().GetUIRuneTip(true);
        tip?.SetData(rune, true, true, 0, true);
        return tip?.Owner;
    }

    private void CloseTip()
    {
        if (m_kTip != null)
        {
            Scenes.Destroy(m_kTip);
        }
    }
}
