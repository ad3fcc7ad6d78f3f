using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.teams;

/// <summary>What may be made of a draft.</summary>
public sealed class DrillTests : DemoTest
{
    [Fact]
    public void ThreeBannersStayThree()
    {
        const int ThreeBanners = 3;
        _demo.Command("draft 1");
        _demo.Command($"draft {ThreeBanners}");
        _demo.CatchUp();
        var plan = _demo.Last<SCKungfuInfo>(SC_KUNGFU_INFO).kMySelf!.kTroopPlan!;
        (plan[ThreeBanners], plan[0]) = (plan[0], plan[ThreeBanners]);
        _demo.Send(CS_SIMPLE_TROOPS, new CSSetSimpleTroop { kSimpleTroops = plan });
        Assert.Equal("Kungfu_FewerTroops", _demo.Refusal());

        // Nor may the five of an earlier draft take their place.
        _demo.Send(CS_BATTLE_TROOPS_CHANGE_ORDER,
            new CSChangeBattleTroopOrder { iBattleType = (int)EBattleType.EBT_Kungfu, iOrder = [ThreeBanners, 1] });
        Assert.Equal(Refusal.NotAllowed, _demo.Refusal());
    }
}
