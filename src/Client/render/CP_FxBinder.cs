using System.Numerics;
using Engine;

namespace Client;

/// <summary>Keeps an effect beside its target.</summary>
public class CP_FxBinder : Component
{
    private static readonly Dictionary<EPosition, Vector3> _sides = new()
    {
        [EPosition.Front] = Vector3.UnitZ,
        [EPosition.Back] = -Vector3.UnitZ,
        [EPosition.Up] = Vector3.UnitY,
        [EPosition.Down] = -Vector3.UnitY,
        [EPosition.Left] = -Vector3.UnitX,
        [EPosition.Right] = Vector3.UnitX,
    };

    private static readonly Dictionary<EDirection, Vector3> _turns = new()
    {
        [EDirection.Forward] = new(0, -90, 0),
        [EDirection.Backward] = new(0, 90, 0),
        [EDirection.Left] = new(-90, 0, 0),
        [EDirection.Right] = new(90, 0, 0),
    };

    private Transform? _target;
    private float _distance;
    private bool _isManual;
    private Vector3 _side;
    private Vector3 _turn;

    /// <summary>With bManual it moves only in ManualUpdate.</summary>
    public void SetTarget(Transform? target, float fDistance, bool bManual, EPosition ePos, EDirection eDir)
    {
        (_target, _distance, _isManual) = (target, fDistance, bManual);
        _side = _sides.Where(side => ePos.HasFlag(side.Key)).Aggregate(Vector3.Zero, (sum, side) => sum + side.Value);
        _turn = _turns.GetValueOrDefault(eDir);
    }

    public void ManualUpdate()
    {
        if (_target.OrNull() is not { } target)
        {
            return;
        }

        Transform.Euler = target.Euler + _turn;
        Transform.LocalPosition = target.LocalPosition + _side * _distance;
    }

    protected override void OnAfterFrame()
    {
        if (!_isManual)
        {
            ManualUpdate();
        }
    }
}
