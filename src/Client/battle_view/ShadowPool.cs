using Engine;

namespace Client;

/// <summary>The shadows under the soldiers.</summary>
public class ShadowPool : Component
{
    public int m_eMtlType;
}
