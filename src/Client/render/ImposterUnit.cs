using System.Numerics;
using Engine;

namespace Client;

/// <summary>A soldier of a crowd.</summary>
public class ImposterUnit
{
    public bool m_isDead;

    /// <summary>Plays its animation once and then stands.</summary>
    public bool m_oneShot;
    public Transform m_transform = null!;

    internal int Index;
    internal Vector3 Slot;
    internal string Clip = "";
    internal float Left;
    internal float Pace = 1;
}
