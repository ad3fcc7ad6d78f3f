using Client.Tests.city;
using Xunit;

namespace Client.Tests.guild_war;

public sealed class WarWatchTests : MainScreenTest
{
    [Fact]
    public void WhoOnlyLooksOnHearsHowItEnds()
    {
        // Two minutes to take posts, and then longer than the server waits for a silent player.
        const int Bots = 60, SecondsWithoutAnOrder = 290, FramesASecond = 4;
        Play("demo", Bots);
        Command("phase guilds deploy");
        var war = SYSGuildBattleSystem.Instance();

        // As if the map were open.
        war.m_bInBattle = true;
        war.GetBattleData(1, SYSGuild.Instance().Own!.id);
        Tick(SecondsWithoutAnOrder * FramesASecond, 1f / FramesASecond);
        Command("phase guilds idle");
        Assert.True(Within(5, () => war.m_iGuildIDWin != 0));
    }

    [Fact]
    public void WhoWaitsForTheBidsReadsThem()
    {
        const int Bots = 60;
        Play("demo", Bots);
        Command("phase guilds bid");
        Manager.ShowUI(FULLSCREENUI.UI_Guild_War_Join, 0, 0);
        Settle();
        var bids = Window<UIGuildWarJoinBase>(FULLSCREENUI.UI_Guild_War_Join).m_kPanelJoin;
        Assert.True(Within(5, () => Highest() == "???"));
        Command("phase guilds deploy");
        Assert.True(Within(5, () => Highest() != "???"));

        string? Highest() => bids.m_kItemList.FirstOrDefault()?.m_kLabNum.text;
    }
}
