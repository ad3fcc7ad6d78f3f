using System.Numerics;
using Engine;
using Shared;
using TVG;
using static Shared.player_state;

namespace Client;

/// <summary>
/// The figure of one player on the map. What the server tells changes rarely;
/// all that lies between follows from the clock.
/// </summary>
public partial class GuildBattleWarrior
{
    private const string Rider = ResourcePaths.ModelPath.GUILD_QIBING;
    private const float BodyShare = .6f;

    /// <summary>Larger than life, so that he is seen among the buildings.</summary>
    private const float Size = 2.2f;

    /// <summary>What others can ride into.</summary>
    private static readonly Vector3 _room = new(1.2f, 2, 2);

    private static readonly Vector3 _beforeHim = new(0, 0.5f, 0.9f);

    private const int Dead = 4;

    /// <summary>The highest levels of power that wear each of the first three coats.</summary>
    private static readonly int[] _coats = [27, 36, 45];

    public readonly SceneObject m_SceneObject;

    /// <summary>The state that is being shown; 4 once he has fallen.</summary>
    public int m_iState;

    private readonly ClipPlayer? m_Animation;
    private readonly FakeShadow? m_tFakeShadow;
    private readonly Transform m_transform;
    private readonly SceneObject? m_kFx;
    private readonly GuildBattleLevel _level;
    private readonly SceneObject? _duel;
    private readonly BakedDrawable? _figure;

    /// <summary>His size, for his shadow.</summary>
    private readonly Vector3 m_bounds;

    private readonly WarColumns.Column _column = new();
    private int m_iID;
    private EGuildType m_eGroup = EGuildType.EGT_COUNT;
    private int m_iLevel;
    private string m_realName = "";

    private GuildBattleWarrior(SceneObject body, GuildBattleLevel level)
    {
        _level = level;
        m_bounds = SizeOf(body) * BodyShare;

        // The shadow sizes the body by its owner's state.
        m_SceneObject = new SceneObject(body.Name);
        m_transform = m_SceneObject.Transform;
        m_transform.LocalScale = new Vector3(Size);
        body.Transform.SetParent(m_transform, false);
        m_Animation = body.GetBelow<ClipPlayer>();
        _figure = body.GetBelow<BakedDrawable>();
        m_SceneObject.Add<BoxCollider>().Size = _room;
        m_SceneObject.Add<Body>();
        m_kFx = Copy(level.m_kSoldierDustFx);
        _duel = Copy(level.Duel);
        _duel.OrNull()?.Transform.LocalPosition = _beforeHim;
        m_tFakeShadow = body.Get<FakeShadow>();
        if (m_tFakeShadow.OrNull() is { } shadow)
        {
            shadow.SetMiliType(EMiliType.MT_QiBing);
            shadow.m_eShadowType = ShadowPool.SHADOWTYPE.ST_ATTACH_FEET;
            shadow.m_kBuffFx = shadow.m_kBuffFx.OrNull() ?? Copy(level.m_kSoldierBuffFx);
        }

        body.GetBelow<FadeBlackCtrl>().OrNull()?.Enabled = false;
        m_SceneObject.SetActive(false);
    }

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    internal static GuildBattleWarrior? Make(GuildBattleLevel level)
    {
        if (ResourceMgr.SyncLoadResource(Rider, true, false) is { } body)
        {
            return new GuildBattleWarrior(body, level);
        }

        DebugEx.LogError($"Load prefab failed:{Rider}");
        return null;
    }

    /// <summary>Becomes the figure of this player.</summary>
    internal void Take(T_BattleWarriorData data)
    {
        (m_iID, m_realName, m_iFromCity, m_iState) =
            ((int)data.m_iID, War.FormatNameByBuff(data.m_iBuffId, data.m_strName), 0, NoState);
        Dress(data.m_eGroup, _coats.Count(highest => data.m_iLevel > highest) + 1);
        SetData(data);
    }

    internal void SetData(T_BattleWarriorData data) => m_tFakeShadow.OrNull()?.SetData(data);

    /// <summary>Waits unseen for the next player.</summary>
    internal void Leave()
    {
        Show(false);
        (m_iID, m_iState, m_iFromCity) = (0, 0, 0);
    }

