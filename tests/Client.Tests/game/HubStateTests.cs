using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.game;

public sealed class HubStateTests : HubTest
{
    [Fact]
    public void SystemsOpenByTheServersFlagsOrByProgress()
    {
        var rows = CSVSystemLimit.Instance().m_kItems;
        rows[36] = new() { id = 36, bOpen = 1 };
        rows[1001] = new() { id = 1001, bOpen = 1, guanQiaLimit = [0, 0] };
        rows[1002] = new() { id = 1002, bOpen = 1, zhanliLimit = 500, guanQiaLimit = [0, 0] };
        rows[1003] = new() { id = 1003, bOpen = 0 };

        Assert.Equal((false, true, false, false), Opened());
        Assert.Equal((true, false), (Hub.IsOpened(36, true), Hub.IsOpened(1003, true)));

        Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { bitFlag = [0, 0, 0, 0, 0x10] });
        Receive(ProtocolType.SC_RESERVED_ASSET, new ReservedDataAsset { Int32Data = [500] });
        Assert.Equal((true, true, true, false), Opened());

        Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { bitFlag = [0, 0, 0, 0xFF] });
        Assert.False(Hub.IsOpened(36, false));

        (bool, bool, bool, bool) Opened() =>
            (Hub.IsOpened(36, false), Hub.IsOpened(1001, false), Hub.IsOpened(1002, false), Hub.IsOpened(1003, false));
    }

    [Fact]
    public void PowerLevelsBeginOnTheirLimits()
    {
        var rows = CSVZhanliLevel.Instance().m_kItems;
        rows.Clear();
        foreach (var (id, limit) in new[] { (1, 100), (2, 1000), (3, 5000) })
        {
            rows[id] = new() { id = id, nZhanliLimit = limit, strTitle = $"T{id}" };
        }

        Assert.Equal((0, 1, 2, 3),
            (Hub.GetZhanliLevel(50), Hub.GetZhanliLevel(999), Hub.GetZhanliLevel(1000), Hub.GetZhanliLevel(6000)));
        Assert.Equal(("T1", "T1", "T2"), (Hub.GetZhanliTitle(50), Hub.GetZhanliTitle(999), Hub.GetZhanliTitle(1000)));
        Assert.Equal(("", "T1", "T2"), (Hub.ZhanliLevelTitle(50), Hub.ZhanliLevelTitle(1000), Hub.ZhanliLevelTitle(1001)));
        Assert.True(Hub.GetNextLevelZhanli(1000, out var from, out var to));
        Assert.Equal((1000, 5000), (from, to));
        Hub.GetNextLevelZhanli(6000, out from, out to);
        Assert.Equal((5000, 0), (from, to));
    }

    [Fact]
    public void TheServersDaysCount()
    {
        const long Day = 86400;
        const long Evening = 16 * 3600; // midnight eight hours further east

        Assert.Equal((1, 0, -1), (Hub.GetSubtracDay(Evening - 1, Evening), Hub.GetSubtracDay(Evening, Evening + Day - 1),
            Hub.GetSubtracDay(Evening, Evening - 1)));
        Assert.Equal(1719799200UL, Hub.GetDateTimeAtServerTimeZone(new DateTime(2024, 7, 1, 10, 0, 0)));
    }

    [Fact]
    public void BagsGrowStepByStep()
    {
        var step = Hub.FindNextConfig(SYSInfoSystem.EExpandType.EET_RUNE)!;
        Receive(ProtocolType.SC_BAG_EXPAND, new GameEvent { eventtype = step.id });
        Assert.Equal((step.nNewCapacity, 400, 0), (Limit(1), Limit(0), Limit(2)));

        Receive(ProtocolType.SC_BAG_LIMIT, new GameEvent { intparam = [9999, 500] });
        Receive(ProtocolType.SC_BAG_LIMIT, new GameEvent { intparam = [1] });
        Assert.Equal((9999, 500), (Limit(0), Limit(1)));
        Assert.Null(Hub.FindNextConfig(SYSInfoSystem.EExpandType.EET_WEAPON));

        int Limit(int bag) => Hub.GetBagLimit((SYSInfoSystem.EExpandType)bag);
    }

    [Fact]
    public void TheClientLogKeepsWhatCrashReportsNeed()
    {
        Hub.AddClientLog(EClientLogType.ECLT_ErrorLog, "a");
        Hub.AddClientLog(EClientLogType.ECLT_ErrorLog, "b");
        Hub.AddClientLog(EClientLogType.ECLT_DownLoad, "a");
        Hub.AddClientLog(EClientLogType.ECLT_DownLoad, "b");
        Hub.AddClientLog(EClientLogType.ECLT_NetwordState, "a");
        Hub.AddBtnCount(EBtnClickCount.EBCC_MailBtnCount);
        Hub.AddBtnCount(EBtnClickCount.EBCC_NavBtnCount);

        Assert.Equal(("a|b|", "b", "0*1*0*0*0*0*0*0*0*0*"),
            (Entry(EClientLogType.ECLT_ErrorLog), Entry(EClientLogType.ECLT_DownLoad), Entry(EClientLogType.ECLT_ClickBtnCount)));
        Assert.Null(Hub.GetCrashReportInfo(EClientLogType.ECLT_NetwordState));

        string? Entry(EClientLogType type) => Hub.GetCrashReportInfo(type)!["stat_info"];
    }

    [Theory]
    [InlineData(2340, 1080, -125.33f, 568, 693.33f, 640, 1387, 782)]
    [InlineData(1920, 1080, 0, 568.89f, 568.89f, 568, 1138, 642)]
    [InlineData(1024, 768, 0, 568, 568, 568, 1515, 853)]
    public void WidgetsFollowWideScreens(
        int width, int height, float dock, float limited, float edge, float widest, int pictureWidth, int pictureHeight)
    {
        View.SetSize(width, height);
        try
        {
            Assert.Equal(dock, Hub.GetComOffsetX(true), 0.01f);
            Assert.Equal((limited, -edge), (Hub.GetCommOffset(false, true), Hub.GetCommOffset(true, false)),
                (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.02f);
            Assert.Equal(widest, Hub.GetMaxScreenWidthOffset());
            var picture = new SceneObject("picture").Add<Widgets.UIPicture>();
            View.SetSize(1136, 640);
            Hub.AdjustBackgroundImage(picture.Owner);
            View.SetSize(width, height);
            Assert.Equal((pictureWidth, pictureHeight), (picture.width, picture.height));
        }
        finally
        {
            View.SetSize(1136, 640);
        }
    }

    [Theory]
    [InlineData("abc", "")]
    [InlineData("a", "Enter 2 to 8 characters.")]
    [InlineData("a b", "The text contains characters that are not allowed.")]
    [InlineData("[ab]", "The text contains characters that are not allowed.")]
    public void NamesAreChecked(string name, string fault) => Assert.Equal(fault, Hub.CheckContent(name, 2, 8));

    [Theory]
    [InlineData(123, "123G")]
    [InlineData(0, "0A")]
    [InlineData(-5, "-5A")]
    public void FriendNumbersEndInACheckLetter(int number, string text) =>
        Assert.Equal(text, SYSInfoSystem.WithCheckLetter(number));

    [Fact]
    public void TextsAreFormatted()
    {
        Assert.Equal(("09:05:30", "abcd...", "3", ""), (Hub.FormatFullTime(9, 5, 30), Hub.GetFormatTextByLimitLength("abcdef", 4),
            Hub.GetChineseNum(3), Hub.GetChineseNum(11)));
        Assert.Equal(("Chapter 3 Level 2", "Chapter 3 Level 1", "Chapter 1 Level 12"), (Stage(25), Stage(24), Stage(11)));
        Assert.Equal([12, 7], Hub.ExtractString("a12b7"));
        Assert.Equal("x", Hub.SetColor("x", (ETextColor)5));

        string Stage(int id) => Hub.GetCommonChapterAndLevelName(id, false);
    }

    [Fact]
    public void PassiveSkillsWithoutAGeneralShowNoNumbers()
    {
        var skill = new CSVPassiveSkill.Item
        {
            nType = (int)EPassiveSkill.ES_Yiji,
            strParams = "500",
            strDesc = "[dmg_param] for [duration]",
        };

        Assert.Equal("0 for 0", Hub.ResolveParameterOfPassiveSkillDesc(skill, null));
        Assert.Equal(skill.strDesc, Hub.ResolveParameterOfPassiveSkillDesc(skill, new Card()));
    }
}
