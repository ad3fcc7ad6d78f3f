/*
 * Fills a carousel, a list of tips and a weapon's tip in the first frame. The carousel's stars are
 * copied from m_kTurning, and only then is the grid arranged, so that it takes in all of them.
 * Tips and weapon get their data directly.
 */
using Engine;
using Shared;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>The gallery's pieces that no window holds.</summary>
public class UIGalleryLoose : UIGalleryBoard
{
    private const int Stars = 9;
    /// <summary>
    /// Shown only if the player's list of magic weapons is empty.
    /// </summary>
    private const int SomeWeapon = 102;

    [Layout] public UIGridBox m_kCarousel;
    [Layout] public UIShengxingSelectItem m_kTurning;
    [Layout] public SceneObject m_kMiddle;
    [Layout] public UILabel m_kCaption;
    [Layout] public UT_UIScrollView m_kTips;
    [Layout] public UISheetLotteryTipItem m_kTip;
    [Layout] public UITuituWeaponTip m_kWeapon;

    private readonly List<UIShengxingSelectItem> _stars = [];

    protected override void OnFirstFrame()
    {
        m_kCaption.text = Say("Drag them; a tap lights one up", "可拖动；点击点亮");
        // Each star gets its own handler, so a tap plays the effect of that star alone.
        UIRows.Fill(_stars, m_kTurning, m_kCarousel.Owner, Stars,
            static (star, _) => UIEventListener.Get(star.Owner).onClick = _ => star.PlayFX());
        m_kCarousel.Reposition();
        // Cells count from 0 and the text from 1. A reward without kParam asks for its name with
        // 0.
        m_kTips.SetCloneItemData(m_kTip.Owner, Goods(Stars).Select(static (won, cell) => ConstString.LanFormat(
            "UI_CardSheetShop_Tip01", cell + 1, SYSInfoSystem.Instance().GetResourceName(won.eType, won.kParam?[0] ?? 0, 0, 0),
            won.nCount)).ToList());
        m_kWeapon.SetData(SYSMagicWeapon.Instance().GetMagicWeaponList().Values.FirstOrDefault()
            ?? new MagicWeapon(0, SomeWeapon, 0, false, false, false, 0, 0, 0, false, null));
    }
}
