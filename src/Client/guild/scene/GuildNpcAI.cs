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
    [Layout(Optional = true)] public int nStepOneDistance, nStepTwoDistance, nStepThreeDistance, nStepFourDistance;
    [Layout(Optional = true)] public int nStepFiveDistance, nStepSixDistance, nStepSevenDistance, nStepEightDistance;
    [Layout(Optional = true)] public int nStepNineDistance, nStepTenDistance, nStepElevenDistance;
    [Layout(Optional = true)] public int nStepMax, nStartTime;

    /// <summary>Frames walked in this round.</summary>
    public int nStep;

    public bool bStepLeft, bStepRight;

    /// <summary>Frames waited before the first step.</summary>
    public int nReadyTime;

    public bool bFlagStart;
    public Vector3 vInitPos;
    public Quaternion vInitRot;

    /// <param name="nType">0 straight on, 1 to the left, 2 to the right.</param>
    public void ChangePosition(int nType)
    {
        if (nType is Straight or Left or Right)
        {
            (bStepLeft, bStepRight) = (nType == Left, nType == Right);
        }
    }

    protected override void OnCreated() => (vInitPos, vInitRot) = (Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnEveryFrame()
    {
        bFlagStart = bFlagStart || ++nReadyTime > nStartTime;
        if (!bFlagStart)
        {
            return;
        }

        Transform.Position += Transform.Forward * fSpeed;
        nStep++;
        if (Phase() is { } turning)
        {
            ChangePosition(turning);
        }
        else if (nStep >= nStepMax)
        {
            (Transform.LocalPosition, Transform.LocalRotation, nStep) = (vInitPos, vInitRot, 0);
        }

        if (bStepLeft || bStepRight)
        {
            Transform.LocalRotation *= Geo.FromEuler(new Vector3(0, bStepLeft ? fLeftSpeed : fRightSpeed, 0));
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
            if (nStep >= steps[i] && nStep < steps[i + 1])
            {
                return _phases[i];
            }
        }

        return null;
    }
}
