using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Slides up with a row for each open troop, and tells the window that holds it which commander was tapped.</summary>
public class UIWeaponSelectWarrior : Component
{
    private const int HeightOfATroop = 105;
    private const int HeightOfTheHead = 75;
    private const int TroopsWithAnIdentity = 5;

    [Layout] public Vector3 vWarriorStartPos = new(0, -108, 0);
    [Layout] public Vector3 vWarriorOffset = new(0, -103, 0);
    [Layout] public Vector3 vParentStartPos = new(0, -300, 0);
    [Layout] public float m_fSpeed = 55;
    [Layout] public UIBuduiWarriorItem m_kItem;
    [Layout] public SceneObject m_kItemParent;
    [Layout] public UIWidget m_kBg;
    [Layout] public SceneObject m_kBgClose;
    [Layout] public UIWeaponWheel m_kWheel;

    private readonly List<UIBuduiWarriorItem> kItemList = [];
    private Vector3 m_vTarget;
    private bool m_fMoveFlag;
    private int m_nTabIndex;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static int m_nTroopCount => PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_TroopCount);

    public void OnCardSelectUIOK(List<int> cards)
    {
        if (cards is [var commander, ..] && (commander != 0 || Army.GetTroopGuid(m_nTabIndex) != 0))
        {
            Army.SaveAndSend_TroopsRoleChanged(m_nTabIndex, ETroopRoles.TR_Chief, commander);
        }
    }

    protected override void OnCreated()
    {
        m_kBg.SetSize(m_kBg.width, m_kBg.height + (HeightOfATroop * m_nTroopCount));
        UIRows.Fill(kItemList, m_kItem, m_kItemParent, m_nTroopCount, (row, troop) =>
        {
            row.Transform.LocalPosition = vWarriorStartPos + (troop * vWarriorOffset);
            row.Owner.Name = $"Bearer{troop + 1}";
            row.SetTroopIndex(troop);
            row.Owner.GetBelow<UICarriedWeapon>()?.SetTroopIndex(troop);
            UIEventListener.Get(row.Owner).onClick = _ => OnTroopClick(troop);
        });
        UIEventListener.Get(m_kBgClose).onClick = _ => Close();
    }

    protected override void OnSwitchedOn()
    {
        m_vTarget = vParentStartPos + new Vector3(0, (HeightOfATroop * m_nTroopCount) + HeightOfTheHead, 0);
        m_kItemParent.Transform.LocalPosition = vParentStartPos;
        m_fMoveFlag = true;
    }

    protected override void OnEveryFrame()
    {
        if (m_fMoveFlag)
        {
            m_kItemParent.Transform.LocalPosition = Ways.Towards(m_kItemParent.Transform.LocalPosition, m_vTarget, m_fSpeed);
            m_fMoveFlag = m_kItemParent.Transform.LocalPosition != m_vTarget;
        }
    }

    protected override void OnSwitchedOff() => m_kItemParent.Transform.LocalPosition = vParentStartPos;

    private void Close() => Owner.SetActive(false);

    private void OnTroopClick(int troop)
    {
        m_nTabIndex = troop;
        var commander = Army.GetTroopGuid(troop);
        if (SYSCardSystem.Instance().FindOneCard(commander) is not null)
        {
            Owner.SendUp("OnGuidChange", commander);
            Close();
            return;
        }

        var others = Army.Troops.Take(TroopsWithAnIdentity).Select(static other => other.commandercardguid);
        var free = TroopPicker.Commanders(others, TroopPicker.InState(false, ECardUsingState.CUS_Free));
        TroopPicker.Open(free, null, card => OnCardSelectUIOK([card]), withEmpty: false);
    }
}
