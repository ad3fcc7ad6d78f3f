using Client.Tests.city;
using Shared;
using Xunit;
using static Shared.ECardBonusType;

namespace Client.Tests.cards;

/// <summary>The game and the real server come to the same power.</summary>
public sealed class BothEndsTests : MainScreenTest
{
    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private static int Own => SYSBuduiSystem.Instance().GetTotalBattleWarriorZhanli();

    private static int Servers => SYSInfoSystem.Instance().GetMaxZhanli();

    private static List<int> Commanders => SYSBuduiSystem.Instance().GetBuduiCommanderGuids(0);

    [Fact]
    public void ForRandomArmiesWithEverySource()
    {
        Play("demo");
        Assert.Equal(Servers, Own);
        var counted = new HashSet<ECardBonusType>();
        for (var seed = 1; seed <= 20; seed++)
        {
            Command($"army {seed}");
            Tick(2, 0.02f);

            Assert.Equal((seed, Servers), (seed, Own));
            foreach (var guid in Commanders)
            {
                Dictionary<ECardBonusType, int>? shares = [];
                Cards.GetCardAbility(guid, null, ECardAbility.CA_Wuli, out var force, null, ref shares, 0);
                counted.UnionWith(shares!.Where(static share => share.Value != 0).Select(static share => share.Key));
                counted.UnionWith(Cards.FindOneCard(guid)!.TianMingZhanli > 0 ? [CBT_TianMing] : []);

                // A record that is shown to others carries the same in its rows.
                Cards.SetSingleCard(guid, out var record, 0, null);
                Assert.Equal(force, Cards.SetFakeCard(record).GetWuli());
                Assert.Equal(CardValues.Of(guid), CardValues.OfStranger(Cards.SetFakeCard(record), UICardDetail.WeaponOf(record)));
            }
        }

        // Only generals up to gold advance, and these commanders are better; their followers do.
        Assert.Equal([CBT_Advanced], SYSCardSystem.FullAbilityBonusType.Skip(1).Except(counted));
    }

    [Fact]
    public void AfterEachThingThatMakesACommanderStronger()
    {
        Play("demo");
        var (first, awakening) = (Commanders[0], SYSJueXing.Instance());
        Action[] deeds =
        [
            () => Cards.UpgradeCard(first, 5),
            () => Cards.SendStoneUpgrade(first, 2),
            () => awakening.OnReqUpgradeCard(first, awakening.GetAutoSelectCard(first)),
            () => Cards.SmritiCard(Commanders[4], Commanders[1], 2, ECardSmritiType.CST_NORMAL_AND_STONES),
            () => Wire.Send(Wire.Numbers(first, 801), ProtocolType.CS_CARD_SKIN_CHANGE),
            () => Wire.Send(Wire.Numbers(first, 99), ProtocolType.CS_MINGWEI_EXP),
        ];
        foreach (var (number, deed) in deeds.Index())
        {
            var (before, changes) = (Servers, Cards.GetDirtyFlag());
            deed();

            // The game weighs its army every 30 frames and tells the server of a rise.
            Tick(40, 0.02f);

            Assert.True(Cards.GetDirtyFlag() > changes, $"deed {number} was refused");
            Assert.Equal((number, Math.Max(before, Own)), (number, Servers));
        }
    }
}
