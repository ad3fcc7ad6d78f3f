using Client.Tests.city;
using Shared;
using Xunit;

namespace Client.Tests.social;

public sealed class PlayersNearbyTests : MainScreenTest
{
    [Fact]
    public void SomebodyMetInTheCityIsLookedUp()
    {
        Play("demo", 12);
        var met = SYSRemotePlayerSystem.Instance().GetRemotePlayerInfo().Values.Where(static figure => !figure.bRobot).ToList();
        Manager.ShowUI(FULLSCREENUI.UI_REMOTE_PLAYER, 0, 0);
        Settle();
        var rows = Window<UIRemotePlayers>(FULLSCREENUI.UI_REMOTE_PLAYER).m_kRemotePlayerBaseItems
            .OfType<UIRemotePlayerBaseItem>().ToList();
        Assert.Equal(met.Select(static figure => figure.playername), rows.Select(static row => row.m_kLabPlayerName.text));
        Assert.Contains(CSVCard.Instance().GetItem(met[0].coreWarriorCardId)!.strName, rows[0].m_kLabCardName.text,
            StringComparison.Ordinal);

        Tap($"{nameof(UIRemotePlayerBaseItem)}[0].{nameof(UIRemotePlayerBaseItem.m_kLabPlayerName)}");
        Settle();
        Assert.Contains(met[0].playername, Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO).m_kLabName.text,
            StringComparison.Ordinal);
    }
}
