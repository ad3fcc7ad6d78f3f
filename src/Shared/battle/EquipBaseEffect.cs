namespace Shared;

/// <summary>One of the four effects of a piece. For a golem the effect is its row, and the parameters from the second on are its
/// force, intelligence, troops, range, speed, skill, arm, ability and side.</summary>
public class EquipBaseEffect
{
    private const int Harm = (int)ETrapEffect.TE_Trap_Damage;
    private const int Buff = (int)ETrapEffect.TE_Trap_Buff;
    private const int Ability = (int)ETrapEffect.TE_Trap_Ability;
    private const int Morale = (int)ETrapEffect.TE_Trap_Battle;
    private const int Golem = (int)ETrapEffect.TE_Trap_Create;
    private const int Cure = (int)ETrapEffect.TE_Trap_Cure;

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

    /// <summary>What a row does, in its order. A golem's side is still as its owner sees it.</summary>
    public static List<EquipBaseEffect> Of(CSVEquipmentEffect.Item row)
    {
        List<EquipBaseEffect> effects =
        [
            Slot(row.nEffectType1, row.nEffectRound1, row.nAttrType1, row.fEffect1, row.nAttachToCreature1),
            Slot(row.nEffectType2, row.nEffectRound2, row.nAttrType2, row.fEffect2, row.nAttachToCreature2),
            Slot(row.nEffectType3, row.nEffectRound3, row.nAttrType3, row.fEffect3, row.nAttachToCreature3),
            Slot(row.nEffectType4, row.nEffectRound4, row.nAttrType4, row.fEffect4, row.nAttachToCreature4),
        ];
        effects.RemoveAll(static effect => effect.type == 0);
        return effects;
    }

    /// <summary>Changes what a growth of this kind names by its last two digits.</summary>
    public void Grow(int detail, float value)
    {
        var lasts = lifeRound != 0;
        switch (type, detail)
        {
            case (Harm or Cure, 0) when !lasts:
            case (Harm or Cure, 1) when lasts:
            case (Buff, _) when param1 == detail / 2 && detail % 2 == 0:
            case (Morale, _):
                effect = value;
                break;
            case (Harm or Cure, 2) when lasts:
            case (Buff, _) when param1 == detail / 2:
                lifeRound = (int)value;
                break;
            case (Ability, _) when param1 == detail + 1:
                param1 = value;
                break;
            case (Golem, >= 0 and <= 7):
                GolemValue(detail) = value;
                break;
        }
    }

    private static EquipBaseEffect Slot(int type, int rounds, int attribute, float value, int attached)
    {
        var made = new EquipBaseEffect
        {
            type = type,
            lifeRound = rounds,
            param1 = attribute,
            effect = value,
            attachToCreature = attached,
        };
        if (type == Golem && CSVEquipmentGolem.Instance().GetItem((int)value) is { } golem)
        {
            (made.param2, made.param3, made.param4) = (golem.nWu, golem.nZhi, golem.nBing);
            (made.param5, made.param6, made.param7) = (golem.nAttackRange, golem.nSpeed, golem.nSkill);
            (made.param8, made.param9, made.param10) = (golem.nMilitype, golem.nAbility, golem.nSide);
        }

        return made;
    }

    private ref float GolemValue(int detail)
    {
        switch (detail)
        {
            case 0: return ref param2;
            case 1: return ref param3;
            case 2: return ref param4;
            case 3: return ref param5;
            case 4: return ref param6;
            case 5: return ref param7;
            case 6: return ref param8;
            default: return ref param9;
        }
    }
}
