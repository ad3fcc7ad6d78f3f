/*
 * Hands guide steps to Unfinished.Request without using the step number.
 */
using Engine;

namespace Client;

/// <summary>The card picker.</summary>
public class UICardSelect : Component
{
    public void GuideBuduiSelect(int step) => Unfinished.Request();
}
