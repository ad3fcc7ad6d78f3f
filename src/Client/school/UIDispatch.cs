using Engine;

namespace Client;

/// <summary>The screen from which troops are sent out to work.</summary>
public class UIDispatch : Component;
