using Client.Tests.ui;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.teams;

/// <summary>Troops on their way to the drill's formation and back, and battles that are watched again.</summary>
public sealed class DrillFormationTests : WindowTest
{
    private const int Theme = 6;

    private static SYSYanwuBuzhen Drill => SYSYanwuBuzhen.Instance();

    [Fact]
    public void TroopsComeBackWhereTheyStood()
    {
        Receive(ProtocolType.SC_KUNGFU_INFO, new SCKungfuInfo { iTheme = Theme, kMySelf = new() { iSeasonId = 1 } });
        var troops = Drill.GetLocalTroops();
        var sent = SYSYanwuBuzhen.TroopList2Proto(troops);
        Assert.Equal((20, Theme, 3), (sent.battleType, sent.troopIndex, sent.troopWarrior!.Count));

        var warriors = sent.troopWarrior.ConvertAll(static told => new WarriorDesc
        {
            csvid = told.nCsvId,
            nSkillPriority = told.nSkillPriority,
            nZhanfa = told.nZhanfa,
            fStartPosX = told.fStartPosX,
            fStartPosY = told.fStartPosY,
        });
        var back = SYSYanwuBuzhen.Proto2TroopList([new() { battleTroop = new() { warriors = warriors } }]);
        Assert.Equal(troops.Select(Orders), back.Select(Orders));
        Assert.All(troops.Zip(back).Take(3), static pair =>
        {
            Assert.Equal(pair.First.PosX, pair.Second.PosX, 4);
            Assert.Equal(pair.First.PosY, pair.Second.PosY, 4);
        });
        Assert.True(SYSYanwuBuzhen.IsAnySkillConfiged(back));
        Assert.Empty(SYSYanwuBuzhen.Proto2TroopList(null));
        Assert.Throws<ArgumentException>(static () => SYSYanwuBuzhen.Proto2TroopList([new()]));

        static (int, int, int) Orders(TroopBuzhenInfo troop) => (troop.CsvId, troop.Zhanfa, troop.SkillPriority);
    }

    [Fact]
    public void OnlyWholeRecordsAreShown()
    {
        (Action Watch, string Complaint)[] broken =
        [
            (static () => Drill.DisplayBattle(""), "Battle ID is null"),
            (static () => Drill.DisplayBattle((BattleData?)null), "战斗数据为null"),
            (static () => Drill.DisplayBattle(new BattleData { attack = new() { tech = new() }, defence = new() }),
                "战斗数据中科技设置为null"),
        ];
        Assert.All(broken, each =>
        {
            Errors.Expect(each.Complaint);
            each.Watch();
            Assert.Contains(Logs, line => line.Contains(each.Complaint, StringComparison.Ordinal));
        });
    }
}
