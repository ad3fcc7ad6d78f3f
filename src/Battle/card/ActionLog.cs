namespace Battle;

/// <summary>One thing that happened in a round.</summary>
public struct BattleAction
{
    public int Actor;
    public int Type;
    public int Value;
    public float X;
    public float Y;
    internal int FirstTarget;
    internal int Targets;
}

/// <summary>Whom an action touched, and how.</summary>
public readonly record struct ActionTarget(int Id, int Part, int Param, float Value);

/// <summary>The actions of the last round. Its arrays are used again in every round.</summary>
public sealed class ActionLog
{
    private BattleAction[] _actions = new BattleAction[64];
    private ActionTarget[] _targets = new ActionTarget[128];
    private int _targetCount;

    public int Count { get; private set; }

    public BattleAction this[int index] => (uint)index < (uint)Count ? _actions[index] : default;

    public int TargetCount(int index) => this[index].Targets;

    public ActionTarget Target(int index, int target)
    {
        var action = this[index];
        return (uint)target < (uint)action.Targets ? _targets[action.FirstTarget + target] : default;
    }

    internal void Clear() => Count = _targetCount = 0;

    internal void Add(int actor, int type, int value = 0, float x = 0, float y = 0)
    {
        if (Count == _actions.Length)
        {
            Array.Resize(ref _actions, Count * 2);
        }

        _actions[Count++] =
            new BattleAction { Actor = actor, Type = type, Value = value, X = x, Y = y, FirstTarget = _targetCount };
    }

    /// <summary>Adds a target to the latest action.</summary>
    internal void AddTarget(int id, int part = 0, int param = 0, float value = 0)
    {
        if (_targetCount == _targets.Length)
        {
            Array.Resize(ref _targets, _targetCount * 2);
        }

        _targets[_targetCount++] = new ActionTarget(id, part, param, value);
        _actions[Count - 1].Targets++;
    }

    /// <summary>Takes the latest action back when it touched nobody.</summary>
    internal void DropIfEmpty()
    {
        if (Count > 0 && _actions[Count - 1].Targets == 0)
        {
            Count--;
        }
    }
}
