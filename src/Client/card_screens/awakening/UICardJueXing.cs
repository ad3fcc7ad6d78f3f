using Engine;

namespace Client;

/// <summary>The card screen's page for awakening.</summary>
public class UICardJueXing : Component;
