using Engine;

namespace Client;

/// <summary>Two formations side by side.</summary>
public class UICommonVS : Component;
