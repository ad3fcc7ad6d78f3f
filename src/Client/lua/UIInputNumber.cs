using Engine;

namespace Client;

/// <summary>Lets the player choose a number.</summary>
public class UIInputNumber : Component
{
    public int GetValue() => 0;
}
