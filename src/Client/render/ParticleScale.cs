using Engine;

namespace Client;

/// <summary>Scales the particles of an effect.</summary>
public class ParticleScale : Component
{
    public float Scale = 1;
    public bool ScalingWithParentLocalScale;
}
