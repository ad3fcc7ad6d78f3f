using System.Numerics;
using Engine;

namespace Client;

/// <summary>Moves one button of the main screen's bars. It slows down as it nears its end.</summary>
public class UIMainButton(SceneObject go)
{
    public enum _moveState
    {
        MS_Idle = 0,
        MS_Moving = 1,
        MS_Count = 2,
    }

    public const float _HStepInterval = 150;
    public const float _VStepInterval = 150;
    public const float _DStepInterval = 1;
    public const float _StepSpeed = 1200;
    public const float _BaseSpeed = 100;

    public Vector3 _startPosition;
    public Vector3 _endPosition;
    public float _journeyLength;
    public float _startTime;
    public float _maxSpeed;
    public float _curSpeed;
    public float totalDistCoverd;
    public _moveState state;
    public SceneObject m_kButton = go;

    private const float LeastShare = 0.1f;
    private const float Nothing = 1e-5f;

    public bool IsIdleState() => state == _moveState.MS_Idle;

    public void MoveUp() => MoveUp(_VStepInterval);

    public void MoveDown() => MoveDown(_VStepInterval);

    public void MoveLeft() => MoveLeft(_HStepInterval);

    public void MoveRight() => MoveRight(_HStepInterval);

    public void MoveUp(float dist) => Step(new Vector3(0, dist, 0));

    public void MoveDown(float dist) => Step(new Vector3(0, -dist, 0));

    public void MoveLeft(float dist) => Step(new Vector3(-dist, 0, 0));

    public void MoveRight(float dist) => Step(new Vector3(dist, 0, 0));

    public void MoveToLeft(float x)
    {
        FinishStep();
        Start(m_kButton.Transform.LocalPosition with { X = x }, _StepSpeed);
    }

    public void MoveToRight(float x) => MoveToLeft(x);

    public void MoveTo(Vector3 position, int speed) => Start(position, speed * _BaseSpeed);

    public void BlinkUp() => Blink(new Vector3(0, _VStepInterval, 0));

    public void BlinkDown() => Blink(new Vector3(0, -_VStepInterval, 0));

    public void BlinkLeft() => Blink(new Vector3(-_HStepInterval, 0, 0));

    public void BlinkRight() => Blink(new Vector3(_HStepInterval, 0, 0));

    public void SetPosition(Vector3 pos)
    {
        reset();
        m_kButton.Transform.LocalPosition = pos;
    }

    public void reset()
    {
        _startPosition = _endPosition = default;
        _maxSpeed = _curSpeed = totalDistCoverd = _journeyLength = _startTime = 0;
        state = _moveState.MS_Idle;
    }

    public void Update()
    {
        if (_journeyLength < Nothing)
        {
            state = _moveState.MS_Idle;
            return;
        }

        totalDistCoverd += (FrameTime.Now - _startTime) * _curSpeed;
        _startTime = FrameTime.Now;
        float share = totalDistCoverd / _journeyLength;
        if (share > 1)
        {
            share = 1;
            state = _moveState.MS_Idle;
        }

        _curSpeed = _maxSpeed * MathF.Max(LeastShare, 1 - share);
        if (1 - share < Nothing)
        {
            _maxSpeed = _journeyLength = 0;
        }

        m_kButton.Transform.LocalPosition = Vector3.Lerp(_startPosition, _endPosition, share);
    }

    /// <summary>Goes at once to where it is moving.</summary>
    private void FinishStep()
    {
        if (!IsIdleState())
        {
            m_kButton.Transform.LocalPosition = _endPosition;
        }
    }

    private void Step(Vector3 way)
    {
        FinishStep();
        Start(m_kButton.Transform.LocalPosition + way, _StepSpeed);
    }

    private void Blink(Vector3 way)
    {
        FinishStep();
        _endPosition = m_kButton.Transform.LocalPosition + way;
        m_kButton.Transform.LocalPosition = _endPosition;
    }

    private void Start(Vector3 end, float speed)
    {
        m_kButton.SetActive(true);
        _startTime = FrameTime.Now;
        _startPosition = m_kButton.Transform.LocalPosition;
        _endPosition = end;
        _journeyLength = Vector3.Distance(_startPosition, end);
        _maxSpeed = speed;
        totalDistCoverd = 0;
        state = _moveState.MS_Moving;
    }
}
