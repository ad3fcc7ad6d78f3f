using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Raises the level of a rune for general souls and dust.</summary>
public class UIRuneUpgrade : RuneWorkPanel
{
    private const int None = -1;
    private const float IconScale = 0.5f, ShowTime = 1.5f;

    [Layout] public UIRuneOperation m_kUIRuneOperation;
    [Layout] public SceneObject m_kCardSoulRoot;
    [Layout] public UILabel m_kLabCardSoul;
    [Layout] public SceneObject m_kStoneRoot;
    [Layout] public UILabel m_kLabStone;

    private int m_nPreLevel = None;
    private SceneObject? m_kFx;

    private bool CanRise => m_nPreLevel < Runes.GetRuneUpgradeMaxLevel();

    public void SetRune(int guid)
    {
        if (Runes.GetOneRune(guid) is not { } fresh)
        {
            return;
        }

        if (Take(fresh) || m_nPreLevel == None)
        {
            m_nPreLevel = fresh.GetRuneLevel();
        }

        if (fresh.GetRuneLevel() > m_nPreLevel)
        {
            m_kFx.OrNull()?.SetActive(true);
            Present(ShowTime);
        }
        else
        {
            ShowAtOnce(fresh);
        }
    }

    public void OnUpgrade(SceneObject? go)
    {
        if (m_bShowSuccess)
        {
            SYSInfoSystem.ToastKey("UI_CanNot_ClickFast");
            return;
        }

        var (souls, stones) = Price();
        if (Suffices(stones, ERewardType.RG_NORMAL, RuneGoods.Dust) && Suffices(souls, ERewardType.RT_CardSoul, 0))
        {
            // Until the result comes, or the window is opened again.
            Runes.OnReqUpgrade(Guid);
            m_bShowSuccess = true;
        }
    }

    protected override void OnCreated() => m_kFx = MakeEffect(Owner, "Fx/UI/Rune/fx_UI_BingFu_04", new Vector3(5, -2.4f, 0));

    protected override void OnFirstFrame()
    {
        MakeIcon(m_kCardSoulRoot, ERewardType.RT_CardSoul, 0, IconScale);
        MakeIcon(m_kStoneRoot, ERewardType.RG_NORMAL, RuneGoods.Dust, IconScale);
        UIEventListener.Get(m_kBtnWork).onClick = OnUpgrade;
    }

    protected override void TakeResult(RuneInfo rune)
    {
        base.TakeResult(rune);
        m_nPreLevel = rune.GetRuneLevel();
    }

    protected override void Redraw()
    {
        m_kFx.OrNull()?.SetActive(false);
        m_kUIRuneOperation.RefreshIcon();
        var rune = m_kRune!;
        ShowSeconds(rune, MAX_SecondAttr_Count);
        m_kLabMain.text = DescribeMain(rune) + NextMain(rune);
        var (souls, stones) = Price();
        m_kLabCardSoul.text = Hub.GetNeedResourceNumStringFromat(souls, ERewardType.RT_CardSoul, 0);
        m_kLabStone.text = Hub.GetNeedResourceNumStringFromat(stones, ERewardType.RG_NORMAL, RuneGoods.Dust);
        m_kBtnWork.SetActive(CanRise);
        m_kObjFull.SetActive(!CanRise);
    }

    private string NextMain(RuneInfo rune) =>
        rune.MainAttr.m_arr_value_list is not [var main, ..] || CSVRuneAttr.Instance().GetItem(main.m_key) is null ? ""
            : CanRise ? ConstString.Lan("UI_Rune_Operation_Tip01")
                + Runes.GetRuneAttrValue(main.m_key, main.m_value + RuneRules.Growth(main.m_key, rune.Quality))
            : " (Max)";

    // Of the next step; at the highest level of the last one.
    private (int Souls, int Stones) Price()
    {
        var (quality, from) = (m_kRune!.Quality, CanRise ? m_nPreLevel : m_nPreLevel - 1);
        var (before, after) = (Runes.GetRuneUpgradeCost(from, quality), Runes.GetRuneUpgradeCost(from + 1, quality));
        return (after[0] - before[0], after[1] - before[1]);
    }
}
