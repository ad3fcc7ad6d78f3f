using Engine;

namespace Client;

/// <summary>The scene of a siege battle.</summary>
public class CupCountryBattlefield : Component
{
    public void FinishBattle() => Unfinished.Request();

    public int GetChengfang(out int maxChengfang)
    {
        maxChengfang = 0;
        return 0;
    }
}
