using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.draws;

public sealed class DrawTests
{
    [Fact]
    public void FiveCardsComeTogetherAndAreShownAgainUntilSeen()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var demo = GameClient.Enter(host, "demo"))
        {
            var tallies = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nSilverCoin;
            demo.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 2, times = 5 });

            var drawn = demo.Wait<SCLotteryCard>(ProtocolType.SC_LOTTERY_CARD).lieCard!;

            Assert.Equal(6, drawn.Count);
            Assert.Equal(0, drawn[0].guid);
            Assert.Equal(tallies - 5, demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nSilverCoin);
        }

        using (var again = GameClient.Enter(host, "demo"))
        {
            Assert.Equal(5, again.Wait(EGameEvent.GE_LOTTERY_PROMPT).intparam!.Count);
            again.Send(ProtocolType.CS_LOTTERY_COMPLETE);
            again.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 1, times = 1 });
            var drawn = again.Wait<SCLotteryCard>(ProtocolType.SC_LOTTERY_CARD);
            Assert.Equal((4, drawn.realcardguid), (drawn.lieCard!.Count, drawn.lieCard[0].guid));
            again.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 1, times = 100 });
            again.Wait(EGameEvent.GE_PopMessageBox);
        }
    }
}
