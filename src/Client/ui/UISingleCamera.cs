using Engine;

namespace Client;

/// <summary>The camera that draws the windows.</summary>
public class UISingleCamera : Component;
