using Engine;
using Widgets;

namespace Client;

/// <summary>A line of the arena's ranking.</summary>
public class UIArenaRankItem : Component
{
    private const string OwnColour = "[FFCC33]";

    [Layout] public UILabel m_kIndex;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanliLevel;
    [Layout] public UILabel m_kLabBattleLevel;

    public void SetData(bool is_self, int Index, string strName, string strZhanliLevel, string strBattleLevel)
    {
        var colour = is_self ? OwnColour : "";
        m_kIndex.text = $"{colour}{Index}";
        m_kLabName.text = colour + strName;
        m_kLabZhanliLevel.text = colour + strZhanliLevel;
        m_kLabBattleLevel.text = colour + strBattleLevel;
    }
}
