using System.Collections;
using Engine;

namespace Client;

/// <summary>Does something a time after its object was switched on. Switching it off ends the wait.</summary>
public abstract class AfterTime : Component
{
    protected abstract float Seconds { get; }

    protected abstract void Act();

    protected override void OnSwitchedOn() => RunRoutine(WaitAndAct());

    private IEnumerator WaitAndAct()
    {
        yield return new WaitSeconds(Seconds);
        Act();
    }
}

public class HideSelfAfterTime : AfterTime
{
    [Layout(Optional = true)] public float timeToHide = 3;

    protected override float Seconds => timeToHide;

    protected override void Act() => Owner.SetActive(false);
}

/// <summary>Shows its first child late.</summary>
public class ShowSelfAfterTime : AfterTime
{
    [Layout(Optional = true)] public float timeToHide = 3;

    protected override float Seconds => timeToHide;

    private SceneObject? Child => Transform.ChildCount > 0 ? Transform.Child(0).Owner : null;

    protected override void OnCreated() => Child.OrNull()?.SetActive(false);

    protected override void Act() => Child.OrNull()?.SetActive(true);
}

public class DestroySelfAfterTime : AfterTime
{
    public delegate void LeftWork();

    [Layout(Optional = true)] public float _timeToHide = 3;

    /// <summary>Just before the end.</summary>
    public event LeftWork? m_kLeftWork;

    protected override float Seconds => _timeToHide;

    protected override void Act()
    {
        m_kLeftWork?.Invoke();
        m_kLeftWork = null;
        Scenes.Destroy(Owner);
    }
}

public class ReplayAnimAfterTime : AfterTime
{
    public enum PLAYTYPE { PT_FORWARD, PT_BACKWARD }

    [Layout(Optional = true)] public float m_fTimeToPlay = 3;
    [Layout(Optional = true)] public PLAYTYPE m_eType;
    [Layout(Optional = true)] public float m_fSpeed = 1;

    protected override float Seconds => m_fTimeToPlay;

    protected override void Act()
    {
        if (m_eType == PLAYTYPE.PT_BACKWARD)
        {
            MotorTools.ReplayAnimatioinBackwards(Owner, m_fSpeed, false);
        }
        else
        {
            MotorTools.ReplayAnimatioinForwards(Owner, m_fSpeed);
        }
    }
}
