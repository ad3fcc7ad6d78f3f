using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// Put on whatever is opened to be read in front of a busy screen: while it is open, passing notices stand below it, and nothing
/// drifts behind it.
/// </summary>
public class UIReading : Component
{
    private static int _open;

    internal static bool IsOpen => _open > 0;

    protected override void OnSwitchedOn() => _open++;

    protected override void OnSwitchedOff() => _open--;
}

/// <summary>Put on news that passes over the middle of a map: beside an open card it is smaller, and at its foot.</summary>
public class UIPassingNews : Component
{
    [Layout] public Vector3 Aside;
    [Layout] public float Smaller;

    private Vector3 _usual;

    protected override void OnCreated() => _usual = Transform.LocalPosition;

    protected override void OnSwitchedOn() => OnEveryFrame();

    protected override void OnEveryFrame() =>
        (Transform.LocalPosition, Transform.LocalScale) =
            UIReading.IsOpen ? (Aside, new Vector3(Smaller, Smaller, 1)) : (_usual, Vector3.One);
}
