using System.Collections;
using System.Numerics;
using Engine;

namespace Client;

/// <summary>Hides an object for a while each time it is shown itself.</summary>
public class UISwitchActiveByTime : Component
{
    [Layout] public SceneObject actGo;
    [Layout] public float time = 1;
    [Layout] public bool disableSelf = true;

    private Routine? _waiting;

    protected override void OnSwitchedOn()
    {
        actGo.OrNull()?.SetActive(false);
        _waiting = RunRoutine(Wait());
    }

    protected override void OnSwitchedOff()
    {
        if (_waiting is { } waiting)
        {
            StopRoutine(waiting);
        }
    }

    private IEnumerator Wait()
    {
        yield return new WaitSeconds(time);
        if (disableSelf)
        {
            Owner.SetActive(false);
        }

        actGo.OrNull()?.SetActive(true);
    }
}

/// <summary>Switches other objects whenever it is switched itself.</summary>
public class SetActiveOnStateChange : Component
{
    [Layout(Optional = true)] public List<SceneObject> m_kOnEnableThing = [];
    [Layout(Optional = true)] public List<SceneObject> m_kOnDisableThing = [];
    [Layout] public bool m_OnEnableState;
    [Layout] public bool m_OnDisableState;

    protected override void OnSwitchedOn() => m_kOnEnableThing?.ForEach(thing => thing.OrNull()?.SetActive(m_OnEnableState));

    protected override void OnSwitchedOff() => m_kOnDisableThing?.ForEach(thing => thing.OrNull()?.SetActive(m_OnDisableState));
}

/// <summary>Its followers are shown while it is.</summary>
public class StateFollower : Component
{
    [Layout(Optional = true)] public SceneObject[] m_kFollowers = [];

    protected override void OnSwitchedOn() => Switch(true);

    protected override void OnSwitchedOff() => Switch(false);

    private void Switch(bool on)
    {
        foreach (var follower in m_kFollowers)
        {
            follower.OrNull()?.SetActive(on);
        }
    }
}

/// <summary>Goes when all windows are cleared.</summary>
public class UIDestroyOnClear : Component
{
    public void OnClear() => Scenes.Destroy(Owner);

    protected override void OnCreated() => MessageDispatcher.Instance().m_kOnClearUI += OnClear;

    protected override void OnDestroyed() => MessageDispatcher.Instance().m_kOnClearUI -= OnClear;
}

/// <summary>Shows a child only near a point of the world. With both checks on, the second one decides.</summary>
public class ItemHide : Component
{
    [Layout] public Vector3 tagert;
    [Layout] public bool m_bCheckX;
    [Layout] public bool m_bCheckY;
    [Layout] public float m_fRangX;
    [Layout] public float m_fRangY;
    [Layout(Optional = true)] public SceneObject? m_kChild;

    public void SetChild(SceneObject kGo) => m_kChild = kGo;

    protected override void OnEveryFrame()
    {
        if (m_kChild.OrNull() is not { } child)
        {
            return;
        }

        var at = Transform.Position;
        if (m_bCheckX || m_bCheckY)
        {
            child.SetActive(m_bCheckY ? MathF.Abs(at.Y - tagert.Y) < m_fRangY : MathF.Abs(at.X - tagert.X) < m_fRangX);
        }
    }
}

/// <summary>Moves its object along a line, by the same step in each frame. Hidden, it goes back to the start.</summary>
public class UIMove : Component
{
    [Layout] public Vector3 m_kOriginal;
    [Layout] public Vector3 m_kTarget;
    [Layout] public float m_fSpeed;

    public void SetOriginal(Vector3 point) => m_kOriginal = point;

    public void SetTarget(Vector3 point) => m_kTarget = point;

    public void SetSpeed(float speed) => m_fSpeed = speed;

    protected override void OnEveryFrame()
    {
        var way = m_kTarget - m_kOriginal;
        if (Transform.LocalPosition == m_kTarget || way == default)
        {
            return;
        }

        var next = Transform.LocalPosition + Vector3.Normalize(way) * m_fSpeed;
        Transform.LocalPosition = (next - m_kOriginal).Length() > way.Length() ? m_kTarget : next;
    }

    protected override void OnSwitchedOff() => Transform.LocalPosition = m_kOriginal;
}
