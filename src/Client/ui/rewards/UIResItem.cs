using Engine;

namespace Client;

/// <summary>A resource as a row: icon, name and count.</summary>
public class UIResItem : Component;
