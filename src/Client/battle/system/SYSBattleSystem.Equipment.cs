using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using static System.FormattableString;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

// War equipment and golems on the field.
public partial class SYSBattleSystem
{
    private const float SmallestTriggerRange = 0.001f;

    /// <summary>The kind of the passive skill with which a golem harms all around it.</summary>
    private const int AreaPassive = 10074;

    public Dictionary<int, EquipInfo> m_EquipsInfo = [];

    private string m_sEquipLog = "";

    public readonly record struct BattleTroopOrder(BattleTroop m_battleTroop, bool m_isAttacker);

    public Dictionary<int, EquipInfo> GetEquips() => m_EquipsInfo;

    public EquipInfo? GetEquipInfo(int id) => m_EquipsInfo.GetValueOrDefault(id);

    public string GetEquipLog() => m_sEquipLog;

    /// <summary>Gives the piece's id, or -1 when nothing but its golem stays.</summary>
    public int AddEquipToDll(EquipEffect ef)
    {
        var id = LogicDllInterface.CreateEquipment(ef.lifeRound, ef.pos.X, ef.pos.Y);
        var golem = ef.effects.Find(static effect => effect.type == Golem);
        var creature = golem is null ? 0 : CreateTroop(
            (ESide)golem.param10, (int)golem.effect, ef.pos.X, ef.pos.Y, (int)golem.param2, (int)golem.param3, (int)golem.param4,
            golem.param5, (int)golem.param6, (int)golem.param7, (int)golem.param8, (int)golem.param9, id, 0);
        var others = ef.effects.FindAll(static effect => effect.type != Golem);
        foreach (var e in others)
        {
            LogicDllInterface.AddEquipmentEffect(
                id, e.type, e.lifeRound, e.effect, e.attachToCreature, creature, 0, ef.effectSide, ef.effectMaxTarget,
                ef.effectRange, ef.effectMiliFilter, ef.pos.X, ef.pos.Y, e.param1, e.param2, e.param3, e.param4, e.param5,
                e.param6, e.param7, e.param8, 0, 0);
        }

        LogicDllInterface.AddEquipmentTrigger(
            id, ef.triggerType, 0, ef.triggerSide, ef.effectMaxTarget,
            ef.triggerRange > 0 ? ef.triggerRange : SmallestTriggerRange, ef.triggerMiliFilter, ef.pos.X, ef.pos.Y,
            ef.triggerParam1, ef.triggerParam2, ef.triggerParam3);
        m_sEquipLog += LogHead(ef, golem) + string.Concat(others.Select(effect => LogLine(ef, effect)));
        if (others.Count > 0)
        {
            return id;
        }

        LogicDllInterface.RemoveEquipment(id);
        return -1;
    }

    /// <summary>Adds a golem; gives its id in the fight, or -1.</summary>
    public int CreateTroop(
        ESide side, int csvid, float posx, float posy, int force, int intelligence, int troops, float attackrange, int speed,
        int skillid, int militype, int ability, int createEquip, int masterGID)
    {
        var golem = new Desc
        {
            nForce = force,
            nIntelligence = intelligence,
            nTroops = troops,
            nSkillID = skillid,
            nMiliType = militype,
            fStartPosX = posx,
            fStartPosY = posy,
            csvid = csvid,
            nLevel = 1,
            speed = speed,
            summonedunit = true,
            attackRange = attackrange,
            ability = DecToBit(ability),
            createEquipID = createEquip,
            masterGID = masterGID,
            kNewPassiveSkill = new ValueGroup { values = [new ValuePair { key = skillid, value = intelligence }] },
        };
        var id = AddWarriorInfo((int)side, golem, false, 0);
        if (id >= 0)
        {
            AddBattleWarrior(side, golem);
        }

        return id;
    }

    public void AddBattleWarrior(ESide side, Desc warrior)
    {
        if (TroopOf(side, m_kBattleData) is { } troop)
        {
            (troop.warriors ??= []).Add(warrior);
        }
    }

    /// <summary>Of the given battle or, without one, of the current one.</summary>
    public List<Desc>? GetBattleWarrior(ESide side, BattleData? battleData) =>
        TroopOf(side, battleData ?? m_kBattleData)?.warriors;

    /// <summary>Keeps a piece for the battlefield to show.</summary>
    public void AddEquip(int id, EquipEffect eq)
    {
        if (Record(id, eq.csvid) is not var (piece, row))
        {
            return;
        }

        (piece.triggerRange, piece.effectRange, piece.lifeRound) = (eq.triggerRange, eq.effectRange, eq.lifeRound);
        (piece.position, piece.visible, piece.circleType) = (new Vector3(eq.pos.X, 0, eq.pos.Y), eq.visible, eq.circleType);
        (piece.showTrapZi, piece.showTrapPrompt) = (row.nShowTrap == 1, row.nShowTriggerInfo == 1);
    }

