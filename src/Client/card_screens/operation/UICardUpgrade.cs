using Engine;

namespace Client;

/// <summary>The card screen's page for levels.</summary>
public class UICardUpgrade : Component;
