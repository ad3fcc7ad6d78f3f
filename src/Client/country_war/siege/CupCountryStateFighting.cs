/*
 * Turns the battle library's events into orders for the troops, one round at a time. ReceiveResult
 * polls a round and sorts its events into an attack and a defend list; at the next tick
 * setFrameData hands these to the troops, to new defenders and to furies. The round shown is thus
 * one behind the round computed. When the player quits, the remaining rounds are computed at once
 * and not shown.
 */
using System.Numerics;
using Engine;
using Shared;
using static Client.CCTroopStateType;
using static Client.LogicDllInterface;

namespace Client;

/// <summary>Asks the battle library for a round at a time, and shows each one when the next is asked for.</summary>
public class CupCountryStateFighting(FSMControl control) : FSMState(StateID.CC_BT_SID_FIGHTING, control)
{
    private const int StillFighting = 3;
    /// <summary>
    /// A report of fury damage carries this number in place of a warrior's index.
    /// </summary>
    private const int FuryDamage = 100;
    private const int Sides = 3;
    private const int ArrowRain = 1;
    private const int Reinforcements = 6;

    public float m_fFrameTimeAccumulate;
    public CupCountryBattleResult m_battleResult = new();
    public bool m_battleFinished;

    public override StateID CheckTransitions()
    {
        if (CupCountryStateManager.HasQuit)
        {
            CalAllRounds();
            return StateID.CC_BT_SID_FINISH;
        }

        return m_battleFinished ? StateID.CC_BT_SID_FINISH : GetID();
    }

    public override void Enter()
    {
        MessageHelper.Broadcast(MessageName.MN_CC_StartInit, 0);
        SiegeNotices.Tell("Object04", "Notice14", "EnemyEnter0", 2);
    }

    public override void Update(float fDelta)
    {
        m_fFrameTimeAccumulate += fDelta;
        // The counter goes back to zero and the surplus is dropped: frames of 0.06 seconds reach
        // 0.18 at the third, so a round then takes 0.18 seconds, not 0.15.
        if (m_fFrameTimeAccumulate > CupCountryConfig.S_FIXED_FRAME_TIME && CupCountryStateManager.Field.OrNull() is { } field)
        {
            // Must come before the next poll, because ReceiveResult replaces both lists. The first
            // tick has no round to show yet.
            setFrameData(field);
            m_fFrameTimeAccumulate = 0;
            ReceiveResult();
        }
    }

    public override void Exit()
    {
        // The cast relies on EBattleResult and ESide giving a side the same number.
        var winners = CupCountryStateManager.Field.OrNull()?.GetWarriors()?.GetMilitary((ESide)m_battleResult.m_winSide);
        winners?.GetWarriors().ForEach(static troop => troop.GetUnitGroup()?.Cheer());
    }

    private void CalAllRounds()
    {
        int winner;
        do
        {
            // Repeats until the library answers something other than 3. The events of these rounds
            // are not read here, only the winner is kept.
            winner = CC_PollRound(SiegeSetup.MostRounds);
        }
        while (winner == StillFighting);

        m_battleResult.m_winSide = (EBattleResult)winner;
        DebugEx.Log($"Battle win side: {m_battleResult.m_winSide}");
    }

    private void ReceiveResult()
    {
        (m_battleResult.m_attackActions, m_battleResult.m_defendActions) = ([], []);
        var winner = CC_PollRound(SiegeSetup.MostRounds);
        m_battleResult.m_winSide = winner == StillFighting ? EBattleResult.BR_None : (EBattleResult)winner;
        while (CC_PopBattleEvent(out var state, out var side, out var index, out var p1, out var p2, out var p3, out var p4,
            out var p5, out var p6, out var p7, out var p8))
        {
            if (state >= (int)CC_ACT_COUNT)
            {
                DebugEx.LogError("Invalid state type, ignore this battle event!");
                continue;
            }

            if (side >= Sides)
            {
                DebugEx.LogError("Invalid side type, ignore this battle event!");
                continue;
            }

            var news = new CupCountryAction
            {
                m_actionState = (CCTroopStateType)state,
                m_warriorIndex = index,
                m_detailParam1 = p1,
                m_detailParam2 = p2,
                m_detailParam3 = p3,
                m_detailParam4 = p4,
                m_detailParam5 = p5,
                m_detailParam6 = p6,
                m_detailParam7 = p7,
                m_detailParam8 = p8,
            };
            if (side == (int)ESide.SIDE_Blue)
            {
                m_battleResult.m_defendActions.Add(news);
            }
            else if (side == (int)ESide.SIDE_Red)
            {
                m_battleResult.m_attackActions.Add(news);
                // The extra action goes to the next index: when troop 4 climbs, troop 5 gets a
                // climb too, with no details set.
                if (news.m_actionState == CC_ACT_CLIMB_UP)
                {
                    // The ladder climbs with its men.
                    m_battleResult.m_attackActions.Add(
                        new CupCountryAction { m_actionState = CC_ACT_CLIMB_UP, m_warriorIndex = index + 1 });
                }
            }
        }
    }

    private void setFrameData(CupCountryBattlefield field)
    {
        field.ResetWarriorActions(false);
        ShowAttackers(field);
        ShowDefenders(field);
        // The winner counts only after his last round has been handed to the troops, and |= keeps
        // the flag up once it is set.
        m_battleFinished |= m_battleResult.m_winSide != EBattleResult.BR_None;
    }

