using Shared;

namespace Battle;

// For the equipment that skills make; sides and filters stay as the table has them.
public static partial class BattleRules
{
    public static void Add(this RuleSet rules, CSVEquipmentGolem.Item row) => rules.Golems[row.id] = new GolemRow
    {
        Side = row.nSide,
        MiliType = row.nMilitype,
        Force = Fixed.Amount(row.nWu),
        Intelligence = Fixed.Amount(row.nZhi),
        Troops = Fixed.Amount(row.nBing),
        Range = Fixed.Amount(row.nAttackRange),
        Speed = Fixed.Amount(row.nSpeed),
        Passive = row.nSkill,
        Ability = row.nAbility,
        Rounds = row.nLifeRound,
        InheritBuffs = row.nInheritBuff == 1,
        InheritForce = row.nArrInheritPercent[0],
        InheritIntelligence = row.nArrInheritPercent[1],
        InheritTroops = row.nArrInheritPercent[2],
        Passives = row.nArrPassives,
    };

    public static void Add(this RuleSet rules, CSVEquipmentEffect.Item row)
    {
        rules.AddTrigger(row);
        rules.AddEffects(row);
    }

    public static void AddTrigger(this RuleSet rules, CSVEquipmentEffect.Item row) =>
        rules.AddEquipment(row.id, new EquipmentTrigger
        {
            Type = row.nTrigType,
            Side = row.nTrigFindSide,
            MaxTargets = row.nMaxTarget,
            Range = Fixed.Amount(row.fTrigRange),
            Arms = row.nTrigMiliFiter,
            Param1 = Fixed.Rate(row.fTrigParam1),
            Param2 = Fixed.Rate(row.fTrigParam2),
        });

    /// <summary>The row's trigger comes first.</summary>
    public static void AddEffects(this RuleSet rules, CSVEquipmentEffect.Item row)
    {
        AddEffect(rules, row, row.nEffectType1, row.nEffectRound1, row.nAttrType1, row.fEffect1, row.nAttachToCreature1);
        AddEffect(rules, row, row.nEffectType2, row.nEffectRound2, row.nAttrType2, row.fEffect2, row.nAttachToCreature2);
        AddEffect(rules, row, row.nEffectType3, row.nEffectRound3, row.nAttrType3, row.fEffect3, row.nAttachToCreature3);
        AddEffect(rules, row, row.nEffectType4, row.nEffectRound4, row.nAttrType4, row.fEffect4, row.nAttachToCreature4);
    }

    private static void AddEffect(
        RuleSet rules, CSVEquipmentEffect.Item row, int type, int rounds, int attribute, float effect, int attached)
    {
        if (type > 0)
        {
            rules.AddEquipmentEffect(row.id, new EquipmentEffect
            {
                Type = type,
                Rounds = rounds,
                Effect = Fixed.Rate(effect),
                Side = row.nEffectFindSide,
                MaxTargets = row.nMaxTarget,
                Range = Fixed.Amount(row.fEffectRange),
                Arms = row.nEffectMiliFiter,
                Param = attribute,
                Golem = type == EquipmentEffect.Create ? (int)effect : 0,
                OnCreature = attached != 0,
            });
        }
    }
}
