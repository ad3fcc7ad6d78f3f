using System.Numerics;
using Engine;

namespace Client;

/// <summary>On a card that is opened over a map, to be read and tapped: what is told in passing stands below it.</summary>
public class UIMapCard : Component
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
            UIMapCard.IsOpen ? (Aside, new Vector3(Smaller, Smaller, 1)) : (_usual, Vector3.One);
}