    private void ShowAttackers(CupCountryBattlefield field)
    {
        FuryAction? rain = null, volley = null;
        foreach (var news in m_battleResult.m_attackActions)
        {
            if (news.m_actionState == CC_ACT_ENERGY_ATTACK)
            {
                // There is one action per kind and round: the first event makes it, and later ones
                // pass the same object again. Any detail other than 1 counts as a volley.
                field.AddFuryAction(news.m_detailParam2 == ArrowRain
                    ? rain ??= new FuryAction { _furyType = FuryAction.ArrowRain }
                    : volley ??= new FuryAction { _furyType = FuryAction.Volley });
            }

            if (news.m_warriorIndex == FuryDamage)
            {
                // Damage goes to the rain if the round has one by now, else to the volley. It must
                // follow the attack it belongs to, since before that both are null and only an
                // error is logged.
                Note(rain ?? volley, news, "Fury Damage error Side_red");
            }
            else
            {
                Pass(field, ESide.SIDE_Red, news, "Attacker index: " + news.m_warriorIndex);
            }
        }
    }

    private void ShowDefenders(CupCountryBattlefield field)
    {
        // entry gathers the births of the round but is passed to the field only by the
        // reinforcements event. place holds the latest birth, so it is still zero if that event
        // comes first; a later birth then corrects entry itself.
        var (entry, place, rain) = (new FuryAction(), Vector3.Zero, (FuryAction?)null);
        foreach (var news in m_battleResult.m_defendActions)
        {
            if (news is { m_actionState: CC_ACT_ENERGY_ATTACK, m_detailParam2: Reinforcements })
            {
                (entry._furyType, entry._bornPos) = (FuryAction.Reinforcements, place);
                field.AddFuryAction(entry);
            }
            else if (news is { m_actionState: CC_ACT_ENERGY_ATTACK, m_detailParam2: ArrowRain })
            {
                rain ??= new FuryAction { _furyType = FuryAction.ArrowRain, _miliSide = ESide.SIDE_Blue };
                field.AddFuryAction(rain);
            }
            else if (news.m_actionState == CC_ACT_ENERGY_ATTACK)
            {
                DebugEx.LogError("Side_Blue Toushi Fury State Error");
            }

            if (news.m_warriorIndex == FuryDamage)
            {
                Note(rain, news, "Fury Damage error Side_blue");
            }
            else if (news.m_detailParam7 != 1)
            {
                // A 1 in m_detailParam7 marks a newcomer, who may have no troop yet. All other
                // news needs a troop that already exists.
                Pass(field, ESide.SIDE_Blue, news, "Can't find defender");
            }
            else if (news.m_actionState == CC_ACT_BORN)
            {
                place = Enter(field, news);
                entry._newIndex.Add(news.m_warriorIndex);
                entry._bornPos = place;
            }
            else
            {
                DebugEx.LogError("Born Msg Error");
            }
        }
    }

    private static void Note(FuryAction? fury, CupCountryAction news, string error)
    {
        if (fury is null)
        {
            DebugEx.LogError(error);
        }
        else
        {
            // Adds up the amounts under m_detailParam1: 50 and then 20 for the same key give 70, a
            // missing key counting as 0.
            fury._damages[news.m_detailParam1] = fury._damages.GetValueOrDefault(news.m_detailParam1) + news.m_detailParam2;
        }
    }

    private static void Pass(CupCountryBattlefield field, ESide side, CupCountryAction news, string error)
    {
        if (field.GetWarriorByIndex(side, news.m_warriorIndex) is { } troop)
        {
            troop.SetCurrentAction(news.m_actionState, news.m_warriorIndex, news.m_detailParam1, news.m_detailParam2,
                news.m_detailParam3, news.m_detailParam4);
        }
        else
        {
            DebugEx.LogError(error);
        }
    }

    private static Vector3 Enter(CupCountryBattlefield field, CupCountryAction news)
    {
        // The height follows from z: 10 is at the gate and 120 beyond the wall's end, so both
        // start at 0, while 50 starts on the wall at 17.9. So does exactly 24, which is no longer
        // part of the gate.
        var onGround = CupCountryConfig.IsGate(news.m_detailParam4);
        var place = new Vector3(news.m_detailParam3, onGround ? 0 : CupCountryConfig.S_WALL_HEIGHT, news.m_detailParam4);
        var (player, strength, most, type) =
            (news.m_detailParam5, news.m_detailParam1, news.m_detailParam2, (CCMiliType)news.m_detailParam6);
        // If the index is taken, the newcomer replaces that troop. AddWarrior isn't told the
        // index, so the library's numbering has to agree with the list's.
        if (field.GetWarriorByIndex(ESide.SIDE_Blue, news.m_warriorIndex) is not null)
        {
            field.ReplaceWarrior(ESide.SIDE_Blue, player, strength, most, type, place, news.m_warriorIndex);
        }
        else
        {
            field.AddWarrior(ESide.SIDE_Blue, player, strength, most, type, place);
        }

        DebugEx.LogWarning($"BornPos {place} type:{type}");
        return place;
    }
}
