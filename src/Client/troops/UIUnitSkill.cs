using Engine;

namespace Client;

/// <summary>The skills of a unit.</summary>
public class UIUnitSkill : Component;
