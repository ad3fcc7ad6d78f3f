using Engine;

namespace Client;

/// <summary>The small card picker.</summary>
public class UISimpleCardSelect : Component;
