using Engine;

namespace Client;

/// <summary>The wait screen.</summary>
public class UIBaffle : Component;
