using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Master levels: battles beside a guest, with a goal that brings a sixth star.
/// The speed levels are the same ones, against the clock and without a limit of attempts.
/// </summary>
internal static class MasterLevels
{
    /// <summary>The kind of guest who fights on neither side's list.</summary>
    private const int Neutral = 2;

    private const int Region = 0;

    public static CSVMasterLevelConf.Item Settings => CSVMasterLevelConf.Instance().GetItem(Region)!;

    public static void Register(Routes routes)
    {
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_MASTER_LEVEL, (turn, request) =>
            Begin(turn, EBattleType.EBT_MASTER_LEVEL, Open(turn, request.battleValue)));
        routes.On<GameEvent>(ProtocolType.CS_MASTER_LEVEL_REPEAT_BATTLE, Sweep);
        routes.On(ProtocolType.CS_MASTER_LEVEL_CHANCE, BuyAttempts, Send);
        routes.Settles(EBattleType.EBT_MASTER_LEVEL, Settle);
        routes.AtLogin(LoginStep.Progress, Send);
        routes.EachDay(turn =>
        {
            var masters = Of(turn.Player);
            (masters.nChance, masters.nPurchase) = (Math.Max(masters.nChance, Settings.nChance), Settings.nPurchaseLimit);
            SpeedLevels.Turn(turn);
            Send(turn);
        });
    }

    public static MasterLevelInfo Of(Player player)
    {
        var masters = player.Part(() => new MasterLevelInfo { nChance = Settings.nChance, nPurchase = Settings.nPurchaseLimit });
        masters.bIsOpen = true;
        (masters.nLevelStars ??= []).Lengthen(CSVMasterLevel.Instance().m_kItems.Count);
        (masters.bRewards ??= []).Lengthen(Chests.All(ERewardBoxType.ERB_MASTERTUITU).Count);
        (masters.nMirrorStars ??= []).Lengthen(CampaignLevels.PerMasterChapter);
        (masters.nMirrorTime ??= []).Lengthen(CampaignLevels.PerMasterChapter);
        (masters.bMirrorRewards ??= []).Lengthen(Chests.All(ERewardBoxType.ERB_SPEEDTUITU).Count);
        return masters;
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_MASTER_LEVEL_INFO, Of(turn.Player));

    public static void Begin(Turn turn, EBattleType type, CSVLevel.Item level)
    {
        if (type == EBattleType.EBT_MASTER_LEVEL)
        {
            UseAttempts(turn, 1);
        }

        LevelFights.Pay(turn, level, 1);
        var master = CSVMasterLevel.Instance().GetItem(level.id)!;
        var battle = LevelFights.Set(turn, type, level);
        var guests = Guests(master);
        GrowWith(battle.attack!.warriors!, master, guests);
        if (master.arrExWarriorsType[0] == Neutral)
        {
            battle.npc = new BattleTroop { warriors = guests };
        }
        else
        {
            battle.attack!.warriors!.AddRange(guests);
        }

        battle.starcond =
            [new()
            {
                nExWarriorId = master.arrExWarriors[0],
                nConditionalType = master.arrStarType[0],
                fConditionalValue = master.arrStarValue[0],
            }];
        Fights.Begin(turn, battle, level.id);
    }

    private static void GrowWith(List<WarriorDesc> army, CSVMasterLevel.Item master, List<WarriorDesc> guests)
    {
        var growth = master.GuestsGrowth(2 * army.Sum(static own => own.nForce + own.nIntelligence + own.nTroops));
        foreach (var guest in guests)
        {
            (guest.nForce, guest.nIntelligence, guest.nTroops) =
                ((int)(guest.nForce * growth), (int)(guest.nIntelligence * growth), (int)(guest.nTroops * growth));
        }
    }

    internal static List<WarriorDesc> Guests(CSVMasterLevel.Item master)
    {
        var guests = Armies.LineUp(master.arrExWarriors.Where(id => id != 0), master.nExStrattegy);
        foreach (var (guest, round) in guests.Zip(master.arrExWarriorJoinRound))
        {
            guest.nJoinRound = round;
        }

        return guests;
    }

    private static CSVLevel.Item Open(Turn turn, int id)
    {
        Limits.Require(turn, ELimitIndex.LI_GQMaster);
        var level = CSVLevel.Instance().GetItem(id);
        Refusal.Unless(level?.nType == (int)EGuanQiaType.GQ_Master, Refusal.Malformed);
        Refusal.Unless(level.nSectionID <= Of(turn.Player).nOpenLevel, "Level_Refused_OutOfTurn");
        return level;
    }

    private static void UseAttempts(Turn turn, int runs)
    {
        var masters = Of(turn.Player);
        Refusal.Unless(masters.nChance >= runs, "UI_Challenge_CountNotEnough");
        masters.nChance -= runs;
        Send(turn);
    }

    private static List<Reward> Roll(Turn turn, CSVLevel.Item level)
    {
        var master = CSVMasterLevel.Instance().GetItem(level.id)!;
        var bags = Enumerable.Repeat(master.nStableDropID, master.nStableDropCount)
            .Concat(Enumerable.Repeat(master.nExtraDropID, master.nExtraDropCount));
        return [.. bags.SelectMany(bag => Spoils.Roll(turn, bag, level.nDropMaxCount))];
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (!fight.Won || CSVLevel.Instance().GetItem(fight.Notes[0]) is not { nSectionID: var place } level)
        {
            return;
        }

        var masters = Of(turn.Player);
        if (masters.nLevelStars![place] == 0)
        {
            Mails.Send(turn, CSVMasterLevel.Instance().GetItem(level.id)!.nRewardMail);
        }

        masters.nLevelStars[place] = Math.Max(masters.nLevelStars[place], fight.Stars);
        masters.nOpenLevel = Math.Clamp(place + 1, masters.nOpenLevel,
            Math.Max(masters.nOpenLevel, masters.nLevelStars.Count - 1));
        Spoils.OfBattle(turn, Roll(turn, level));
        Send(turn);
    }

    private static void Sweep(Turn turn, GameEvent request)
    {
        const int Runs = CampaignLevels.RunsOfASweep;
        var level = Open(turn, request.Number(0));
        Refusal.Unless(Campaign.Stars(turn.Player, level) >= CampaignLevels.AllMasterStars, "Level_Refused_Stars");
        Sweeps.Use(turn, Runs);
        UseAttempts(turn, Runs);
        LevelFights.Pay(turn, level, Runs);
        List<Reward> spoils =
        [
            .. Enumerable.Range(0, Runs).SelectMany(_ => Roll(turn, level)).GroupBy(reward => reward with { Count = 0 })
                .Select(alike => alike.Key with { Count = alike.Sum(reward => reward.Count) }),
        ];
        Rewards.Grant(turn, spoils, ERewardSourceType.RST_Normal);
        Sweeps.Count(turn, EBattleType.EBT_MASTER_LEVEL, Runs);
    }

    private static void BuyAttempts(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_GQMaster);
        var masters = Of(turn.Player);
        Refusal.Unless(masters.nPurchase > 0, Refusal.NoneLeftToday);
        Assets.Pay(turn, ERewardType.RT_Money, Settings.nPurchasePrice);
        Assets.Send(turn);
        masters.nPurchase--;
        masters.nChance += Settings.nChancePerPurchase;
    }
}
