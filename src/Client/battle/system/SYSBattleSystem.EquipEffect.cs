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

    private const int BothSides = 3;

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
        eqEffect.effects = EquipBaseEffect.Of(row);
        foreach (var golem in eqEffect.effects.Where(static effect =>
            effect.type == Golem && CSVEquipmentGolem.Instance().GetItem((int)effect.effect) is not null))
        {
            golem.param10 = GetFindSide((int)golem.param10, belongRed);
        }
    }

    public void AddEquipGrowth(EquipEffect ef, int growthType, float growthValue) => ef.Grow(growthType, growthValue);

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
    internal static int GolemOf(CSVEquipmentEffect.Item row) =>
        (int)(EquipBaseEffect.Of(row).Find(static effect => effect.type == Golem)?.effect ?? 0);
}
