using Shared;
using velmorprotocol;
using Xunit;
using static Shared.RuneType;

namespace Server.Tests.runes;

public sealed class RuneDungeonTests : DemoTest
{
    private const int Target = 1, Sweep = 2, Reset = 3, Pass = 4, Box = 5;

    [Theory]
    [InlineData(Hundred)]
    [InlineData(FierceBattle)]
    [InlineData(Kyushu)]
    public void AWonFightLeadsToTheNextLevelAndBringsARune(RuneType mode)
    {
        Stand(mode, 0, 0);
        var runes = Runes();
        Ask(mode, Target);
        var target = _demo.Wait<RuneLevelBattleInfo>(ProtocolType.SC_RUNE_LEVEL_BATTLE_INFO);
        Begin(mode, target.iLevel);
        _demo.Fight(_host);
        _demo.CatchUp();

        var state = State(mode);
        Assert.Equal((1, 1, mode == FierceBattle ? 1u : 0), (state.iCurLevel, state.iMaxLevel, state.iScore));
        Assert.Equal(runes + 1, Runes());

        // The same level isn't fought twice.
        Begin(mode, 0);
        Assert.Equal(Refusal.OpponentChanged, _demo.Refusal());
    }

    [Fact]
    public void FightsThatAreLeftCountAsLost()
    {
        Stand(Hundred, 0, 0);
        for (var fight = 0; fight < 3; fight++)
        {
            Begin(Hundred, 0);
            _demo.Wait(ProtocolType.SC_PRO_BATTLE_INFO);
        }

        Assert.Equal(2, State(Hundred).iFailCount);
        Begin(Hundred, 0);
        Assert.Equal("UI_Rune_Level15", _demo.Refusal());
    }

    [Fact]
    public void EachModeHasToBeOpen()
    {
        using var early = GameClient.Enter(_host, "early");
        _host.As(early,
            turn => Limits.Of(turn.Player).bitFlag = Bits.With(Limits.Of(turn.Player).bitFlag, (int)ELimitIndex.LI_RuneLevel));
        foreach (var mode in (RuneType[])[FierceBattle, Kyushu])
        {
            early.Send(ProtocolType.CS_RUNE_EVENT,
                new GameEvent { eventtype = Pass, intparam = [1, 0], uintparam = [(uint)mode] });
            Assert.Equal(Refusal.NotOpen, early.Refusal());
        }
    }

    [Fact]
    public void TheSeasonBeginsForEachPlayerWhenTheRoadOpensToHim()
    {
        using var early = GameClient.Enter(_host, "early");
        Assert.Equal(0, early.Last<RuneLevelInfo>(ProtocolType.SC_RUNE_LEVEL_INFO).iSeasonEndTime);
        early.Command("level 54");
        early.CatchUp();
        Assert.NotEqual(0, early.Last<RuneLevelInfo>(ProtocolType.SC_RUNE_LEVEL_INFO).iSeasonEndTime);
    }

    [Fact]
    public void ASweepEndsBelowTheBestLevelAndAResetIsPaid()
    {
        Stand(Hundred, 0, 20);
        Ask(Hundred, Sweep);
        var won = _demo.Wait<RepeatBattleResultList>(ProtocolType.SC_RLT_REPEAT_BATTLE).kResult!;
        _demo.CatchUp();
        Assert.Equal((won.Count, 20), (State(Hundred).iCurLevel, State(Hundred).iMaxLevel));
        Assert.All(won, level => Assert.NotEmpty(level.resources!));
        Ask(Hundred, Sweep);
        Assert.Equal("UI_Rune_Level32", _demo.Refusal());

        // The first one is free.
        var money = Money();
        Ask(Hundred, Reset);
        _demo.CatchUp();
        Assert.Equal((0, 1, money), (State(Hundred).iCurLevel, State(Hundred).iResetCount, Money()));
        Ask(Hundred, Reset);
        Assert.Equal("UI_Rune_Level10", _demo.Refusal());
        Stand(Hundred, 5, 20);
        Ask(Hundred, Reset);
        _demo.CatchUp();
        Assert.True(Money() < money);
    }

