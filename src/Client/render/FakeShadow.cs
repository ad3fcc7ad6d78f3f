using Engine;

namespace Client;

/// <summary>A round shadow under an object.</summary>
public class FakeShadow : Component
{
    public int m_eShadowType;
}
