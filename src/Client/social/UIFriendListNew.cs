using Engine;

namespace Client;

/// <summary>The list of friends to choose from.</summary>
public class UIFriendListNew : Component;
