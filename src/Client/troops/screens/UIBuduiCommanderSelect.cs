using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A panel that slides up with a row for each open troop, and tells the screen that holds it which commander was tapped.
/// </summary>
public class UIBuduiCommanderSelect : Component
{
    private const int ITEM_INTERVAL = 104;
    private const int Width = 352;
    private const int HeightWithoutRows = 58;
    private const float SlidePerFrame = 75;

    private static readonly Vector3 TITLE_BASE_POS = new(0, 36, 0);
    private static readonly Vector3 ITEM_BASE_POS = new(0, 70, 0);
    private static readonly Vector3 LIST_BASE_POS = new(-231.6712f, -272.7442f, 0);

    [Layout] public UIMove m_kMoveUI;
    [Layout] public UIBuduiWarriorItem m_kWarriorItemSeed;
    [Layout] public SceneObject m_kWujiangItemParent;
    [Layout] public SceneObject m_kTitle;
    [Layout] public UIWidget m_kBg;
    [Layout] public UIWidget m_kBg2;
    [Layout] public SceneObject m_kOutlineBtn;

    /// <summary>Shown and hidden with this panel.</summary>
    [Layout] public SceneObject m_kWujiangPanel2;
    [Layout] public SceneObject m_kGuidePanel;
    [Layout] public SceneObject m_kGuideWarriorBtn;

    private readonly List<UIBuduiWarriorItem> kItemList = [];

    public void OnReturn() => Owner.SetActive(false);

    public void OnWarriorItemClick(int troop)
    {
        var army = SYSBuduiSystem.Instance();
        if (SYSCardSystem.Instance().FindOneCard(army.GetTroopGuid(troop)) is null)
        {
            var free = TroopPicker.Commanders(
                army.Troops.Select(other => other.commandercardguid), TroopPicker.InState(false, ECardUsingState.CUS_Free));
            TroopPicker.Open(
                free, null, guid => army.SaveAndSend_TroopsRoleChanged(troop, ETroopRoles.TR_Chief, guid), withEmpty: false);
            return;
        }

        Owner.SendUp("OnGuidChange", army.GetTroopGuid(troop));
        Owner.SendUp("OnDefaultType");
        OnReturn();
    }

    protected override void OnCreated()
    {
        var count = SYSBuduiSystem.OpenTroops;
        var height = HeightWithoutRows + (ITEM_INTERVAL * count);
        m_kTitle.Transform.LocalPosition = TITLE_BASE_POS + (Vector3.UnitY * ITEM_INTERVAL * count);
        m_kBg.SetSize(Width, height);
        m_kBg2.SetSize(Width, height);
        UIRows.Fill(kItemList, m_kWarriorItemSeed, m_kWujiangItemParent, count, (row, troop) =>
        {
            row.Transform.LocalPosition = ITEM_BASE_POS + (Vector3.UnitY * ITEM_INTERVAL * (count - 1 - troop));
            row.SetTroopIndex(troop);
            UIEventListener.Get(row.Owner).onClick += _ => OnWarriorItemClick(troop);
        });
        m_kMoveUI.SetOriginal(LIST_BASE_POS - (Vector3.UnitY * height));
        m_kMoveUI.Transform.LocalPosition = m_kMoveUI.m_kOriginal;
        m_kMoveUI.SetTarget(LIST_BASE_POS);
        m_kMoveUI.SetSpeed(SlidePerFrame);
        m_kGuidePanel.SetActive(!PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_BUDUI));
        UIEventListener.Get(m_kOutlineBtn).onClick += _ => OnReturn();
        UIEventListener.Get(m_kGuideWarriorBtn).onClick += _ =>
        {
            OnWarriorItemClick(count - 1);
            m_kGuidePanel.SetActive(false);
        };
    }

    protected override void OnSwitchedOn() => m_kWujiangPanel2.SetActive(true);

    protected override void OnSwitchedOff() => m_kWujiangPanel2.OrNull()?.SetActive(false);
}
