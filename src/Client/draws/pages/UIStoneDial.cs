using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A dial of the stone fair. Its prizes stand still, clockwise from the top,
/// and a pointer turns to one of them.
/// </summary>
public class UIStoneDial : Component
{
    private const int Laps = 4;

    [Layout] public SceneObject[] m_kSlots = [];
    [Layout] public SceneObject m_kPointer;

    private float _angle;
    private (float From, float To, float Seconds) _spin;
    private float _passed;

    public bool IsTurning => _passed < _spin.Seconds;

    /// <summary>All fields are equally large, so a tap tells how often this one comes.</summary>
    /// <param name="percent">Of the spins on this dial, those that don't lead on to the other.</param>
    public void ShowPrize(int slot, DrawPools.Prize prize, int percent = 100) =>
        prize.Reward.Shown().ShowIn(m_kSlots[slot]).m_kIconData!.strNote =
            ConstString.LanFormat("Draw_Chance", DrawSteps.Percent(prize.Chance * percent));

    public void Spin(int slot, float seconds) =>
        (_spin, _passed) = ((_angle % 360, 360 * (Laps + (float)slot / m_kSlots.Length), seconds), 0);

    protected override void OnEveryFrame()
    {
        if (IsTurning)
        {
            _passed = MathF.Min(_passed + FrameTime.Delta, _spin.Seconds);
            _angle = float.Lerp(_spin.From, _spin.To, 1 - MathF.Pow(1 - _passed / _spin.Seconds, 3));
            m_kPointer.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(-_angle));
        }
    }

    protected override void OnSwitchedOff() => _passed = _spin.Seconds;
}
