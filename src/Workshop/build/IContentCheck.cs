namespace Workshop;

/// <summary>Finds what is missing or wrong in the content. Every class of this kind runs at the end of a build.</summary>
public interface IContentCheck
{
    /// <summary>One line for each fault, "file:line: what is wrong" where a file is to be mended.</summary>
    IEnumerable<string> Problems();
}
