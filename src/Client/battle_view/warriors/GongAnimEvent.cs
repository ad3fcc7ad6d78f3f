using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Flies the arrows of an archer or a tower. A pool draws them.</summary>
public class GongAnimEvent : Component
{
    /// <summary>A soldier's bow; seconds of flight; how much sooner a flat shot arrives; and where a spent arrow rests.</summary>
    private const float BowHeight = 1.8f, ShortestFlight = .3f, LongestFlight = .599f, FlatShotGain = .2f, Buried = -6;

    public float m_targetRandomRatio = 2;
    public int m_nArrowCount = 1;
    public BattlefieldArrowPool.eArrowColor m_eClr;
    public float ArrowHeigth = 1;
    public EMiliType m_eMili = EMiliType.MT_Count;

    /// <summary>The unit's clip looses the volleys, and not the clock.</summary>
    public bool m_bShotByAnimation;

    private Arrow[] m_kArrows = [];
    private MissilePool? _pool;
    private Vector3 m_kArrowTarget;
    private bool m_bStartAttack;
    private float m_fDeltaTime;

    private bool ShootsFlat => m_eMili == EMiliType.MT_GongGong;

    public void SetTarget(Vector3 target) => (m_kArrowTarget, m_bStartAttack) = (target, true);

    /// <summary>Arrows in the air fly on.</summary>
    public void Pause() => m_bStartAttack = false;

    /// <summary>Looses one volley.</summary>
    public void Callback(int nData)
    {
        if (_pool == null)
        {
            return;
        }

        var bow = Transform.Position + (Vector3.UnitY * (m_bShotByAnimation ? BowHeight : ArrowHeigth));
        foreach (var arrow in m_kArrows)
        {
            var seconds = Chance.Range(ShortestFlight, LongestFlight) + (ShootsFlat ? -FlatShotGain : _pool.m_DurationDiff);
            arrow.m_ArrowPosition = bow - Scatter();
            arrow.m_CurVelH = (m_kArrowTarget - arrow.m_ArrowPosition + Scatter()) / seconds;
            arrow.m_CurVelV = Vector3.UnitY * seconds * _pool.m_fG / 2;
            arrow.Flies = true;
        }
    }

    protected override void OnFirstFrame()
    {
        var (formation, field) = (Game.Instance()?.GetBattleBuzhen(), Battlefield.Current);
        var plain = formation != null ? formation.GetArrowPoolScript() : field?.GetArrowPoolScript();
        var burning = formation != null ? formation.GetAniArrowPoolScript() : field?.GetAniArrowPoolScript();
        var burns = m_eMili == EMiliType.MT_FangGong;
        _pool = burns ? burning : plain;
        m_nArrowCount = Math.Max(1, m_nArrowCount);
        m_kArrows = [.. Enumerable.Range(0, m_nArrowCount)
            .Select(_ => new Arrow((burns ? burning?.ApplyArrow() : plain?.ApplyArrow(m_eClr)) ?? -1))];
    }

    protected override void OnEveryFrame()
    {
        if (_pool == null)
        {
            return;
        }

        foreach (var arrow in m_kArrows)
        {
            if (arrow.Flies)
            {
                Fly(arrow, _pool);
            }
        }

        m_fDeltaTime += m_bStartAttack && !m_bShotByAnimation ? FrameTime.Delta : 0;
        if (m_fDeltaTime > _pool.m_Speed)
        {
            m_fDeltaTime = 0;
            Callback(0);
        }
    }

    /// <summary>The arrows of a fallen archer would hang in the air.</summary>
    protected override void OnSwitchedOff() => Array.ForEach(m_kArrows, Bury);

    protected override void OnDestroyed() => Array.ForEach(m_kArrows, arrow => _pool.OrNull()?.ReleaseArrow(arrow.m_nArrowID));

    private Vector3 Scatter() =>
        m_kArrows.Length > 1 ? Chance.InSphere * new Vector3(m_targetRandomRatio, 1, m_targetRandomRatio) : default;

    private void Fly(Arrow arrow, MissilePool pool)
    {
        // Half of the fall before the step and half after it, so that it lands on its mark at any frame rate.
        var fall = Vector3.UnitY * pool.m_fG * FrameTime.Delta / 2;
        arrow.m_CurVelV -= fall;
        var velocity = arrow.m_CurVelH + (ShootsFlat ? default : arrow.m_CurVelV);
        arrow.m_CurVelV -= fall;
        arrow.m_ArrowPosition += velocity * FrameTime.Delta;
        pool.UpdateArrowAvatar(arrow.m_nArrowID, arrow.m_ArrowPosition, velocity);
        if (arrow.m_ArrowPosition.Y < (ShootsFlat ? -1 : Buried))
        {
            Bury(arrow);
        }
    }

    private void Bury(Arrow arrow)
    {
        arrow.Flies = false;
        _pool.OrNull()?.UpdateArrowAvatar(arrow.m_nArrowID, Vector3.UnitY * Buried, default);
    }

    /// <param name="id">Its slot in the pool; -1 when none was free.</param>
    private sealed class Arrow(int id)
    {
        public readonly int m_nArrowID = id;
        public Vector3 m_CurVelH;
        public Vector3 m_CurVelV;
        public Vector3 m_ArrowPosition;
        public bool Flies;
    }
}
