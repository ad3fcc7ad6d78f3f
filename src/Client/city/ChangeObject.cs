using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>Swaps or adds an object of the scene while the server's date lies in the time that a table row gives.</summary>
public class ChangeObject : Component
{
    [Layout(Optional = true)] public int m_nCsvID;

    private const int Replace = 1;
    private const int Add = 2;
    private const int LikePlaceholder = 1;
    private const int ByText = 2;

    protected override void OnCreated()
    {
        if (CSVChangeObject.Instance().GetItem(m_nCsvID) is not { } row || !IsTime(row) || ResourceMgr.SyncLoadResource(row.prefabName, true, false) is not { } made)
        {
            return;
        }

        if (row.loadType == Replace)
        {
            if (Transform.Parent is { } parent)
            {
                made.Transform.SetParent(parent);
            }

            if (row.transformType == LikePlaceholder)
            {
                made.Transform.LocalPosition = Transform.LocalPosition;
                made.Transform.LocalRotation = Transform.LocalRotation;
                made.Transform.LocalScale = Transform.LocalScale;
            }
        }

        if (row.loadType is Replace or Add && row.transformType == ByText)
        {
            StringHelper.SetTransform(made.Transform, row.transform);
        }

        if (row.loadType == Replace)
        {
            Scenes.Destroy(Owner);
        }
    }

    /// <summary>Never for a row whose columns are no dates.</summary>
    private static bool IsTime(CSVChangeObject.Item row)
    {
        try
        {
            DateTime now = UT_TimeSystem.Instance().GetServerDateTime();
            return now >= new DateTime(row.beginYear, row.beginMonth, row.beginDay, row.beginHour, row.beginMinute, row.beginSecond)
                && now <= new DateTime(row.endYear, row.endMonth, row.endDay, row.endHour, row.endMinute, row.endSecond);
        }
        catch (ArgumentOutOfRangeException)
        {
            DebugEx.LogError($"CSVChangeObject {row.id} has no valid dates");
            return false;
        }
    }
}
