using Engine;

namespace Client;

/// <summary>The formation scene.</summary>
public class BattleBuzhen : Component;
