using Engine;

namespace Client;

/// <summary>The scene of a siege battle.</summary>
public class CupCountryBattlefield : Component;
