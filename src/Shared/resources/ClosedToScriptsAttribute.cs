namespace Shared;

/// <summary>
/// Scripts neither make nor use objects of this class: it goes where others name files, and scripts may come from a stranger's
/// server.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ClosedToScriptsAttribute : Attribute;
