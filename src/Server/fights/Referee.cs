using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Fights a battle from its inputs. It must hand them to the rules exactly as the client does, in the same order,
/// or an honest player's win would not be found again.
/// </summary>
public sealed class Referee
{
    private const int Red = (int)ESide.SIDE_Red;
    private const int Blue = (int)ESide.SIDE_Blue;
    private const int Neutral = (int)ESide.SIDE_Neutral;
    private const int SoulStyles = 4;

    private readonly BattleInfo _info;
    private readonly CardBattle _battle;
    private readonly (int Side, BattleTroop Troop)[] _sides;
    private readonly List<(int Id, WarriorDesc Warrior)> _red = [];

    /// <param name="info">Is filled with the outcome.</param>
    public Referee(RuleSet rules, BattleInfo info)
    {
        var data = info.battledata!;
        var (attack, defence) = (data.attack!, data.defence!);
        (_info, _sides) =
            (info, data.npc is null ? [(Red, attack), (Blue, defence)] : [(Red, attack), (Blue, defence), (Neutral, data.npc)]);
        _battle = new CardBattle(rules)
        {
            RoundLimit = data.limitround,
            WeatherPool = attack.weather_pool,
            InitMorale = attack.init_morale,
            CostFactor = attack.cost_morale_coef,
            CostMore = attack.cost_morale_const,
        };
        AddWarriors(Red, attack, FormationSkill(attack.battle_formation, defence.battle_formation, isRed: true));
        AddWarriors(Blue, defence, FormationSkill(defence.battle_formation, attack.battle_formation, isRed: false));
        AddWarriors(Neutral, data.npc, 0);
        foreach (var (side, troop) in _sides[..Neutral])
        {
            _battle.SetTechRestraint(side, troop.tech?.fQiangToQi ?? 1, troop.tech?.fQiToGong ?? 1,
                troop.tech?.fGongToQiang ?? 1);
            _battle.SetPowerLevel(side, CSVZhanliLevel.Instance().LevelOf(troop.zhanli));
            troop.equipments?.ForEach(piece => BattleEquipment.Prepare(piece)(_battle, side, piece.posx, piece.posy));
        }

        data.starcond?.ForEach(goal =>
            _battle.AddStarCondition(goal.nExWarriorId, goal.nConditionalType, goal.fConditionalValue));
    }

    /// <summary>Both sides cast by themselves.</summary>
    public Fight FightAlone() => Run(int.MaxValue, mayWin: true);

    /// <summary>
    /// The red side casts as reported, if its player was in command. A battle that isn't reported as won ends, lost,
    /// in the reported round.
    /// </summary>
    public Fight Follow(BattleInfo report)
    {
        _battle.IsReported = (_info.battledata!.runmode & (int)EDllRunMode.RM_MANUAL) != 0;
        foreach (var (side, troop) in new[] { (Red, report.battledata?.attack), (Neutral, report.battledata?.npc) })
        {
            troop?.skillQueue?.items?.ForEach(cast => _battle.QueueCast(side, cast.castFrame, cast.casterGID));
        }

        return Run(report.bWin ? int.MaxValue : report.iround, report.bWin);
    }

    private Fight Run(int lastRound, bool mayWin)
    {
        var data = _info.battledata!;
        _battle.Start(data.randnum);
        while (!_battle.IsFinished && _battle.Round < lastRound)
        {
            _battle.Step();
        }

        // What is still undecided was given up.
        _battle.SetBlueWon();
        foreach (var (side, troop) in _sides)
        {
            troop.skillQueue = new SkillCastQueue
            {
                items = [.. _battle.Casts(side)
                    .Select(cast => new SkillCastQueue.Item { side = side, castFrame = cast.Round, casterGID = cast.Caster })],
            };
        }

        _info.iround = _battle.Round;
        _info.bWin = data.fromwin = mayWin && _battle.RedWon;
        _info.iGetStar = _info.bWin ? _battle.Stars().Stars + _battle.ExtraStar(clear: false) : 0;
        return new Fight(_info, _red.ConvertAll(own => (own.Warrior, (long)_battle.Statistics(own.Id).Dealt)));
    }

    private void AddWarriors(int side, BattleTroop? troop, int formationSkill)
    {
        foreach (var warrior in troop?.warriors ?? [])
        {
            if (CSVZhanfa.Instance().GetItem(warrior.nZhanfa) is { } tactic
                && _battle.AddWarrior(Setup(side, warrior, tactic)) is >= 0 and var id)
            {
                AddPassives(id, warrior, tactic, formationSkill);
                if (side == Red)
                {
                    _red.Add((id, warrior));
                }
            }
        }
    }

    private void AddPassives(int id, WarriorDesc warrior, CSVZhanfa.Item tactic, int formationSkill)
    {
        foreach (var passive in (warrior.passiveskills ?? []).Concat(CellNumbers.All(tactic.strPassives)))
        {
            _battle.AddPassive(id, passive, fromSoul: false);
        }

        warrior.jianghun_passiveskills?.ForEach(passive => _battle.AddPassive(id, passive, fromSoul: true));
        foreach (var pair in (warrior.smeltAttrs?.values ?? []).Concat(warrior.kNewPassiveSkill?.values ?? []))
        {
            _battle.AddPassiveValue(id, pair.key, pair.value);
        }

        if (formationSkill > 0)
        {
            _battle.AddPassive(id, formationSkill, fromSoul: false);
        }
    }

    internal static WarriorSetup Setup(int side, WarriorDesc warrior, CSVZhanfa.Item tactic)
    {
        var card = CSVCard.Instance().GetItem(warrior.csvid);
        var enemy = CSVLevelWarriors.Instance().GetItem(warrior.csvid);
        var style = card?.nStyle ?? enemy?.nStyle ?? 0;
        return new WarriorSetup
        {
            Side = side,
            Force = warrior.nForce,
            Intelligence = warrior.nIntelligence,
            Troops = warrior.nTroops,
            Morale = warrior.fMorale,
            Skill = warrior.nSkillID,
            MiliType = warrior.nMiliType,
            Tactic = warrior.nZhanfa,
            X = warrior.fStartPosX,
            Y = warrior.fStartPosY,
            Nation = warrior.nNation,
            CsvId = warrior.csvid,
            Level = warrior.nLevel,
            SkillOrder = warrior.nSkillPriority,
            Gender = warrior.gender,
            Ability = warrior.ability,
            Range = warrior.summonedunit ? warrior.attackRange : tactic.fAttackRange,
            Speed = warrior.summonedunit ? warrior.speed : tactic.fMoveSpeed,
            Created = warrior.summonedunit,
            Equipment = warrior.createEquipID,
            SoulType = style > SoulStyles ? style - SoulStyles : style,
            TroopId = card?.arrTroopID[0] ?? enemy?.nTroopId ?? warrior.csvid,
            Controller = warrior.nController,
            JoinRound = warrior.nJoinRound,
            Genre = card?.nSubQuality ?? 0,
            Quality = card?.nQuality ?? 0,
            Jiangli = warrior.nJiangli,
            Specialization = warrior.nSpecializationID,
        };
    }

    // Where a formation meets itself, the first skill is the attacker's.
    private static int FormationSkill(int own, int other, bool isRed) =>
        CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values
            .Where(row => (row.nBFType1, row.nBFType2) == (own, other) || (row.nBFType1, row.nBFType2) == (other, own))
            .Select(row => (own == other ? isRed : row.nBFType1 == own) ? row.nExPSkill1 : row.nExPSkill2)
            .LastOrDefault();
}
