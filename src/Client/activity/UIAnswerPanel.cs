using Engine;

namespace Client;

/// <summary>The quiz of an event.</summary>
public class UIAnswerPanel : Component;
