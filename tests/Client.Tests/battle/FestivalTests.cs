using System.Globalization;
using System.Numerics;
using Client.Tests.battle_view;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.battle;

/// <summary>What a scene gains or swaps on the days of a festival.</summary>
public sealed class FestivalTests : FieldTest
{
    private const int NewYearInTheTown = 1, SnowInTheTown = 4;

    private static CSVChangeObject.Item Snow => CSVChangeObject.Instance().GetItem(SnowInTheTown)!;

    private static IEnumerable<Transform> Snowmen =>
        Scenes.TopLevel.Where(root => root.Name.Contains("festival_snow", StringComparison.Ordinal))
            .Select(root => root.Transform);

    [Theory]
    [InlineData("2026-12-19 23:59:59", 0)]
    [InlineData("2026-12-20 00:00:00", 1)]
    [InlineData("2027-01-10 23:59:59", 1)]
    [InlineData("2027-01-11 00:00:00", 0)]
    [InlineData("2031-12-31 12:00:00", 1)]
    [InlineData("2032-07-01 12:00:00", 0)]
    public void The_snowman_stands_from_the_first_second_to_the_last(string now, int count)
    {
        Load(now);
        Assert.Equal(Enumerable.Repeat(new Vector3(4.4f, 0, 3.4f), count), Snowmen.Select(snowman => snowman.Position));
    }

    [Fact]
    public void A_swap_takes_the_place_of_the_old_object_and_needs_one()
    {
        (Snow.loadType, Snow.transformType, Snow.gameObjectName) = (1, 1, "Well");
        Load("2026-12-24 12:00:00");
        Assert.Empty(Snowmen);

        var well = new SceneObject("Well");
        well.Transform.Position = new Vector3(1, 2, 3);
        Load("2026-12-24 12:00:00");
        Assert.Equal((true, new Vector3(1, 2, 3)), (well == null, Snowmen.Single().Position));
    }

    [Theory]
    [InlineData("2027-02-04 23:59:59", "NewYear")]
    [InlineData("2027-02-05 00:00:00", "festival_lanterns")]
    [InlineData("2035-02-21 23:59:59", "festival_lanterns")]
    public void A_mark_in_a_town_gives_way_to_what_its_row_names(string now, string seen)
    {
        SetClock(now);
        var town = new SceneObject("Town");
        var mark = new SceneObject("NewYear", town.Transform);
        mark.SetActive(false);
        mark.Transform.Position = new Vector3(-2, 0, -9);
        mark.Add<ChangeObject>().m_nCsvID = NewYearInTheTown;
        mark.SetActive(true);
        Tick(1);
        Assert.Equal((1, new Vector3(-2, 0, -9)), (town.Transform.ChildCount, town.Transform.Child(0).Position));
        Assert.Contains(seen, town.Transform.Child(0).Owner.Name, StringComparison.Ordinal);
    }

    private static void SetClock(string now)
    {
        var (clock, moment) = (UT_TimeSystem.Instance(), DateTime.Parse(now, CultureInfo.InvariantCulture));
        clock.m_uiServerTime = SYSInfoSystem.Instance().GetDateTimeAtServerTimeZone(moment);
        clock.m_kNowTimeBase = Device.Clock.GetUtcNow().LocalDateTime;
    }

    private void Load(string now)
    {
        SetClock(now);
        Game.Owner.Get<ObjectChanger>()!.OnSceneLoaded((ELevel)Snow.sceneID);
        Tick(1);
    }
}
