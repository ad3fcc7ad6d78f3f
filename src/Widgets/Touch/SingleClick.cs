using Engine;

namespace Widgets;

/// <summary>
/// Marks a button whose place means something else after a click: the next request moves up, or "Wear" becomes "Take off".
/// It takes only the first of several quick clicks in one place, and the others then press nothing.
/// </summary>
public sealed class SingleClick : Component;
