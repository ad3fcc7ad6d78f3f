using Engine;

namespace Client;

/// <summary>A rune as an icon.</summary>
public class UIRuneIcon : Component
{
    public void SetRune(RuneInfo? kRune, int nStyle) => Unfinished.Request();
}
