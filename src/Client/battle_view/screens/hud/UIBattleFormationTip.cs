using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The two formations that are about to meet; opened with the attacker's and the defender's.</summary>
public class UIBattleFormationTip : UIScriptBase
{
    [Layout] public UIPicture m_kRedPic;
    [Layout] public UILabel m_kRedName;
    [Layout] public UIPicture m_kBluePic;
    [Layout] public UILabel m_kBlueName;

    protected override void OnFirstFrame() => this.Watch(() => (m_nParam1, m_nParam2), Draw);

    private static void Show(int id, UIPicture picture, UILabel name)
    {
        var formation = CSVBattleFormation.Instance().GetItem(id);
        name.text = formation?.strName ?? "";
        BattlePictures.Load(picture, formation?.strBattleIcon);
    }

    private void Draw()
    {
        Show(m_nParam1, m_kRedPic, m_kRedName);
        Show(m_nParam2, m_kBluePic, m_kBlueName);
    }
}
