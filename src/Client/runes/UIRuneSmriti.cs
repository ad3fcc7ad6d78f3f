using Engine;

namespace Client;

/// <summary>Passes a rune's levels on.</summary>
public class UIRuneSmriti : Component;
