using Shared;

namespace Client;

/// <summary>
/// The points of both sides: what the server told last, and what the buildings that they hold have earned since.
/// </summary>
public abstract partial class WarSystem
{
    public int m_iBasicPointRed;
    public int m_iBasicPointBlue;
    public int m_iPointRed;
    public int m_iPointBlue;

    /// <summary>What a side earns each time.</summary>
    public int m_iPerPointRed;
    public int m_iPerpointBlue;

    /// <param name="isGetBasic">The server has sent both sides' points again.</param>
    public void DoCalTotalPoint(int redPoint, int bluePoint, bool isGetBasic)
    {
        if (isGetBasic)
        {
            (m_iBasicPointRed, m_iBasicPointBlue) = (redPoint, bluePoint);
        }

        // A war that is over stays as it ended, however late somebody comes back from his last fight.
        if (m_iGuildIDWin == 0)
        {
            var (red, blue) = BySide(static (building, row) =>
                row.PointsAfter((long)UT_TimeSystem.Instance().GetServerTimeSpanFloat(building.lastChangeTime)));
            (m_iPointRed, m_iPointBlue) = (m_iBasicPointRed + red, m_iBasicPointBlue + blue);
        }

        SYSGuildAndGlobleInterface.Instance().OnBattlePointChange();
    }

    /// <summary>Before the battle both sides are shown the same, for nobody holds the other's half yet.</summary>
    public void _RefreshWarData()
    {
        var (red, blue) = BySide(static (_, row) => row.Score);
        var both = red != 0 ? red : blue;
        (m_iPerPointRed, m_iPerpointBlue) = m_iStage == (uint)EGuildWarState.ES_Deploy ? (both, both) : (red, blue);
    }

    private (int Red, int Blue) BySide(Func<T_SYSBuildingData, WarBuilding, int> points)
    {
        var (red, blue) = (0, 0);
        for (var id = 1; id <= m_siCityCount; id++)
        {
            if (m_kBuildInfoList.GetValueOrDefault(id) is not { m_iOwnerID: not 0 } building || RowOf(id) is not { } row)
            {
                continue;
            }

            if (building.m_iOwnerID == m_iGuildIDRed)
            {
                red += points(building, row);
            }
            else if (building.m_iOwnerID == m_iGuildIDBlue)
            {
                blue += points(building, row);
            }
        }

        return (red, blue);
    }
}
