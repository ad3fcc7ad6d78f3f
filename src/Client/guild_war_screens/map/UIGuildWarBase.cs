using Engine;

namespace Client;

/// <summary>Marks the screen that lies over the war's map.</summary>
public class UIGuildWarBase : Component;
