using Engine;

namespace Client;

/// <summary>Marks the window in which guilds bid for the war.</summary>
public class UIGuildWarJoin : Component;
