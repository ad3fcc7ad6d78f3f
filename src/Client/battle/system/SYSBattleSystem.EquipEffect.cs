using System.Numerics;
using Shared;

namespace Client;

// A piece of war equipment from its row and its growth, before it is set on the field.
public partial class SYSBattleSystem
{
    private const int Harm = (int)ETrapEffect.TE_Trap_Damage;
    private const int Buff = (int)ETrapEffect.TE_Trap_Buff;
    private const int Ability = (int)ETrapEffect.TE_Trap_Ability;
    private const int Morale = (int)ETrapEffect.TE_Trap_Battle;
    private const int Golem = (int)ETrapEffect.TE_Trap_Create;
    private const int Cure = (int)ETrapEffect.TE_Trap_Cure;

    private const int BothSides = 3;

    /// <summary>The hundreds of a growth's type name the kind of effect that grows, or 0 the piece's ranges.</summary>
    private const int GrowthKinds = 100;

    public class EquipEffect
    {
        public int csvid;
        public bool visible;
        public int circleType;
        public Vector2 pos;
        public int lifeRound;
        public int triggerType;
        public int triggerSide;
        public float triggerRange;
        public int triggerMiliFilter;
        public float triggerParam1;
        public float triggerParam2;
        public float triggerParam3;
        public int effectSide;
        public float effectRange;
        public int effectMiliFilter;
        public int effectMaxTarget;
        public List<EquipBaseEffect> effects = [];
    }

    /// <summary>For a golem the effect is its row, and the parameters from the second on are its force, intelligence, troops,
    /// range, speed, skill, arm, ability and side.</summary>
    public class EquipBaseEffect
    {
        public int type;
        public int lifeRound;
        public int attachToCreature;
        public float effect;
        public float param1;
        public float param2;
        public float param3;
        public float param4;
        public float param5;
        public float param6;
        public float param7;
        public float param8;
        public float param9;
        public float param10;
    }

    public void FillEquipByCSV(EquipEffect eqEffect, int csvid, float posx, float posy, bool belongRed)
    {
        if (CSVEquipmentEffect.Instance().GetItem(csvid) is not { } row)
        {
            return;
        }

        eqEffect.csvid = csvid;
        eqEffect.visible = belongRed || m_bWatchMode || row.nVisible == 1;
        eqEffect.pos = new Vector2(posx, posy);
        eqEffect.lifeRound = row.nLifeRound;
        eqEffect.triggerType = row.nTrigType;
        eqEffect.triggerRange = row.fTrigRange;
        eqEffect.triggerMiliFilter = _GetMiliFilter(row.nTrigMiliFiter);
        eqEffect.triggerSide = GetFindSide(row.nTrigFindSide, belongRed);
        eqEffect.triggerParam1 = row.fTrigParam1;
        eqEffect.triggerParam2 = row.fTrigParam2;
        eqEffect.effectRange = row.fEffectRange;
        eqEffect.effectMiliFilter = _GetMiliFilter(row.nEffectMiliFiter);
        eqEffect.effectSide = GetFindSide(row.nEffectFindSide, belongRed);
        eqEffect.effectMaxTarget = row.nMaxTarget;
        eqEffect.circleType = row.nBattleShowFlag;
        eqEffect.effects = [.. SlotsOf(row).Where(static slot => slot.Type != 0).Select(slot => EffectOf(slot, belongRed))];
    }

    public void AddEquipGrowth(EquipEffect ef, int growthType, float growthValue)
    {
        var (kind, detail) = Math.DivRem(growthType, GrowthKinds);
        if (kind == 0)
        {
            ef.triggerRange = detail == 1 ? growthValue : ef.triggerRange;
            ef.effectRange = detail == 2 ? growthValue : ef.effectRange;
            return;
        }

        foreach (var effect in ef.effects.Where(effect => effect.type == kind))
        {
            Grow(effect, detail, growthValue);
        }
    }

    /// <summary>A table names sides as their owner sees them: 0 his own, 1 the other, anything else both.</summary>
    public int GetFindSide(int findSideType, bool belongRed) => findSideType switch
    {
        0 => belongRed ? Red : Blue,
        1 => belongRed ? Blue : Red,
        _ => BothSides,
    };

    /// <summary>Each decimal digit d sets bit d.</summary>
    public int DecToBit(int dec) => _GetMiliFilter(dec) * 2;

    /// <summary>Each decimal digit d sets bit d - 1.</summary>
    public int _GetMiliFilter(int csvMiliFilter)
    {
        var bits = 0;
        for (var rest = csvMiliFilter; rest > 0; rest /= 10)
        {
            bits += (1 << (rest % 10)) / 2;
        }

        return bits;
    }

    /// <summary>The row of the golem that a row of equipment makes; 0 when it makes none.</summary>
    internal static int GolemOf(CSVEquipmentEffect.Item row) => (int)Array.Find(SlotsOf(row), static slot => slot.Type == Golem).Value;

    private EquipBaseEffect EffectOf(EffectSlot slot, bool belongRed)
    {
        var made = new EquipBaseEffect { type = slot.Type, lifeRound = slot.Rounds, param1 = slot.Attribute, effect = slot.Value, attachToCreature = slot.Attached };
        if (slot.Type == Golem && CSVEquipmentGolem.Instance().GetItem((int)slot.Value) is { } golem)
        {
            (made.param2, made.param3, made.param4) = (golem.nWu, golem.nZhi, golem.nBing);
            (made.param5, made.param6, made.param7) = (golem.nAttackRange, golem.nSpeed, golem.nSkill);
            (made.param8, made.param9, made.param10) = (golem.nMilitype, golem.nAbility, GetFindSide(golem.nSide, belongRed));
        }

        return made;
    }

    private static void Grow(EquipBaseEffect grown, int detail, float value)
    {
        var lasts = grown.lifeRound != 0;
        switch (grown.type, detail)
        {
            case (Harm or Cure, 0) when !lasts:
            case (Harm or Cure, 1) when lasts:
            case (Buff, _) when grown.param1 == detail / 2 && detail % 2 == 0:
            case (Morale, _):
                grown.effect = value;
                break;
            case (Harm or Cure, 2) when lasts:
            case (Buff, _) when grown.param1 == detail / 2:
                grown.lifeRound = (int)value;
                break;
            case (Ability, _) when grown.param1 == detail + 1:
                grown.param1 = value;
                break;
            case (Golem, >= 0 and <= 7):
                GolemValue(grown, detail) = value;
                break;
        }
    }

    private static ref float GolemValue(EquipBaseEffect golem, int detail)
    {
        switch (detail)
        {
            case 0: return ref golem.param2;
            case 1: return ref golem.param3;
            case 2: return ref golem.param4;
            case 3: return ref golem.param5;
            case 4: return ref golem.param6;
            case 5: return ref golem.param7;
            case 6: return ref golem.param8;
            default: return ref golem.param9;
        }
    }
}
