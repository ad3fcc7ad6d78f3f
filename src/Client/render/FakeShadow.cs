using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A round shadow under an object.</summary>
public class FakeShadow : Component
{
    public int m_eShadowType;

    public void SetMiliType(EMiliType miliType) => Unfinished.Request();
    public void SetRadius(float radius) => Unfinished.Request();
    public void ShowShadow() => Unfinished.Request();
    public void HideShadow() => Unfinished.Request();
    public void SetActive(bool active) => Unfinished.Request();
    public void SetPositions(Vector3 ld, Vector3 rd, Vector3 ru, Vector3 lu) => Unfinished.Request();
}
