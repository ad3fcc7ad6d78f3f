using System.Numerics;
using Engine;

namespace Client;

/// <summary>Walks a round in the guild's yard. Everything is counted in frames.</summary>
public class GuildNpcAI : Component
{
    private const int Straight = 0, Left = 1, Right = 2;

    /// <summary>What lies between one of the eleven steps and the next.</summary>
    private static readonly int[] _phases = [Left, Straight, Right, Straight, Right, Straight, Right, Straight, Left, Straight];

    [Layout(Optional = true)] public float fSpeed = 0.002f, fLeftSpeed = -0.5f, fRightSpeed = 0.5f;
    [Layout(Optional = true)] public int nStepOneDistance, nStepTwoDistance, nStepThreeDistance, nStepFourDistance, nStepFiveDistance, nStepSixDistance;
    [Layout(Optional = true)] public int nStepSevenDistance, nStepEightDistance, nStepNineDistance, nStepTenDistance, nStepElevenDistance;
    [Layout(Optional = true)] public int nStepMax, nStartTime;

    private int _waited;
    private int _step;
    private int _turning;
    private Vector3 _firstPlace;
    private Quaternion _firstTurn;

    public void ChangePosition(int nType) => _turning = nType is Straight or Left or Right ? nType : _turning;

    protected override void OnCreated() => (_firstPlace, _firstTurn) = (Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnEveryFrame()
    {
        if (_waited < nStartTime)
        {
            _waited++;
            return;
        }

        Transform.Position += Transform.Forward * fSpeed;
        _step++;
        if (Phase() is { } turning)
        {
            _turning = turning;
        }
        else if (_step >= nStepMax)
        {
            (Transform.LocalPosition, Transform.LocalRotation, _step) = (_firstPlace, _firstTurn, 0);
        }

        if (_turning != Straight)
        {
            Transform.LocalRotation *= Geo.FromEuler(new Vector3(0, _turning == Left ? fLeftSpeed : fRightSpeed, 0));
        }
    }

    private int? Phase()
    {
        ReadOnlySpan<int> steps =
        [
            nStepOneDistance, nStepTwoDistance, nStepThreeDistance, nStepFourDistance, nStepFiveDistance, nStepSixDistance,
            nStepSevenDistance, nStepEightDistance, nStepNineDistance, nStepTenDistance, nStepElevenDistance,
        ];
        for (var i = 0; i < _phases.Length; i++)
        {
            if (_step >= steps[i] && _step < steps[i + 1])
            {
                return _phases[i];
            }
        }

        return null;
    }
}
