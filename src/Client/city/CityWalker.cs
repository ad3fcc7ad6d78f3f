using System.Numerics;
using Engine;

namespace Client;

/// <summary>A figure that walks the city: its way, its two motions and its shadow.</summary>
public abstract class CityWalker : Component
{
    public WalkAgent m_kNavAgent = null!;
    public ImposterShadow? m_kShadow;
    public bool m_bUseImposterShadow = true;
    public bool m_bMoving;
    public int m_iTargetNpcId;

    protected const string Standing = "idle0";
    protected const string Running = "run";

    private ClipPlayer? _motions;

    /// <summary>The nearest place where somebody can stand.</summary>
    internal static Vector3 Grounded(Vector3 place)
    {
        if (WalkAgents.Map is not { } map)
        {
            return place;
        }

        Vector2 spot = map.Nearest(new Vector2(place.X, place.Z));
        return new Vector3(spot.X, map.Height(spot), spot.Y);
    }

    protected void MakeAgent(float speed)
    {
        m_kNavAgent = Owner.Add<WalkAgent>();
        m_kNavAgent.TurnSpeed = 360;
        m_kNavAgent.Radius = 0.3f;
        m_kNavAgent.AutoRepath = true;
        m_kNavAgent.StepsAside = true;
        m_kNavAgent.Acceleration = 20;
        m_kNavAgent.Speed = speed;
        m_kNavAgent.BaseOffset = 0.0041f;
    }

    protected void MakeShadow(float angle, float xScale, float zScale)
    {
        if (City.s_bUseHighQualityShadows)
        {
            PlanarShadows.EnableShadowOnSceneObject(Owner, true);
        }
        else if (m_bUseImposterShadow)
        {
            m_kShadow = new SceneObject("ImposterShadow", Transform).Add<ImposterShadow>();
            m_kShadow.SetPrefabName(Owner.Name.Replace("(Clone)", "", StringComparison.Ordinal));
            m_kShadow.SetShadowAngle(angle);
            m_kShadow.GenerateShadowMesh(MotorTools.CalcWorldBound(Owner), xScale, zScale);
            m_kShadow.InsertAnimation(Standing);
            m_kShadow.InsertAnimation(Running);
            m_kShadow.PlayAnimation(Standing, GetMotions()?[Standing]?.Length ?? 0);
        }
        else
        {
            Owner.Add<FakeShadow>().m_eShadowType = 0;
        }
    }

    /// <summary>False when it is there already, or on its way there.</summary>
    protected bool WalkTo(Vector3 place, int npc)
    {
        place = Grounded(place);
        if (Vector3.Distance(place, m_kNavAgent.Destination) <= CityHelper.m_fValidDestinaionDistance)
        {
            return false;
        }

        m_kNavAgent.Stopped = false;
        m_kNavAgent.Destination = place;
        m_iTargetNpcId = npc;
        m_bMoving = true;
        Show(Running);
        return true;
    }

    /// <summary>A walk to where no way leads is over at once.</summary>
    protected bool HasArrived() => m_kNavAgent.IsCutOff
        || CityHelper.GetHorizontalDistance(Transform.Position, m_kNavAgent.Destination) < CityHelper.m_fValidDestinaionDistance;

    protected void FaceTarget()
    {
        if (m_iTargetNpcId != 0)
        {
            CityHelper.AdjustPlayerOrientationToNpc(Transform, m_iTargetNpcId);
            m_iTargetNpcId = 0;
        }
    }

    protected void Stand()
    {
        m_bMoving = false;
        Show(Standing);
        m_kNavAgent.Stopped = true;
    }

    private ClipPlayer? GetMotions() => _motions = _motions.OrNull() ?? Owner.GetBelow<ClipPlayer>();

    private void Show(string motion)
    {
        GetMotions()?.CrossFade(motion);
        m_kShadow.OrNull()?.PlayAnimation(motion, GetMotions()?[motion]?.Length ?? 0);
    }
}
