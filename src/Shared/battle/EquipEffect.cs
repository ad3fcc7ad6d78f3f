using System.Numerics;

namespace Shared;

/// <summary>A piece of war equipment as a battle gets it: a row of its table, changed by what has grown.</summary>
public class EquipEffect
{
    /// <summary>The hundreds of a growth's type name the kind of effect that grows, or 0 the piece's ranges.</summary>
    private const int GrowthKinds = 100;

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

    public void Grow(int growthType, float value)
    {
        var (kind, detail) = Math.DivRem(growthType, GrowthKinds);
        if (kind == 0)
        {
            triggerRange = detail == 1 ? value : triggerRange;
            effectRange = detail == 2 ? value : effectRange;
            return;
        }

        foreach (var effect in effects.Where(effect => effect.type == kind))
        {
            effect.Grow(detail, value);
        }
    }
}
