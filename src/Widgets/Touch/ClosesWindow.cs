using Engine;

namespace Widgets;

/// <summary>Marks the X of a window. Quick clicks on it may close one window after the other.</summary>
public sealed class ClosesWindow : Component;
