using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The banner over the formation field: both sides' powers and generals, and what helps in the arena.</summary>
public class UICommonVS : Component
{
    private const float HeadScale = 0.45f;
    private const int Stronger = 1;
    private const int Revenge = 2;

    [Layout] public UILabel m_kLabLeftInfo;
    [Layout] public UILabel m_kLabRightInfo;
    [Layout] public UIGridBox m_kGridLeft;
    [Layout] public UIGridBox m_kGridRight;
    [Layout] public SceneObject m_kBuff;
    [Layout] public UIPicture m_kTexBuffIcon;
    [Layout] public UILabel m_kLabBuffName;

    /// <summary>On each enemy's portrait: the sign of his arm.</summary>
    [Layout] public UIGridBox m_kGridArms;
    [Layout] public UICommonVSArm m_kItemArm;

    private readonly List<UICommonVSArm> _arms = [];
    private readonly List<UIPortraitById> m_kListHeadLeft = [];
    private readonly List<UIPortraitById> m_kListHeadRight = [];
    private ArenaBuffInfo? m_kBuffInfo;
    private SceneObject? m_kPassiveTip;

    /// <summary>Hears which enemy's portrait was tapped.</summary>
    public Action<int>? EnemyTapped { get; set; }

    public void SetData(CommonHeadInfo kLeft, CommonHeadInfo kRight, ArenaBuffInfo? kBuff)
    {
        var power = ConstString.Lan("UI_Buzhen_Notice08");
        m_kLabLeftInfo.text = kLeft.nZhanli == 0 ? "" : $"{power}[FFFFFF]{kLeft.nZhanli:N0}";
        m_kLabRightInfo.text = kRight.nZhanli == 0 ? "" : $"[FFFFFF]{kRight.nZhanli:N0}[-]    {power}";

        // A drill's opponent keeps his generals to himself, but not their places.
        var hidden = SYSBuzhen.Instance().GetBuzhenBattleType() == EBattleType.EBT_Kungfu ? SYSBuduiSystem.ms_troopcount : 0;
        ShowHeads(m_kListHeadLeft, m_kGridLeft, kLeft, 0);
        ShowHeads(m_kListHeadRight, m_kGridRight, kRight, hidden);
        UIRows.Fill(_arms, m_kItemArm, m_kGridArms.Owner, kRight.kListHead.Count,
            (arm, i) => arm.SetData(kRight.kListHead[i], EnemyTapped));
        m_kGridArms.Reposition();
        m_kBuffInfo = kBuff;
        m_kBuff.SetActive(kBuff?.buffType is Stronger or Revenge);
        if (m_kBuff.Active)
        {
            RenderUtility.LoadUITextureColored(
                m_kTexBuffIcon,
                kBuff!.buffType == Revenge ? "UI/Icon/icon_Revenge01_Tag_Tex" : "UI/Icon/icon_Strong01_Tex", true);
            m_kLabBuffName.text = kBuff.strName;
        }

        Owner.SetActive(true);
    }

    protected override void OnCreated() => UIEventListener.Get(m_kBuff).onPress += (_, pressed) => OnBuffPressed(pressed);

    private static void ShowHeads(List<UIPortraitById> portraits, UIGridBox grid, CommonHeadInfo side, int atLeast)
    {
        UIRows.Fill(portraits, () => UICardFactory.GetUIPortraitById().PlaceUnder(grid.Owner, scale: HeadScale),
            Math.Max(atLeast, side.kListHead.Count), (portrait, i) =>
        {
            if (i < side.kListHead.Count)
            {
                portrait.SetId(side.kListHead[i], side.kSkillID[i], null, side.kSkinList[i]);
            }
            else
            {
                portrait.SetEmptyCard();
            }
        });
        grid.Reposition();
    }

    private void OnBuffPressed(bool pressed)
    {
        Scenes.Destroy(m_kPassiveTip.OrNull());
        if (pressed && m_kBuffInfo is { } buff
            && (m_kPassiveTip = UIManager.Instance().ShowTip(true, false))?.Get<UITip>() is { } tip)
        {
            tip.PlaceUnder(m_kBuff.Transform.Parent!.Owner)!.SetCommonText(
                SYSInfoSystem.Instance().GetNormalTextData(buff.strName, buff.strContent), false);
        }
    }
}