    /// <summary>A piece that a skill made during the battle.</summary>
    public void AddSkillEquip(int id, int csvid)
    {
        if (Record(id, csvid) is not null)
        {
            Game.Instance()?.GetBattlefield()?.GetEquipmentManager()?.AddEquip(id);
        }
    }

    public bool IsAreaEquipment(Warrior? w) => w is not null && w.IsCreature() && AreaGolem(w.GetCSVID()) is not null;

    public bool IsAreanEffect(int nEffectCSVID) => AreaGolemOf(nEffectCSVID) is not null;

    public float GetAreaRange(int nEffectCSVID) => AreaGolemOf(nEffectCSVID)?.nAttackRange ?? 0;

    // The recorded attacker's pieces come first even in a turned record, so that they get the ids they had.
    private void AddEquipments(BattleTroop attack, BattleTroop defence, bool reversed)
    {
        m_sEquipLog = "Equips:\n";
        BattleTroopOrder[] orders = reversed
            ? [new(defence, false), new(attack, true)]
            : [new(attack, true), new(defence, false)];
        foreach (var (troop, isAttacker) in orders)
        {
            foreach (var placed in troop.equipments ?? [])
            {
                if (CSVEquipmentEffect.Instance().GetItem(placed.csvid) is null)
                {
                    continue;
                }

                var piece = new EquipEffect();
                FillEquipByCSV(piece, placed.csvid, placed.posx, placed.posy, isAttacker);
                placed.growth?.ForEach(growth => AddEquipGrowth(piece, growth.type, growth.value));
                piece.lifeRound = piece.effects.Select(static effect => effect.lifeRound).Append(piece.lifeRound).Max();
                AddEquip(AddEquipToDll(piece), piece);
            }
        }
    }

    private (EquipInfo Piece, CSVEquipmentEffect.Item Row)? Record(int id, int csvid)
    {
        if (id == -1)
        {
            return null;
        }

        if (CSVEquipmentEffect.Instance().GetItem(csvid) is not { } row)
        {
            DebugEx.LogError($"UnExist CSVEquipmentEffect:{csvid}");
            return null;
        }

        m_EquipsInfo[id] = new EquipInfo
        {
            id = id,
            csvid = csvid,
            triggerRange = row.fTrigRange,
            effectRange = row.fEffectRange,
            lifeRound = row.nLifeRound,
            model = row.strModel,
            modelLastedFx = row.strLasted,
            modelTriggerFx = row.strTriggerFx,
            troopLastedFx = row.strTroopLasted,
            troopTriggerFx = row.strTroopTriggerFx,
        };
        return (m_EquipsInfo[id], row);
    }

    private static BattleTroop? TroopOf(ESide side, BattleData? battle) => side switch
    {
        ESide.SIDE_Red => battle?.attack,
        ESide.SIDE_Blue => battle?.defence,
        ESide.SIDE_Neutral => battle?.npc,
        _ => null,
    };

    private static CSVEquipmentGolem.Item? AreaGolemOf(int effect) =>
        CSVEquipmentEffect.Instance().GetItem(effect) is { } row ? AreaGolem((int)row.fEffect1) : null;

    private static CSVEquipmentGolem.Item? AreaGolem(int id) =>
        CSVEquipmentGolem.Instance().GetItem(id) is { } golem
            && CSVPassiveSkill.Instance().GetItem(golem.nSkill)?.nType == AreaPassive
            ? golem
            : null;

    private static string LogHead(EquipEffect ef, EquipBaseEffect? golem)
    {
        var (name, place) = (Lit(CSVEquipmentEffect.Instance().GetItem(ef.csvid)?.strName), Lit(Geo.Text(ef.pos)));
        return golem is null
            ? $"{name}阵:{Lit(Short((ESide)ef.triggerSide))}触:{Lit(ef.triggerRange)}max:{Lit(ef.effectMaxTarget)}位:{place}\n"
            : $"{name}阵:{Lit(Short((ESide)golem.param10))}兵:{Lit(Short((EMiliType)golem.param8))}\n位:{place}范:{Lit(golem.param5)}\n";
    }

    private static string LogLine(EquipEffect ef, EquipBaseEffect effect)
    {
        var (rounds, range, kind) =
            ($"持:{Lit(effect.lifeRound)}", $"范:{Lit(ef.effectRange)}", $"Type:{Lit(Short((ESpecialAbility)effect.param1))}");
        return effect.type switch
        {
            Harm => $"{rounds}伤:{Lit(effect.effect)}{range}\n",
            Morale => $"{rounds}气:{Lit(effect.effect)}{range}\n",
            Buff => $"{rounds}buff:{Lit(effect.effect)}{range}{kind}\n",
            Ability => $"{rounds}开:{Lit(effect.effect > 0)}{range}{kind}\n",
            _ => "",
        };
    }

    private static string Lit(object? value) => Invariant($"[00FF00]{value}[-]");

    /// <summary>A member's name without its prefix.</summary>
    private static string Short(Enum member) => member.ToString().Split('_', 2).ElementAtOrDefault(1) ?? "";
}
