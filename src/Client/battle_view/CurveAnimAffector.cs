using Engine;

namespace Client;

/// <summary>Moves its object along a curve and tells when it has arrived.</summary>
public class CurveAnimAffector : Component
{
    public Action? OnArrived;
}
