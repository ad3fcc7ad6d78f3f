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
        var now = UT_TimeSystem.Instance().GetServerDateTime();
        foreach (var row in m_kItemMap[(int)nLevel])
        {
            if (Moment(row.beginYear, row.beginMonth, row.beginDay, row.beginHour, row.beginMinute, row.beginSecond) <= now
                && Moment(row.endYear, row.endMonth, row.endDay, row.endHour, row.endMinute, row.endSecond) >= now
                && TVG.ResourceMgr.SyncLoadResource(row.prefabName, true, false) is { } made)
            {
                Place(made, row);
            }
        }
    }

    private static void Place(SceneObject made, CSVChangeObject.Item row)
    {
        var before = row.loadType == Replace ? Scenes.Find(row.gameObjectName) : null;
        if (row.loadType == Replace && before == null)
        {
            return;
        }

        if (before.OrNull() is { } old)
        {
            if (old.Transform.Parent.OrNull() is { } parent)
            {
                made.Transform.SetParent(parent, false);
            }

            if (row.transformType == CopyPlace)
            {
                made.Transform.LocalPosition = old.Transform.LocalPosition;
                made.Transform.LocalRotation = old.Transform.LocalRotation;
                made.Transform.LocalScale = old.Transform.LocalScale;
            }
        }

        if (row is { loadType: Replace or Add, transformType: OwnPlace })
        {
            StringHelper.SetTransform(made.Transform, row.transform);
        }

        Scenes.Destroy(before);
    }

    // No date at all for numbers that are none, so that the row never holds.
    private static DateTime? Moment(int year, int month, int day, int hour, int minute, int second) =>
        year is >= 1 and <= 9999 && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month)
        && hour is >= 0 and < 24 && minute is >= 0 and < 60 && second is >= 0 and < 60
            ? new DateTime(year, month, day, hour, minute, second)
            : null;
}
