/*
 * Shows volleys by moving arrows borrowed from the battlefield's pool. SetSrcDst stores the target
 * area, picks a curve and calls Start, whose Init borrows and aims an arrow for each soldier able
 * to shoot. Update then moves them through _Play in rounds of twice m_duration; between rounds the
 * living archers' arrows are aimed anew and the others go back to the pool. Finish only puts the
 * arrows at rest, while Fini returns them.
 */
using System.Numerics;
using Engine;

namespace Client;

/// <summary>The volleys of a crowd of archers. Each living soldier borrows one arrow of the field's pool.</summary>
public class ArcherEffect(ValueCurve curve, float duration, float random, ImposterUnitGroup group) : EffectBase
{
    private const float WidestArea = 10;
    private const float SameLevel = 2;
    private const float BowHeight = 1.8f;

    private static readonly Vector3 _away = new(0, -20, 0);

    public Transform? m_start;
    public Vector3 m_target;
    public BattlefieldArrowPool.eArrowColor m_eClr;
    public float m_duration = duration;

    /// <summary>An arrow's speed upwards over its flight.</summary>
    public ValueCurve m_curve = curve;
    public Bounds m_bounds;
    public BattlefieldArrowPool? m_kArrowPool;
    public List<ArrowDef> m_Arrows = [];
    public Vector3[] m_randoms = [];
    public float m_randomNumber = random;
    public ImposterUnitGroup m_unitGroup = group;
    public float m_accumTime;

    /// <summary>
    /// Here dst only decides the curve by its height; the arrows aim at bound. A call during a
    /// volley changes the upward speed at once, but an arrow's aim only when the next round begins.
    /// </summary>
    public override void SetSrcDst(Transform? src, Vector3 dst, Bounds bound)
    {
        (m_start, m_target) = (src, dst);
        // Half the width and depth are capped at 10: extents of (25, 3, 6) become (10, 3, 6),
        // doubled to give the full size.
        var extents = bound.Extents;
        m_bounds = new Bounds(bound.Centre,
            2 * new Vector3(MathF.Min(extents.X, WidestArea), extents.Y, MathF.Min(extents.Z, WidestArea)));
        if (src != null && CupCountryInstance.Instance().BattleField.OrNull() is { } field)
        {
            // From 9 down to a target at 0 the difference is 9, above SameLevel, so the curve from
            // wall to ground is taken. From 0 up to 9 it is -9 and the opposite curve is taken.
            var height = (src.ChildCount > 0 ? src.Child(0) : src).Position.Y - dst.Y;
            m_curve = height is > -SameLevel and < SameLevel ? field.m_groundCurve
                : height > SameLevel ? field.m_wallToGroundCurve
                : field.m_groundToWallCurve;
        }

        Start();
    }

    public override void Start()
    {
        base.Start();
        Init();
    }

    public override bool Init()
    {
        // Start comes here on each SetSrcDst; without this check every call would borrow another
        // set of arrows.
        if (m_inited)
        {
            return true;
        }

        m_kArrowPool = m_kArrowPool.OrNull() ?? CupCountryInstance.Instance().BattleField.OrNull()?.GetArrowPool();
        if (m_kArrowPool == null)
        {
            DebugEx.LogError("Can't Find Arrow Pool in the Scene Hierarchy");
            return false;
        }

        if (m_start == null)
        {
            return false;
        }

        m_Arrows = new List<ArrowDef>(m_unitGroup.m_aliveCount);
        foreach (var (slot, unit) in m_unitGroup.m_units.Index())
        {
            if (!unit.m_isDead && !unit.m_oneShot)
            {
                var arrow = new ArrowDef { arrowID = m_kArrowPool.ApplyArrow(m_eClr), unitIndex = slot };
                Aim(arrow, unit.m_transform.Position);
                m_Arrows.Add(arrow);
            }
        }

        // Paired with m_Arrows by position. An arrow given back is therefore marked -1 and stays
        // in the list, as removing it would shift the pairs.
        m_randoms = [.. m_Arrows.Select(static _ => Chance.InSphere)];
        return m_inited = true;
    }

    public override bool Update(float dTime)
    {
        if (!base.Update(dTime))
        {
            return false;
        }

        _Play(dTime);
        return true;
    }