    internal void Update()
    {
        if (War.GetWarriorData(m_iID) is not { } data)
        {
            return;
        }

        // A name also changes with what its owner has earned or lost.
        if (War.FormatNameByBuff(data.m_iBuffId, data.m_strName) is var name && name != m_realName)
        {
            m_realName = name;
            GuildBattleLevel.m_kLevelGo.OrNull()?.cpPlayerName.OrNull()?.AddName(data.m_iID, (int)data.m_eGroup, name);
        }

        if (War.GetIDWin() != 0 && War.GetIDWin() == data.m_iGuildID)
        {
            Show(true);
            Play("idle2", false);
        }
        else if (data.m_bDead)
        {
            Fall();
        }
        else
        {
            Act(data);
        }

        UpdateFakeShadow(false);

        // One of the two is enough.
        _duel.OrNull()?.SetActive(m_iState == (int)STATE_FIGHTING && m_eGroup == EGuildType.EGT_RED);
    }

    /// <summary>His men come along.</summary>
    internal void Lead(WarColumns columns)
    {
        if (m_SceneObject.Active && _figure.OrNull() is { } figure && m_eGroup != EGuildType.EGT_COUNT)
        {
            _column.Follow(m_transform.Position, m_transform.Forward);
            columns.Add(m_eGroup, _column, figure.Transform.WorldScale.Y / Size, figure.Clip, figure.Time);
        }
    }

    private static Vector3 SizeOf(SceneObject body)
    {
        var parts = body.GetAllBelow<Drawable>(true).Select(static part => part.WorldBounds).ToList();
        return parts.Count == 0 ? Vector3.One
            : parts.Select(static part => part.Max).Aggregate(Vector3.Max)
                - parts.Select(static part => part.Min).Aggregate(Vector3.Min);
    }

    /// <summary>A round blob, or beside him the shape of a rider while the pool draws those.</summary>
    private void UpdateFakeShadow(bool useRotation)
    {
        const float OverTheGround = .3f;
        if (m_tFakeShadow.OrNull() is not { } shadow)
        {
            return;
        }

        if (Game.Instance()?.GetShadowPool() is not { m_eMtlType: ShadowPool.ShadowMaterial.SM_ATLAS })
        {
            shadow.SetRadius(MathF.Max(m_bounds.X, m_bounds.Z));
            return;
        }

        var (wide, deep) = (2 * m_bounds.X, m_bounds.Z);
        var turn = useRotation ? m_transform.Rotation : Quaternion.Identity;
        Vector3 Corner(float x, float z) =>
            m_transform.Position + Vector3.Transform(new Vector3(x, OverTheGround, z) * m_transform.LocalScale, turn);
        shadow.SetPositions(Corner(-wide, -deep), Corner(0, -deep), Corner(0, deep), Corner(-wide, deep));
    }

    private SceneObject? Copy(SceneObject? effect)
    {
        if (effect.OrNull() is not { } made)
        {
            return null;
        }

        var copy = Scenes.Copy(made, m_transform);
        copy.SetActive(false);
        return copy;
    }

    private void Dress(EGuildType side, int coat)
    {
        if ((side, coat) == (m_eGroup, m_iLevel))
        {
            return;
        }

        (m_eGroup, m_iLevel) = (side, coat);
        foreach (var part in m_SceneObject.GetAllBelow<BakedDrawable>(true))
        {
            part.SharedMaterial = _level.CoatOf(side, coat, part.SharedMaterial) ?? part.SharedMaterial;
        }
    }

    private void Fall()
    {
        if (m_iState != Dead)
        {
            (m_iTime, m_iState) = (0, Dead);
            Play("die", false);
            Show(true);
        }
    }

    private void Act(T_BattleWarriorData data)
    {
        switch ((player_state)data.m_iState)
        {
            case STATE_IDLE:
                March(data);
                break;
            case STATE_FIGHTING when data.m_iFromBuilding == data.m_iToBuilding:
                FightInBuilding(data);
                break;
            case STATE_FIGHTING:
                FightOnRoad(data);
                break;
            case STATE_RESTING:
                Rest(data);
                break;
            case STATE_CONQUERING:
                Conquer(data);
                break;
        }
    }
}
