using Engine;
using Shared;

namespace Client;

/// <summary>Marks whom the skill of the selected general would reach, as the rules see it in each round.</summary>
public class SkillTargetsUpdater
{
    private const int Nobody = -1;

    private int m_nMornitorWarrior = Nobody;
    private int m_nPauseWarrior = Nobody;

    /// <summary>What is drawn, for the two parts of the skill.</summary>
    private (Targets Main, Targets Second)? m_LastTarget;

    private static UIHPBarMgr? Bars => Battlefield.Current.OrNull()?.GetUIHPMgr();
    private static BattleWarriors? Warriors => Battlefield.Current.OrNull()?.GetWarriors();

    public void SetMornitorWarriorID(int nId) => m_nMornitorWarrior = nId;

    /// <summary>A pause within a pause doesn't forget who was watched.</summary>
    public void Pause()
    {
        m_nPauseWarrior = m_nMornitorWarrior == Nobody ? m_nPauseWarrior : m_nMornitorWarrior;
        m_nMornitorWarrior = Nobody;
        Forget();
    }

    /// <summary>Also comes without a pause, after a general's fall, and then changes nothing.</summary>
    public void Resume()
    {
        m_nMornitorWarrior = m_nMornitorWarrior == Nobody ? m_nPauseWarrior : m_nMornitorWarrior;
        m_nPauseWarrior = Nobody;
    }

    public void ClearAll()
    {
        Warriors?.ClearSkillCircle(ESide.SIDE_Red);
        Warriors?.ClearSkillCircle(ESide.SIDE_Blue);
    }

    public void Update()
    {
        (Targets Main, Targets Second)? now = m_nMornitorWarrior == Nobody ? null : (Ask(0), Ask(1));
        if (now == m_LastTarget)
        {
            return;
        }

        Forget();
        m_LastTarget = now;
        now?.Main.Draw();
        now?.Second.Draw();
    }

    private void Forget()
    {
        m_LastTarget = null;
        Bars.OrNull()?.ClearSkillTargetFlag();
        ClearAll();
    }

    private Targets Ask(int part)
    {
        LogicDllInterface.GetRedSideSkillTagets(m_nMornitorWarrior, part, out var side, out var mask, out var centre,
            out var positive, out var radius);
        return new Targets((ESide)side, mask, positive > 0, centre, radius);
    }

    /// <param name="Mask">A bit for each warrior of the side, by his global id.</param>
    private readonly record struct Targets(ESide Side, int Mask, bool Helps, int Centre, float Radius)
    {
        public void Draw()
        {
            var gid = Side == ESide.SIDE_Red ? 0 : VelmorDef.MAX_WARRIORS_PER_SIDE;
            for (var bits = Mask; bits > 0; bits >>= 1, gid++)
            {
                if ((bits & 1) != 0)
                {
                    Bars.OrNull()?.ShowSkillTagetFlag(Side, gid, true, Helps ? UIHPBarItem.COLOR.GREEN : UIHPBarItem.COLOR.RED);
                }
            }

            if (Centre != Nobody)
            {
                Warriors?.SetSkillCircle(MiliBase.SideOf(Centre), Centre,
                    Helps ? SkillTargetCircle.Color.GREEN : SkillTargetCircle.Color.RED, Radius);
            }
        }
    }
}
