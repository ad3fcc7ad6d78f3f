using Battle;
using Server;
using Shared;
using Xunit;

namespace Client.Tests.battle;

public sealed class LogicDllInterfaceTests : IDisposable
{
    public LogicDllInterfaceTests() => TableSide.Server = ServerTables.ReadSource;

    public void Dispose() => TableSide.Server = null;

    // A record must mean the same to both ends.
    [Fact]
    public void Client_and_server_fight_the_same_battle()
    {
        LogicDllInterface.LoadTables();
        var server = new CardBattle(BattleRules.Load()) { WeatherPool = 1 };
        LogicDllInterface.SetFramesPerSecond(4);
        LogicDllInterface.ClearWarriorDescAPI();
        LogicDllInterface.ClearSkillCastInfo();
        LogicDllInterface.ClearEquipments();
        LogicDllInterface.BattleClear();
        LogicDllInterface.SetNeutralBelong(0);
        int[] skills = [1001, 1002, 1003, 1004, 1005, 1006, 1007, 2001, 2102, 2203, 2301, 2402, 2503];
        skills = [.. skills.Where(skill => CSVSkill.Instance().GetItem(skill) != null)];
        for (var side = 0; side < 2; side++)
        {
            for (var place = 0; place < 5; place++)
            {
                var (arm, skill, x, y) =
                    (place % 3, skills[((side * 5) + place) % skills.Length], side == 0 ? -46 : 46, (place * 10) - 20);
                var tactic = CSVZhanfa.Instance().GetItem(1 + (2 * arm))!;
                var id = LogicDllInterface.AddWarriorDescAPI(
                    side, 100, 90, 110, 0, skill, arm, tactic.id, x, y, 0, 101 + place, 1, 0, 0, 0, tactic.fAttackRange,
                    tactic.fMoveSpeed, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
                Assert.Equal((side * 10000) + place + 1, id);
                server.AddWarrior(new WarriorSetup
                {
                    Side = side,
                    Force = 100,
                    Intelligence = 90,
                    Troops = 110,
                    Skill = skill,
                    MiliType = arm,
                    Tactic = tactic.id,
                    X = x,
                    Y = y,
                    CsvId = 101 + place,
                    Level = 1,
                    Range = tactic.fAttackRange,
                    Speed = tactic.fMoveSpeed,
                });
                foreach (var passive in tactic.strPassives.Split('|').Select(int.Parse).Append(22017).Append(20044))
                {
                    LogicDllInterface.AddWarriorPassives(id, passive, false);
                    server.AddPassive(id, passive, false);
                }
            }
        }

        LogicDllInterface.SetWeatherPoolID(1);
        LogicDllInterface.SetPlayerManual(0, 1);
        LogicDllInterface.Fight(123, false);
        server.Start(123);
        while (LogicDllInterface.GetBattleFinished() == 0)
        {
            LogicDllInterface.GoNextRound(-1);
            server.Step();
            Assert.Equal(server.Actions.Count, LogicDllInterface.GetActionCount());
            for (var action = 0; action < server.Actions.Count; action++)
            {
                LogicDllInterface.GetActionBaseInfo(action, out var warrior, out var type, out var value);
                Assert.Equal((server.Actions[action].Actor, server.Actions[action].Type, server.Actions[action].Value),
                    (warrior, type, value));
                for (var target = 0; target < LogicDllInterface.GetActionTargetsCount(action); target++)
                {
                    LogicDllInterface.GetActionTarget(action, target, out var part, out var param, out var id, out var detail);
                    Assert.Equal(server.Actions.Target(action, target), new ActionTarget(id, part, param, detail));
                }
            }
        }

        Assert.True(server.IsFinished);
        Assert.Equal(server.Round, LogicDllInterface.GetVerifyFrameCount());
        Assert.NotEqual(0, LogicDllInterface.GetSkillCastCount(0));
    }

    [Fact]
    public void Skill_texts_read_their_numbers_from_the_tables()
    {
        var row = new CSVSkill.Item
        {
            id = 990001,
            nMainType = 8,
            fMainBaseDamageValue1 = 9.9f,
            fMainBaseDamageValue2 = 0.9f,
            nSubType = 4,
            fSubBaseCureValue = 1.5f,
            nSubLifeRound = 2,
            fSubLifeRoundOnIntelligence = 0.01f,
        };
        LogicDllInterface.AddSkillDescList2(row);
        LogicDllInterface.GetSkillDamage(row.id, 0, 100, out var damage);
        LogicDllInterface.GetSkillCure(row.id, 1, 100, out var cure);
        LogicDllInterface.GetSkillTime(row.id, 1, 100, out var rounds, out var more);
        Assert.Equal((99.9f, 150f, 2, 1), (damage, cure, rounds, more));
        LogicDllInterface.GetSkillDamage(-1, 7, 100, out damage);
        Assert.Equal(0, damage);
    }

    [Theory]
    [InlineData(null, null)]
    [InlineData("", null)]
    [InlineData("null", null)]
    [InlineData("5-0", "5-0")]
    public void Empty_texts_are_none(string? text, string? converted) =>
        Assert.Equal(converted, LogicDllInterface.ConvertStr(text));
}
