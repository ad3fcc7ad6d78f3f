using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A weapon, a rune or goods out of a box. It explains itself while it is held.</summary>
public class UIDrawnThing : Component
{
    private Func<SceneObject?>? _openTip;
    private SceneObject? m_kTip;

    public void Show(MagicWeapon weapon)
    {
        Owner.SetActive(true);
        var icon = UICardFactory.Make<UIMagicWeapon>("Prefab/UIWeaponIconPrefab", Owner);
        icon?.SetWeapon(weapon, 0);
        icon?.Owner.GetBelow<BoxCollider>()?.Enabled = false;
        _openTip = () => Tip(tip => tip.SetWeapon(weapon));
    }

    public void Show(ResData goods) => Show(goods, false, () => Tip(tip => tip.SetCommonTip(goods)));

    public void Show(RuneInfo rune)
    {
        var row = CSVRune.Instance().m_kItems.Values.First(row =>
            (row.nSet, row.nQuality, row.nPos) == (rune.Set, rune.Quality, rune.Pos));
        var shown = new Reward(ERewardType.RT_Rune, row.id, 1).Shown();
        Show(shown, rune.Guid == SYSRuneSystem.INVALID_GUID, () => RuneTip(rune));
    }

    protected override void OnCreated() => UIEventListener.Get(Owner).onPress = (_, isPressed) =>
    {
        CloseTip();
        m_kTip = isPressed ? _openTip?.Invoke() : null;
    };

    protected override void OnSwitchedOff() => CloseTip();

    internal static SceneObject? Tip(Action<UITip> fill)
    {
        var tip = UIManager.Instance().ShowTip(false, true).OrNull();
        if (tip?.Get<UITip>() is { } panels)
        {
            fill(panels);
        }

        return tip;
    }

    private static SceneObject? RuneTip(RuneInfo rune)
    {
        if (rune.Guid == SYSRuneSystem.INVALID_GUID)
        {
            var dust = new Reward(ERewardType.RG_NORMAL, RuneGoods.Dust, RunePrices.UpTo(0, rune.Quality).Stones);
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Lottery_Rune_Decompose", dust.Written()));
            return null;
        }

        var tip = SYSRuneSystem.Instance().GetUIRuneTip(true);
        tip?.SetData(rune, true, true, 0, true);
        return tip?.Owner;
    }

    private void Show(ResData thing, bool isTakenApart, Func<SceneObject?> openTip)
    {
        Owner.SetActive(true);
        thing.m_bDecompose = isTakenApart;
        thing.ShowIn(Owner).m_kCollider.OrNull()?.Enabled = false;
        _openTip = openTip;
    }

    private void CloseTip()
    {
        if (m_kTip != null)
        {
            Scenes.Destroy(m_kTip);
        }
    }
}
