using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A troop of a siege as a crowd of soldiers in formation.</summary>
public class ImposterUnitGroup
{
    public ImposterUnit[] m_units = [];
    public SceneObject? m_root;
    public Bounds m_bounds;
    public int m_aliveCount;
    public Dictionary<string, float>? m_animInfo;
    public Vector3 m_location;
    public Vector3 m_vel;
    public Quaternion m_rot;
    public Vector3 m_target;
    public EffectStateMachine? m_stateMachine;
    public Vector3 m_vecParam1;
    public int m_param1;
    public ImposterUnitGroup? m_enemy;

    /// <summary>The living soldiers are models at any distance.</summary>
    public bool m_forceLOD0;
    public bool m_hidingAll;

    /// <summary>Whoever lags behind makes up this many times the distance per second.</summary>
    internal const float CatchUp = 4;

    private const float SecondsLying = 3;
    private const float SoldierHeight = 2 * ImposterFormation.SoldierScale;
    private const float DropSpeed = 16;

    /// <summary>Over the soldiers' heads, and across the camera's view.</summary>
    private const float StandardScale = 2.4f;

    private readonly Crowd? _crowd;
    private readonly Crowd? _standards;
    private readonly int _standard;
    private readonly int _power;
    private ImposterFSMState _doing = ImposterFSMState.Of(ImposterGroupStateID.ISG_State_Idle);
    private ImposterGroupStateID _state;
    private float _fallen;

    public ImposterUnitGroup(string name, ESide side, CCMiliType miliType, Vector3 spawnPos, int zhanli)
    {
        (MiliType, m_location, _power) = (miliType, spawnPos, zhanli);
        m_rot = Geo.Facing(side == ESide.SIDE_Red ? -Vector3.UnitX : Vector3.UnitX);
        var size = ImposterFormation.FormationCount(miliType, spawnPos, zhanli);
        _crowd = size < 1 ? null : ImposterSystem.getInstance().Join(this, name, side);
        if (_crowd == null)
        {
            DebugEx.LogError("ImposterUnitGroup Creation Failed! Size is invalid!");
            return;
        }

        _standards = ImposterSystem.getInstance().StandardsOf(_crowd);
        _standard = _standards == null ? 0 : ImposterSystem.getInstance().Take(_standards);
        m_root = new SceneObject($"{miliType}_{side}", (Scenes.Find("soldiers") ?? new SceneObject("soldiers")).Transform);
        Form(size);
    }

    public CCMiliType MiliType { get; }

    /// <summary>Whoever leads the troop sets it; the crowd and its effects follow.</summary>
    public ImposterGroupStateID m_state
    {
        get => _state;
        set
        {
            if (value != _state)
            {
                _doing.Leave(this);
                _state = value;
                _doing = ImposterFSMState.Of(value);
                StateTime = 0;
                _doing.Enter(this);
            }
        }
    }

    internal float StateTime { get; private set; }

    internal bool HasWon { get; private set; }

    internal bool FightsFromAfar { get; set; }

    /// <summary>The soldiers fight hand to hand.</summary>
    internal bool IsNearEnemy => m_enemy is { m_aliveCount: > 0 } enemy && Vector3.Distance(enemy.m_location, m_location) < 17;

    /// <summary>From now on the soldiers cheer whenever they are idle.</summary>
    public void Cheer()
    {
        HasWon = true;
        if (_state == ImposterGroupStateID.ISG_State_Idle)
        {
            PlayAll("cheer", false);
        }
    }

    public void Update(float dTime)
    {
        if (m_root.OrNull() is not { } root)
        {
            return;
        }

        StateTime += dTime;
        Fall();
        _doing.Update(this, dTime);
        MoveRoot(root.Transform);
        foreach (var unit in m_units)
        {
            unit.Left -= dTime;
            if (!unit.m_isDead)
            {
                unit.IsOnLadder = false;
                _doing.Move(this, unit, dTime);
            }
            else if (unit.IsOnLadder && unit.m_transform.Position is var place)
            {
                unit.m_transform.Position = place with { Y = MathF.Max(0, place.Y - DropSpeed * dTime) };
            }
        }
    }

