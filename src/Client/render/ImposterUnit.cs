using System.Numerics;
using Engine;

namespace Client;

/// <summary>A soldier of a crowd.</summary>
public class ImposterUnit
{
    /// <summary>Setting it from outside hides the soldier; those who fall in battle are seen to fall.</summary>
    public bool m_isDead;

    /// <summary>Plays its animation only once: it falls.</summary>
    public bool m_oneShot;
    public Transform m_transform = null!;

    internal int Index;
    internal Vector3 Slot;

    /// <summary>Its place in the order of the formation, from 0 at the front to nearly 1.</summary>
    internal float Turn;
    internal Vector3 ClimbsFrom;
    internal string Clip = "";
    internal float Left;
    internal bool HasFallen;
    internal bool IsOnLadder;
    internal float Pace = 1;
}