    [Fact]
    public void WithoutRoomTheRunesComeByMail()
    {
        Stand(Hundred, 0, 20);
        _host.As(_demo, turn =>
        {
            while (Bags.RoomForRunes(turn.Player) > 0)
            {
                Server.Runes.Put(turn.Player, 111, turn.Random);
            }
        });
        var (runes, mails) = (Runes(), 0);
        _host.As(_demo, turn => mails = Mails.Of(turn.Player).Count);
        Ask(Hundred, Sweep);
        _demo.Wait(ProtocolType.SC_RLT_REPEAT_BATTLE);
        Assert.Equal(runes, Runes());

        // Sixteen runes, seven to a letter.
        _host.As(_demo, turn => Assert.Equal(3, Mails.Of(turn.Player).Count - mails));
    }

    [Fact]
    public void PassesAreCountedAndMedalBoxesOpenOnce()
    {
        Stand(Kyushu, 0, 0);
        var left = State(Kyushu).iDirectlyPassCount;
        for (; left > 0; left--)
        {
            Ask(Kyushu, Pass, 1, 0);
            _demo.Wait(ProtocolType.SC_RUNE_DIRECTLY_PASS);
        }

        Ask(Kyushu, Pass, 1, 0);
        Assert.Equal("UI_Rune_Level_Directly_Pass_Count_Not_Enough", _demo.Refusal());

        Ask(FierceBattle, Box, 0);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());
        Stand(FierceBattle, 10, 10, 10);
        var money = Money();
        Ask(FierceBattle, Box, 0);
        _demo.CatchUp();
        Assert.True(Money() > money);
        Ask(FierceBattle, Box, 0);
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());
    }

    [Fact]
    public void AFirstVictoryBringsTheOneRuneThatIsShown()
    {
        Stand(Kyushu, 9, 9);
        var runes = Runes();
        Ask(Kyushu, Pass, 1, 0);
        _demo.Wait(ProtocolType.SC_RUNE_DIRECTLY_PASS);

        // The other one is the level's usual drop.
        Assert.Equal(runes + 2, Runes());
    }

    [Fact]
    public void ANewWeekBeginsAtTheFirstLevelAndKeepsTheBest()
    {
        Stand(Hundred, 9, 20);
        Stand(FierceBattle, 10, 10, 10);
        _demo.Command("time 168");
        while (_demo.Wait<RuneLevelInfo>(ProtocolType.SC_RUNE_LEVEL_INFO).iType != (int)Kyushu)
        {
        }

        Assert.Equal((0, 20), (State(Hundred).iCurLevel, State(Hundred).iMaxLevel));

        // The box that was earned and left closed comes by mail.
        _host.As(_demo,
            turn => Assert.Single(Mails.Of(turn.Player), mail => mail.iFormIndex == 81 && mail.attachments!.Count > 0));
    }

    [Fact]
    public void AFightThatIsWonAfterTheWeeksEndStillBringsItsRune()
    {
        Stand(Hundred, 3, 20);
        Begin(Hundred, 3);
        var battle = _demo.Fight(_host, report: false);
        var runes = Runes();
        _demo.Command("time 168");
        _demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, battle);
        _demo.CatchUp();
        Assert.Equal((0, 20), (State(Hundred).iCurLevel, State(Hundred).iMaxLevel));
        Assert.Equal(runes + 1, Runes());
    }

    private int Runes()
    {
        var count = 0;
        _host.As(_demo, turn => count = Server.Runes.All(turn.Player).Count);
        return count;
    }

    private int Money()
    {
        var money = 0;
        _host.As(_demo, turn => money = Assets.Held(turn.Player, ERewardType.RT_Money));
        return money;
    }

    private void Stand(RuneType mode, int current, int best, uint score = 0)
    {
        _host.As(_demo, turn =>
        {
            RuneDungeon.Reach(turn, mode, current, best);
            turn.Player.Part<Dungeon>().modes![(int)mode].iScore = score;
            RuneDungeon.SendAll(turn);
        });
        _demo.CatchUp();
    }

    private RuneLevelInfo State(RuneType mode) => _demo.Received.Where(message => message.Id == ProtocolType.SC_RUNE_LEVEL_INFO)
        .Select(message => _demo.Read<RuneLevelInfo>(message.Body)).Last(state => state.iType == (int)mode);

    private void Ask(RuneType mode, int what, params int[] numbers) => _demo.Send(ProtocolType.CS_RUNE_EVENT,
        new GameEvent { eventtype = what, intparam = [.. numbers], uintparam = [(uint)mode] });

    private void Begin(RuneType mode, int level) => _demo.Send(ProtocolType.CS_RUNE_DO_BATTLE,
        new CSBattle { battleType = (int)RuneRoad.BattleOf(mode), battleValue = level });
}
