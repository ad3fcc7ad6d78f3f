using System.Numerics;
using Engine;
using static Client.EGuildWarriorSubStateType;

namespace Client;

/// <summary>How far a warrior is with a fight or a conquest at a building.</summary>
public enum EGuildWarriorSubStateType
{
    EGWSST_Battle_City_Prepare = 0,

    /// <summary>On his way to the spot before it.</summary>
    EGWSST_Battle_City_Find = 1,

    EGWSST_Battle_City_Attack = 2,
}

// What the figure does in each state. The first frame of a state puts it in its place, later ones move it on.
public partial class GuildBattleWarrior
{
    private const int NoState = -1;
    private const float Speed = 6;
    private const float FarthestBlow = 4;
    private const float NearestBlow = 3;
    private const float NextTo = .2f;
    private const int SideBlows = 70;

    /// <summary>The building from which he has come by road; 0 for none.</summary>
    private int m_iFromCity;

    /// <summary>No new blow before this server time.</summary>
    private ulong m_iTime;

    private EGuildWarriorSubStateType m_ePrepare;

    private Vector3 m_kTargetPos;

    private void March(T_BattleWarriorData data)
    {
        Enters(data);
        if (War.GetPath(data.m_iFromBuilding, data.m_iToBuilding) is not { } road)
        {
            return;
        }

        m_iFromCity = data.m_iFromBuilding;
        var progress = data.timeInterval == 0 ? 1 : 1 - ((data.m_fEndTime - FrameTime.Now) / data.timeInterval);
        if (road.GetPos(progress, out var place, out var next))
        {
            Stand(data, place with { Y = MathF.Max(0, place.Y) });
            Face(next);
            Play("run", true);
            Show(true);
        }
    }

    private void FightOnRoad(T_BattleWarriorData data)
    {
        if (m_iFromCity == 0)
        {
            if (Enters(data))
            {
                TakeRoad(data);
            }

            RandomAttack();
        }
        else if (War.GetWarriorData(data.m_iTargetID) is { } enemy)
        {
            var distance = Vector3.Distance(data.m_v3Position, enemy.m_v3Position);
            if (distance is >= NearestBlow and <= FarthestBlow)
            {
                if (Enters(data))
                {
                    Face(enemy.m_v3Position);
                }

                RandomAttack();
            }
            else
            {
                Face(distance > FarthestBlow ? enemy.m_v3Position : data.m_v3Position - m_transform.Forward);
                Stand(data, Ways.Towards(m_transform.Position, m_kTargetPos, Speed * FrameTime.Delta));
                Play("run", true);
            }
        }

        Show(true);
    }

    private void FightInBuilding(T_BattleWarriorData data)
    {
        if (Enters(data))
        {
            Stand(data, data.m_v3FightPosition);
            m_ePrepare = EGWSST_Battle_City_Attack;
            return;
        }

        if (m_Animation.OrNull() is { } moves && !moves.IsPlaying("attack1") && !moves.IsPlaying("attack2"))
        {
            Face(War.GetWarriorData(data.m_iTargetID)?.m_v3Position ?? m_kTargetPos);
            m_iTime = 0;
        }

        RandomAttack();
        Show(true);
    }

    private void Conquer(T_BattleWarriorData data)
    {
        if (Enters(data))
        {
            m_ePrepare = m_iFromCity != 0 ? EGWSST_Battle_City_Find : EGWSST_Battle_City_Attack;
            if (m_ePrepare == EGWSST_Battle_City_Find)
            {
                Face(data.m_v3FightPosition);
            }
            else
            {
                Stand(data, data.m_v3FightPosition);
                Face(War.GetPlacePos(data.m_iToBuilding));
            }
        }

        if (m_ePrepare == EGWSST_Battle_City_Find)
        {
            var next = Ways.Towards(m_transform.Position, m_kTargetPos, Speed * FrameTime.Delta);
            if (next != m_transform.Position)
            {
                Stand(data, next);
                Play("run", true);
            }
            else
            {
                m_ePrepare = EGWSST_Battle_City_Attack;
                Face(War.GetPlacePos(data.m_iToBuilding));
            }
        }

        if (m_ePrepare == EGWSST_Battle_City_Attack)
        {
            RandomAttack();
        }

        Show(true);
    }

    private void Rest(T_BattleWarriorData data)
    {
        if (!Enters(data))
        {
            return;
        }

        if (!TakeRoad(data))
        {
            var spot = data.m_v3Position != default ? null : War.GetBattlePos(data.m_iFromBuilding, data.m_iToBuilding, 0);
            Stand(data, spot?.defence ?? data.m_v3Position);
            Face(War.GetPlacePos(data.m_iToBuilding));
        }

        Show(true);
        Play("idle1", false);
    }

    /// <summary>Puts him on his road, by the time that is left to him.</summary>
    private bool TakeRoad(T_BattleWarriorData data)
    {
        if (War.GetPath(data.m_iFromBuilding, data.m_iToBuilding) is not { } road)
        {
            return false;
        }

        m_iFromCity = data.m_iFromBuilding;
        var share = 1 - (data.m_fLeftTime / SYSGuildAndGlobleInterface.ms_fPathRate);
        if (road.GetPos(share is >= 0 and <= 1 ? share : 1, out var place, out var next))
        {
            Stand(data, place);
            Face(next);
        }

        return true;
    }

    /// <summary>The first frame of a state.</summary>
    private bool Enters(T_BattleWarriorData data)
    {
        if (m_iState == data.m_iState)
        {
            return false;
        }

        (m_iState, m_iTime) = (data.m_iState, 0);
        return true;
    }

    private void Stand(T_BattleWarriorData data, Vector3 place)
    {
        data.m_v3Position = m_transform.Position = place;
        TellName();
    }

    /// <summary>Looks there over level ground.</summary>
    private void Face(Vector3 point)
    {
        m_kTargetPos = point with { Y = m_transform.Position.Y };
        if (Vector3.Distance(m_kTargetPos, m_transform.Position) > NextTo)
        {
            m_transform.LookAt(m_kTargetPos);
        }
    }

    /// <summary>A blow every three or four seconds.</summary>
    private void RandomAttack()
    {
        var now = UT_TimeSystem.Instance().GetServerTime();
        if (m_iTime < now)
        {
            Play(Chance.Range(1, 100) > SideBlows ? "attack2" : "attack1", false);
            m_iTime = now + (ulong)Chance.Range(3, 5);
        }
    }

    /// <summary>Nobody is seen while the player arranges his troops.</summary>
    private void Show(bool on)
    {
        on = on && !UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Buzhen_New);
        m_tFakeShadow.OrNull()?.SetActive(on);
        m_SceneObject.SetActive(on);
        TellName();
    }

    private void TellName() =>
        GuildBattleLevel.m_kLevelGo.OrNull()?.SetWarrorNameInfo((uint)m_iID, m_SceneObject.Active, m_transform.Position);

    private void Play(string move, bool raisesDust)
    {
        if (m_Animation.OrNull() is { } moves && !(moves.IsPlaying(move) && raisesDust))
        {
            moves.CrossFade(move);
        }

        m_kFx.OrNull()?.SetActive(raisesDust);
    }
}