    /// <summary>Some of the soldiers fall.</summary>
    public void SetDamage(float ratio)
    {
        if (_state != ImposterGroupStateID.ISG_State_Die)
        {
            _fallen = Math.Clamp(_fallen + ratio, 0, 1);
        }
    }

    /// <summary>A fresh troop of the same power at another place.</summary>
    public void Reborn(Vector3 pos)
    {
        if (m_root != null)
        {
            (m_state, m_location) = (ImposterGroupStateID.ISG_State_Idle, pos);
            Form(ImposterFormation.FormationCount(MiliType, pos, _power));
        }
    }

    /// <summary>The living soldiers form up below the wall.</summary>
    public void ClimbDowm(Vector3 pos)
    {
        if (MiliType is CCMiliType.CC_DllMT_QiangBing or CCMiliType.CC_DllMT_GongBing or CCMiliType.CC_DllMT_QiBing)
        {
            m_location = pos;
            m_rot = Geo.FromEuler(new Vector3(0, 90, 0));
            Arrange();
        }
    }

    /// <summary>Turns every soldier the way the crowd looks; they walk with it.</summary>
    public void ResetVel() => Array.ForEach(m_units, unit => unit.m_transform.Rotation = m_rot);

    public void CalBounds()
    {
        if (Array.Exists(m_units, unit => !unit.m_isDead))
        {
            m_bounds = Bounds.Around([.. Living().SelectMany(unit =>
                new[] { unit.m_transform.Position, unit.m_transform.Position + Vector3.UnitY * SoldierHeight })]);
        }
    }

    public void Fini()
    {
        foreach (var unit in m_units)
        {
            ImposterSystem.getInstance().Return(_crowd, unit.Index);
        }

        ImposterSystem.getInstance().Return(_standards, _standard);
        ImposterSystem.getInstance().Leave(this);
        (m_units, m_aliveCount) = ([], 0);
        Scenes.Destroy(m_root);
    }

    internal void Show(float delta)
    {
        if (_crowd.OrNull() is not { } crowd)
        {
            return;
        }

        foreach (var unit in m_units)
        {
            ref var drawn = ref crowd.Units[unit.Index];
            var ahead = unit.m_transform.Forward;
            drawn.Position = unit.m_transform.Position;
            drawn.Yaw = MathF.Atan2(ahead.X, ahead.Z);
            drawn.Time += delta * unit.Pace;
            (drawn.Scale, drawn.Colour, drawn.AlwaysModel) =
                (ImposterFormation.SoldierScale, Color32.White, m_forceLOD0 && !unit.m_isDead);
            drawn.Hidden = m_hidingAll || m_root == null || (unit.m_isDead && (!unit.HasFallen || unit.Left < -SecondsLying));
        }

        if (_standards.OrNull() is { Model: { } cloth } standards)
        {
            Bear(ref standards.Units[_standard], cloth, delta);
        }
    }

    // The first living soldier carries the standard, and it falls with the last one.
    private void Bear(ref CrowdUnit standard, BakedModel cloth, float delta)
    {
        if (Array.Find(m_units, static unit => !unit.m_isDead) is { } bearer)
        {
            standard.Position = bearer.m_transform.Position;
            (standard.Clip, standard.Scale, standard.Colour, standard.AlwaysModel) =
                (cloth.Clip("idle"), StandardScale, Color32.White, true);
            (standard.Time, standard.Hidden) = (standard.Time + delta, m_hidingAll);
            return;
        }

        if (standard.Clip != cloth.Clip("die"))
        {
            (standard.Clip, standard.Time) = (cloth.Clip("die"), 0);
        }

        standard.Time += delta;
        standard.Hidden |= m_hidingAll || standard.Time > SecondsLying;
    }

    internal void PlayAll(string clip, bool once)
    {
        foreach (var unit in Living())
        {
            Play(unit, clip, once);
        }
    }

