using Shared;

namespace velmorprotocol;

/// <summary>Replaces the offered tasks.</summary>
[Message(87)]
public sealed class CSRefreshResTask;
