using Engine;
using Widgets;

namespace Client;

/// <summary>A line of the qualifier's ranking.</summary>
public class UICompetitorRankItem : Component
{
    private const string Own = "[fed655]";
    private const string Others = "[ffffff]";

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabIndex;
    [Layout] public UILabel m_kLabPoint;

    public void SetData(int iIndex, string strName, string strPoint)
    {
        var colour = strName == PlayerData.Instance().GetPlayerName() ? Own : Others;
        m_kLabIndex.text = $"{colour}{iIndex}[-]";
        m_kLabName.text = $"{colour}{strName}[-]";
        m_kLabPoint.text = $"{colour}{strPoint}[-]";
        ShowItem();
    }

    public void ShowItem() => Owner.SetActive(true);
}

/// <summary>A list item without behaviour, for layouts that name it.</summary>
public class UICompetitorTeamCommentItem : UIDragBaseItem
{
    public override void OnDragSelect(bool bSelect)
    {
    }

    public override void RefreshData()
    {
    }
}

/// <summary>A list item without behaviour, for layouts that name it.</summary>
public class UICompetitorTeamSelectItem : UIDragBaseItem
{
    public override void OnDragSelect(bool bSelect)
    {
    }

    public override void RefreshData()
    {
    }
}
