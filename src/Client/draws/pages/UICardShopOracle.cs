using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The oracle: each question is answered with a gift of its stage, and may lead a stage higher.</summary>
public class UICardShopOracle : Component
{
    private const float QuietAlpha = 0.45f;

    [Layout] public UIPicture[] m_kStageIcons = [];
    [Layout] public UILabel[] m_kStageNames = [];
    [Layout] public SceneObject m_kCurrent;
    [Layout] public UIPrizeList m_kPrizes;
    [Layout] public UILabel m_kLabRise;
    [Layout] public UICommonButton m_kBtnAsk;

    private static SYSShopSystem Shop => SYSShopSystem.Instance();

    private static Reward Price => Shop.DTodayFreeTimes == 0 && Shop.GetCurDivinationCost() is [var kind, var subType, var count]
        ? new((ERewardType)kind, subType, count)
        : new(ERewardType.RT_Money, 0, 0);

    /// <summary>The script calls it after each answer.</summary>
    public void Draw()
    {
        foreach (var (stage, icon, name) in CSVDivination.Instance().m_kItems.Values.Zip(m_kStageIcons, m_kStageNames))
        {
            RenderUtility.LoadUITextureColored(icon, stage.sIcon, true);
            name.text = stage.sTitle;
            icon.Alpha = name.Alpha = stage.id == Shop.DActiveStage ? 1 : QuietAlpha;
            if (stage.id == Shop.DActiveStage)
            {
                m_kCurrent.Transform.LocalPosition = icon.Transform.LocalPosition;
                m_kPrizes.Show(DrawPools.Bag(stage.nLootId[0]));
                m_kLabRise.text = stage.fAdvRate > 0
                    ? ConstString.LanFormat("Draw_OracleRise", DrawSteps.Percent(stage.fAdvRate * 100))
                    : ConstString.Lan("Draw_OracleTop");
            }
        }

        var text = Shop.DTodayFreeTimes > 0
            ? ConstString.LanFormat("Draw_OracleFree", Shop.DTodayFreeTimes)
            : ConstString.Lan("Draw_OracleAsk");
        m_kBtnAsk.Offer(text, Price, Ask, text);
        DrawSteps.RefreshShop();
    }

    protected override void OnFirstFrame() => this.Watch(DrawSteps.AssetsChange, Draw);

    // The free questions have the same button, so a player who clicks on after them would pay by mistake.
    private static void Ask()
    {
        if (Price.Count == 0)
        {
            Shop.OnReqDivination();
        }
        else if (DrawSteps.CanPay(Price.Count, Price.Kind, Price.Parameter))
        {
            DrawSteps.Ask(UICost.Question(ConstString.Lan("Draw_OracleAskMore"), Price), Shop.OnReqDivination);
        }
    }
}
