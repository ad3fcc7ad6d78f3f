using System.Numerics;
using Engine;

namespace Client;

/// <summary>Moves a widget from one place to another.</summary>
public class UIMove : Component
{
    public void SetOriginal(Vector3 position) => Unfinished.Request();
    public void SetTarget(Vector3 position) => Unfinished.Request();
    public void SetSpeed(float speed) => Unfinished.Request();
}
