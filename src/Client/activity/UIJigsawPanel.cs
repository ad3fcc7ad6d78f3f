using Engine;

namespace Client;

/// <summary>The jigsaw of an event.</summary>
public class UIJigsawPanel : Component;
