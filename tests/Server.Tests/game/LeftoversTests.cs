using Shared;
using Xunit;

namespace Server.Tests.game;

public sealed class LeftoversTests : DemoTest
{
    [Fact]
    public void What_lost_its_use_comes_back_as_something_else()
    {
        _host.As(_demo, static turn =>
        {
            Assets.Add(turn.Player, ERewardType.RG_CARD_PIECE, 10, 215);
            Assets.Add(turn.Player, ERewardType.RG_TIANMIN_PIECE, 3, 605);
            Assets.Add(turn.Player, ERewardType.RT_ArenaCount, 2);
        });
        using var again = GameClient.Enter(_host, "demo");
        _host.As(again, static turn =>
        {
            Assert.Equal((0, 0), (Assets.Held(turn.Player, ERewardType.RG_CARD_PIECE, 215),
                Assets.Held(turn.Player, ERewardType.RG_TIANMIN_PIECE, 605)));
            var letter = Assert.Single(Mails.Of(turn.Player), static mail => mail is { iFormIndex: 8, attachments.Count: > 0 });
            Assert.Equal([(22, 2), (55, 100), (210, 3)],
                letter.attachments!.Select(static one => (one.iType, one.iCount)).Order());
        });
    }
}