    internal void Play(ImposterUnit unit, string clip, bool once)
    {
        unit.m_oneShot = once;
        unit.Left = m_animInfo?.GetValueOrDefault(clip, 1) ?? 1;
        if (unit.Clip == clip && !once || _crowd.OrNull()?.Model is not { } model)
        {
            return;
        }

        unit.Clip = clip;
        ref var drawn = ref _crowd!.Units[unit.Index];
        drawn.Clip = Math.Max(0, model.Clip(clip));
        // Out of step, as people are; only the fall starts at its beginning.
        (drawn.Time, unit.Pace) = (once ? 0 : Chance.Range(0f, 2f), Chance.Range(0.9f, 1.1f));
    }

    /// <summary>They go one after the other, and the crowd is where the middle one of them is.</summary>
    internal void FollowMen()
    {
        if (Living() is { Length: > 0 } living)
        {
            m_location = living[living.Length / 2].m_transform.Position;
            CalBounds();
        }
    }

    /// <summary>Walks a soldier to its place in the formation.</summary>
    internal void Follow(ImposterUnit unit, float dTime)
    {
        var place = PlaceOf(unit);
        unit.m_transform.Position = Vector3.Lerp(unit.m_transform.Position, place, MathF.Min(1, dTime * CatchUp));
        unit.m_transform.Rotation = Quaternion.Slerp(unit.m_transform.Rotation, m_rot, MathF.Min(1, dTime * CatchUp));
    }

    /// <summary>Places the living in the formation that they take at a spot, without moving them there.</summary>
    internal void GiveSlots(Vector3 spot)
    {
        var living = Living();
        for (var i = 0; i < living.Length; i++)
        {
            (living[i].Slot, living[i].Turn) =
                (ImposterFormation.Slot(MiliType, i, living.Length, spot), (float)i / living.Length);
        }
    }

    internal Vector3 PlaceOf(ImposterUnit unit, Vector3? middle = null) =>
        ImposterFormation.Stand(unit.Slot, middle ?? m_location, m_rot);

    private ImposterUnit[] Living() => Array.FindAll(m_units, unit => !unit.m_isDead);

    /// <summary>
    /// Effects hang on the root and go with it; the soldiers walk by themselves,
    /// and the fallen stay where they fell.
    /// </summary>
    private void MoveRoot(Transform root)
    {
        var step = m_location - root.Position;
        root.Position = m_location;
        foreach (var unit in m_units)
        {
            unit.m_transform.LocalPosition -= step;
        }
    }

    private void Form(int size)
    {
        foreach (var unit in m_units)
        {
            ImposterSystem.getInstance().Return(_crowd, unit.Index);
            Scenes.Destroy(unit.m_transform.Owner);
        }

        _fallen = 0;
        m_aliveCount = size;
        m_units = [.. Enumerable.Range(0, size).Select(_ => new ImposterUnit
        {
            m_transform = new SceneObject("soldier", m_root!.Transform).Transform,
            Index = ImposterSystem.getInstance().Take(_crowd!),
        })];
        Arrange();
        _doing.Enter(this);
    }

    private void Arrange()
    {
        GiveSlots(m_location);
        foreach (var unit in Living())
        {
            unit.m_transform.Position = PlaceOf(unit);
            unit.m_transform.Rotation = m_rot;
        }

        CalBounds();
    }

    /// <summary>Counts the living again, because whatever leads the troop may have marked them all dead or alive.</summary>
    private void Fall()
    {
        m_aliveCount = 0;
        foreach (var unit in m_units)
        {
            m_aliveCount += unit.m_isDead ? 0 : 1;
            if (unit is { HasFallen: true, m_isDead: false })
            {
                unit.HasFallen = false;
                Play(unit, "idle2", false);
            }
        }

        var standing = _state == ImposterGroupStateID.ISG_State_Die ? 0 : (int)MathF.Ceiling(m_units.Length * (1 - _fallen));
        for (; m_aliveCount > standing; m_aliveCount--)
        {
            var unit = Living()[Chance.Range(0, m_aliveCount)];
            Play(unit, "die", true);
            unit.m_isDead = unit.HasFallen = true;
        }
    }
}
