using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// On what is opened to be read in front of a screen where more goes on: what is told in passing stands below it, and behind it
/// nothing drifts.
/// </summary>
public class UIReading : Component
{
    private static int _open;

    internal static bool IsOpen => _open > 0;

    protected override void OnSwitchedOn() => _open++;

    protected override void OnSwitchedOff() => _open--;
}

/// <summary>On news that pass over the middle of a map: beside an open card they are smaller, and stand at its foot.</summary>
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
