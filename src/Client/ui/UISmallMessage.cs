using Engine;

namespace Client;

/// <summary>A small message that floats up and goes.</summary>
public class UISmallMessage : Component;
