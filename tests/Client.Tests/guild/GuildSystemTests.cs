using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EGameEvent;

namespace Client.Tests.guild;

public sealed class GuildSystemTests : WindowTest
{
    private static SYSGuild Guild => SYSGuild.Instance();

    [Fact]
    public void NewsOfWarsComeFirst()
    {
        var march = (uint)new DateTimeOffset(2016, 3, 7, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        var seen = Changes(DataTypeIndex.DTI_GuildNews);
        Receive(ProtocolType.SC_GUILD_NEWS, new SCReqGuildNews
        {
            news =
            [
                new() { op_type = 0, op_time = march, op_name = "Ru", char_uid = (uint)ERewardType.RT_Money, news_data = 50, news_data1 = 100 },
                new() { op_type = 5 },
                new() { op_type = 1, op_time = march, news_data = 4 },
                new() { op_type = 6, op_time = march, news_data = 7, news_data1 = 8 },
                new() { op_type = 4 },
                new() { op_type = 1, news_data = 99 },
            ],
        });

        const string Date = "[FFCC33][2016/03/07][-] ";
        Assert.Equal(
            $"{Date}Donations brought 7 war tickets; there are 8 now.\nOur guild entered the guild war.\n"
            + $"{Date}[DB6200]Ru[-] donated 50 Diamonds.\n{Date}The guild reached level 4: 28 members, tech limit 4.\n\n\n",
            Guild.OnGetNewNews());
        Receive(ProtocolType.SC_GUILD_NEWS, new SCReqGuildNews());
        Assert.StartsWith(Date, Guild.OnGetNewNews(), StringComparison.Ordinal);
        Assert.Equal(seen + 1, Changes(DataTypeIndex.DTI_GuildNews));
    }

    [Theory]
    [InlineData(2, 3u, 0u, "[FFCC33][1970/01/01][-] The guild rose to rank 3.")]
    [InlineData(3, 0u, 0u, "[FFCC33][1970/01/01][-] Wen is vice master now.")]
    [InlineData(9, 0u, 0u, "[FFCC33][1970/01/01][-] Wen leads the guild Oars from now on.")]
    [InlineData(5, 1u, 1u, "Our guild advances without a fight.")]
    [InlineData(5, 1u, 3u, "Our guild won the championship!")]
    [InlineData(5, 1u, 9u, "")]
    [InlineData(10, 0u, 0u, "")]
    public void EachKindOfNewsHasItsLine(int kind, uint first, uint second, string line) =>
        Assert.Equal(line, Guild.OnFromatNews(new GuildNewsInfo
        {
            op_type = (uint)kind,
            news_data = first,
            news_data1 = second,
            op_name = "Oars",
            char_name = "Wen",
        }));

    [Fact]
    public void TheListIsPutTogetherFromItsParts()
    {
        Guild.ClearGuildList();
        foreach (var first in new uint[] { 1, 11, 21, 1 })
        {
            Receive(ProtocolType.SC_GUILD_LIST, new SCGuildList
            {
                guild_infos = [.. Enumerable.Range(0, 10).Select(place => new GuildDetailInfo { id = first + (uint)place })],
            });
        }

        Assert.Equal(30, Guild.GetGuildList()!.guild_infos!.Count);
        Guild.ClearGuildList();
        Assert.Empty(Guild.GetGuildList()!.guild_infos!);
    }

    [Theory]
    [InlineData(ELanguage.en, "Oars", "")]
    [InlineData(ELanguage.en, "FifteenLettersX", "")]
    [InlineData(ELanguage.en, "SixteenLettersXY", "The name needs 2 to 15 characters.")]
    [InlineData(ELanguage.zh_CN, "NineChars", "The name needs 2 to 8 characters.")]
    [InlineData(ELanguage.en, "O", "The name needs 2 to 15 characters.")]
    [InlineData(ELanguage.en, "Red Oars", "This name cannot be used. Leave out spaces, quotation marks and symbols, or choose another.")]
    [InlineData(ELanguage.ko, "Red [Oar", "")]
    [InlineData(ELanguage.ko, "Who?", "This name cannot be used. Leave out spaces, quotation marks and symbols, or choose another.")]
    [InlineData(ELanguage.en, " Oars", "")]
    public void ANameIsChecked(ELanguage language, string name, string fault)
    {
        Prefs.Set("CURRENT_LOCALE", (int)language);
        Assert.Equal(fault, Guild.OnCheckName(name));
    }

    /// <summary>A sentence needs its spaces where words have them.</summary>
    [Theory]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Notice, 0, "Enter 1 to 50 characters.")]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Notice, 50, "")]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Desc, 31, "Enter 1 to 30 characters.")]
    [InlineData(ELanguage.ko, EGuildContentType.EGCT_Desc, 31, "")]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Msg, 100, "")]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Msg, 101, "Enter 1 to 100 characters.")]
    [InlineData(ELanguage.en, EGuildContentType.EGCT_Name, 5, "Enter 1 to 0 characters.")]
    [InlineData(ELanguage.zh_CN, EGuildContentType.EGCT_Msg, 50, "The text contains characters that are not allowed.")]
    public void ATextIsChecked(ELanguage language, EGuildContentType kind, int length, string fault)
    {
        Prefs.Set("CURRENT_LOCALE", (int)language);
        Assert.Equal(fault, Guild.OnCheckContent(
            string.Concat(Enumerable.Repeat("oar ", 26))[..length].TrimEnd().PadRight(length, 'x'), (int)kind));
    }

    [Fact]
    public void APriceIsCheckedToTheLastCoin()
    {
        Receive(ProtocolType.SC_DATA_MYASSETS, new SCDataMyAssets { cardsoul = 50_000, money = 199 });
        var tooDear = ConstString.Lan("MoneyNotEnough");
        Assert.Equal(
            ["", tooDear, "error", "", "", tooDear, "error"],
            [
                Guild.CheckCreateCondition(1), Guild.CheckCreateCondition(2), Guild.CheckCreateCondition(3),
                Guild.CheckContributeCondition(0), Guild.CheckContributeCondition(1), Guild.CheckContributeCondition(2),
                Guild.CheckContributeCondition(3),
            ]);
    }

    [Theory]
    [InlineData(GE_APPLY_JOIN_GUILD, 23, "This guild no longer exists.")]
    [InlineData(GE_APPLY_JOIN_GUILD, 36, null)]
    [InlineData(GE_PASS_GUILD_APPLICANT, 36, "The guild has no free places.")]
    [InlineData(GE_VISIT_GUILD_MEMBER, 17, "Wen visited you.")]
    [InlineData(GE_KICK_GUILD_MEMBER, 18, "Wen has been removed from the guild.")]
    [InlineData(GE_KICK_GUILD_MEMBER, 26, "You have been removed from the guild.")]
    [InlineData(GE_CHANGE_GUILD_VICE_MEMBER_TITLE, 31, "The guild was handed over today. Try tomorrow.")]
    [InlineData(GE_CHANGE_GUILD_VICE_MEMBER_TITLE, 29, "This did not work. Please try again.")]
    [InlineData(GE_DONATE_TO_GUILD, 14, "You have already donated today.")]
    [InlineData(GE_GUILD_INVEST_JUBAOPEN, 20, "You have already taken part today.")]
    [InlineData(GE_GUILD_REWARD_JUBAOPEN, 21, "You received 6 orders and 10 extra!")]
    [InlineData(GE_GUILD_REFUSE_ALL_APPLICANTS, 29, "Done.")]
    public void ResultsAreTold(EGameEvent type, int code, string? text)
    {
        Receive(ProtocolType.SC_GAME_EVENT,
            new GameEvent { eventtype = (int)type, intparam = [code, 6, 10], strparam = ["Wen"] });
        Assert.Equal(text is null ? [] : [text], SYSInfoSystem.Instance()._toasts.Select(static toast => toast.Text));
    }

    [Fact]
    public void AnEmblemIsTwoNumbers()
    {
        Assert.Equal(["UI/Icon/icon_Guild00_Tex", "UI/Icon/icon_Guild09_Tex", "UI/Icon/icon_Guild10_Tex"],
            new uint[] { 0, 9, 10 }.Select(Guild.GetGuildIconTexture));
        Assert.Equal([Color.White, new Color(0, 0, 0), Color.White], new uint[] { 0, 2, 9 }.Select(Guild.GetGuildIconBgColor));
        Receive(ProtocolType.SC_GUILD_BASE_INFO,
            new SCGuildBaseInfo { guild_info = new GuildDetailInfo { id = 3, labels = [5] } });
        Assert.Empty(Guild.GetGuildIconLabels());
        Assert.Equal("None", Guild.GetMyGuildName());
        Receive(ProtocolType.SC_MODIFY_GUILD_LABELS, new SCModifyGuildLabels { new_labels = [7, 4] });
        Receive(ProtocolType.SC_MODIFY_GUILD_NAME, new SCModifyGuildName { guild_name = "Oars" });
        Assert.Equal([7u, 4u], Guild.GetGuildIconLabels());
        Assert.Equal(("Oars", 26, 1), (Guild.GetMyGuildName(), Guild.GetMaxMemberCount(3), Guild.GetMaxMemberCount(99)));
    }

    [Theory]
    [InlineData(5, "LVL_Guild_Night")]
    [InlineData(6, "LVL_Guild_Day")]
    [InlineData(18, "LVL_Guild_Day")]
    [InlineData(19, "LVL_Guild_Night")]
    public void TheYardIsDarkAtNight(int hour, string scene)
    {
        Device.Clock = FrameClock.At(hour, net.LocalLogin.ZoneHours);
        Receive(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = new GuildDetailInfo { id = 3 } });
        Game.m_bLoadingScene = true;
        Errors.Expect($"[scene is loading]   {scene}");
        Guild.ShowGuildUI(false);
    }

    private static int Changes(DataTypeIndex slot) => PlayerData.Changes(slot);
}
