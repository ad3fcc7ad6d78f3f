/*
 * Names a guide by its type, beside the prototype number.
 */
using Shared;

namespace velmorprotocol;

[Message(71)]
public sealed class CSFinishGuide
{
    [Always(1)] public int prototype;
    /// <summary>
    /// A plain int despite the e prefix.
    /// </summary>
    [Always(2)] public int eGuideType;
}
