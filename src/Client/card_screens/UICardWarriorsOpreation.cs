using Engine;

namespace Client;

/// <summary>The card screen's page for training.</summary>
public class UICardWarriorsOpreation : Component;
