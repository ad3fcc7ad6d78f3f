using Engine;

namespace Client;

/// <summary>The gold-card activity.</summary>
public class UIActivityGoldCard : Component
{
    public void SetActivityID(int nId) => Unfinished.Request();
    public void SetResult() => Unfinished.Request();
}
