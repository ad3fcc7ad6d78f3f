using Engine;

namespace Widgets;

/// <summary>
/// Marks a button whose place means something else after a click: the next request moves up, or "Wear" becomes "Take off".
/// A quick click after another one doesn't press it, and one after it presses nothing.
/// </summary>
public sealed class SingleClick : Component;
