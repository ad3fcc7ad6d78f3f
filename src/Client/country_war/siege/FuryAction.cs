using System.Numerics;
using Shared;

namespace Client;

/// <summary>A strike that interrupts the siege: 1 a rain of arrows, 2 a volley of stones, 3 reinforcements.</summary>
public class FuryAction
{
    public const int ArrowRain = 1;
    public const int Volley = 2;
    public const int Reinforcements = 3;

    public int _furyType;
    public ESide _miliSide = ESide.SIDE_Red;

    /// <summary>By the index of the other side's troop.</summary>
    public Dictionary<int, int> _damages = [];

    public Vector3 _bornPos;
    public List<int> _newIndex = [];
}

/// <summary>The strikes that wait, the oldest first.</summary>
public class CupCountryFuryActions
{
    public Queue<FuryAction> m_furyActions = [];

    public void AddAction(FuryAction action) => m_furyActions.Enqueue(action);

    public FuryAction? Pop() => m_furyActions.TryDequeue(out var action) ? action : null;

    public FuryAction? Peek() => m_furyActions.TryPeek(out var action) ? action : null;
}
