using Engine;
using Shared;

namespace Client;

/// <summary>Changes objects of a scene on the days that the table names.</summary>
public class ObjectChanger : Component
{
    private const int Replace = 1;
    private const int Add = 2;
    private const int CopyPlace = 1;
    private const int OwnPlace = 2;

    private ILookup<int, CSVChangeObject.Item>? m_kItemMap;

    public void OnSceneLoaded(ELevel nLevel)
    {
        m_kItemMap ??= CSVChangeObject.Instance().m_kItems.Values.ToLookup(row => row.sceneID);
        foreach (var row in m_kItemMap[(int)nLevel])
        {
            Apply(row, row.loadType == Replace ? Scenes.Find(row.gameObjectName) : null);
        }
    }

    /// <param name="old">What a row that replaces takes the place of; without it such a row does nothing.</param>
    internal static void Apply(CSVChangeObject.Item row, SceneObject? old)
    {
        var replaces = row.loadType == Replace;
        if ((replaces && old == null) || !IsTime(row)
            || TVG.ResourceMgr.SyncLoadResource(row.prefabName, true, false) is not { } made)
        {
            return;
        }

        if (replaces)
        {
            TakePlace(made.Transform, old!.Transform, row.transformType == CopyPlace);
            Scenes.Destroy(old);
        }

        if (row is { loadType: Replace or Add, transformType: OwnPlace })
        {
            StringHelper.SetTransform(made.Transform, row.transform);
        }
    }

    private static void TakePlace(Transform made, Transform old, bool exactly)
    {
        if (old.Parent.OrNull() is { } parent)
        {
            made.SetParent(parent);
        }

        if (exactly)
        {
            (made.LocalPosition, made.LocalRotation, made.LocalScale) = (old.LocalPosition, old.LocalRotation, old.LocalScale);
        }
    }

    /// <summary>A year of 0 stands for every year. Never for a row whose columns are no dates.</summary>
    private static bool IsTime(CSVChangeObject.Item row)
    {
        try
        {
            var now = UT_TimeSystem.ServerTimeToDate();
            var begin = new DateTime(row.beginYear == 0 ? now.Year : row.beginYear, row.beginMonth, row.beginDay, row.beginHour,
                row.beginMinute, row.beginSecond);
            var end = new DateTime(row.endYear == 0 ? now.Year : row.endYear, row.endMonth, row.endDay, row.endHour,
                row.endMinute, row.endSecond);

            // What goes on over New Year has an end that comes before its beginning.
            return row.endYear == 0 && end < begin ? now >= begin || now <= end : now >= begin && now <= end;
        }
        catch (ArgumentOutOfRangeException)
        {
            DebugEx.LogError($"CSVChangeObject {row.id} has no valid dates");
            return false;
        }
    }
}
