using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A buff that a soldier on the map carries.</summary>
public class BuffItem
{
    /// <summary>The place of his team, and his own in it.</summary>
    public int m_nMainIndex;
    public int m_nIndex;

    public SceneObject? m_kTeam;
    public int m_nBuffId;
}

/// <summary>Keeps the marks of marching teams' buffs.</summary>
public class UICupCountryBuffItemMrg : Component
{
    [Layout] public UICupCountryBuffItem m_kItem;
    [Layout] public SceneObject m_kParent;

    public readonly List<BuffItem> m_kBuffItemList = [];

    public void AddBuff(BuffItem buff)
    {
        if (!m_kBuffItemList.Exists(known => (known.m_nMainIndex, known.m_nIndex) == (buff.m_nMainIndex, buff.m_nIndex)))
        {
            m_kBuffItemList.Add(buff);
            UITree.Copy(m_kParent, m_kItem.Owner).Get<UICupCountryBuffItem>()?.SetData(buff);
        }
    }

    public void RemoveBuff(int main, int index) =>
        m_kBuffItemList.RemoveAll(known => (known.m_nMainIndex, known.m_nIndex) == (main, index));

    protected override void OnCreated() => m_kItem.Owner.SetActive(false);
}

/// <summary>The mark of a team's buff, over one of its soldiers.</summary>
public class UICupCountryBuffItem : Component
{
    [Layout] public UIPicture m_kTexBuffIcon;
    [Layout] public UICupCountryBuffItemMrg m_kPanelMrg;

    private BuffItem? m_kBuff;
    private UIScreenRoot? m_kRoot;

    public void SetData(BuffItem buff)
    {
        m_kBuff = buff;
        Owner.SetActive(true);
        WarUI.Show(m_kTexBuffIcon, SYSCupCountrySystem.Instance().GetTeamBuffTexName(buff.m_nBuffId));
    }

    // After the soldier has moved, and at its place from the first frame on.
    protected override void OnAfterFrame()
    {
        if (m_kBuff?.m_kTeam.OrNull() is not { } soldier)
        {
            m_kPanelMrg.RemoveBuff(m_kBuff?.m_nMainIndex ?? 0, m_kBuff?.m_nIndex ?? 0);
            Scenes.Destroy(Owner);
            return;
        }

        m_kRoot = m_kRoot.OrNull() ?? Owner.GetAbove<UIScreenRoot>();
        Transform.LocalPosition = MotorTools.TransformToUIPos(m_kRoot, Camera.Main, soldier.Transform.Position) with { Z = 0 };
    }
}