    public override void Finish()
    {
        if (m_inited)
        {
            // The arrows stay borrowed, so a later Start can use them without asking the pool
            // again.
            m_Arrows.ForEach(Rest);
            base.Finish();
        }
    }

    public override void Fini()
    {
        base.Fini();
        // Lets the next Init borrow a fresh set.
        m_inited = false;
        foreach (var arrow in m_Arrows)
        {
            Rest(arrow);
            m_kArrowPool.OrNull()?.ReleaseArrow(arrow.arrowID);
        }
    }

    private void _Play(float dTime)
    {
        m_accumTime += dTime;
        // An arrow waits at most half of m_duration and flies at most the whole of it, so all have
        // landed by then. With m_duration 2 the last is down by 3 s and the round ends at 4 s.
        if (m_accumTime >= 2 * m_duration)
        {
            m_accumTime = 0;
            _ResetAndReleaseUnUsedArrows();
        }

        foreach (var (place, arrow) in m_Arrows.Index())
        {
            if (arrow.arrowID == -1)
            {
                continue;
            }

            arrow.accumTime += dTime;
            var speed = Vector3.Zero;
            if (arrow.accumTime > arrow.delayTime + arrow.duration)
            {
                arrow.position = _away;
            }
            else if (arrow.accumTime > arrow.delayTime)
            {
                // The curve is read at the share of the flight done, from 0 to 1, so quick and
                // slow arrows follow the same profile.
                arrow.curVelV = new Vector3(0, m_curve.Evaluate((arrow.accumTime - arrow.delayTime) / arrow.duration), 0);
                speed = arrow.curVelH + arrow.curVelV;
                // The arrow's own random offset is added in each frame of flight, so arrows with
                // the same aim drift apart.
                arrow.position += (speed * dTime) + (m_randoms[place] * m_randomNumber);
            }

            Show(arrow, speed);
        }
    }

    private void _ResetAndReleaseUnUsedArrows()
    {
        foreach (var arrow in m_Arrows.Where(static arrow => arrow.arrowID != -1))
        {
            if (m_unitGroup.m_units.ElementAtOrDefault(arrow.unitIndex) is { m_isDead: false, m_oneShot: false } archer)
            {
                Aim(arrow, archer.m_transform.Position);
                continue;
            }

            arrow.position = _away;
            // Moved out of sight before it is released, because afterwards the pool may lend the
            // same arrow to someone else.
            Show(arrow, Vector3.Zero);
            m_kArrowPool.OrNull()?.ReleaseArrow(arrow.arrowID);
            arrow.arrowID = -1;
        }
    }

    private void Aim(ArrowDef arrow, Vector3 from)
    {
        arrow.position = from + new Vector3(0, BowHeight, 0);
        arrow.duration = Chance.Range(m_duration / 1.5f, m_duration);
        (arrow.accumTime, arrow.delayTime) = (0, Chance.Range(0, m_duration * 0.5f));
        var aside = Chance.InSphere * m_bounds.Extents;
        // Only the level distance counts, as height comes from the curve. Dividing by the flight
        // time makes the arrow cover it exactly: 30 units in 1.5 s give a speed of 20.
        var way = (m_bounds.Centre + (aside with { Y = 0 }) - arrow.position) with { Y = 0 };
        (arrow.curVelH, arrow.curVelV) = (way / arrow.duration, Vector3.Zero);
    }

    private void Rest(ArrowDef arrow)
    {
        (arrow.position, arrow.accumTime) = (Vector3.Zero, 0);
        Show(arrow, Vector3.Zero);
    }

    private void Show(ArrowDef arrow, Vector3 speed) =>
        m_kArrowPool.OrNull()?.UpdateArrowAvatar(arrow.arrowID, arrow.position, speed);

    public class ArrowDef
    {
        /// <summary>
        /// -1 means the arrow holds nothing from the pool, and _Play passes over it.
        /// </summary>
        public int arrowID = -1;
        public Vector3 position;
        public Vector3 curVelH;
        public Vector3 curVelV;
        public float duration;
        public float accumTime;
        public float delayTime;
        public int unitIndex;
    }
}
