using Engine;

namespace Client;

/// <summary>The panel that picks several friends.</summary>
public class UIFriendSelectPanel : Component;
