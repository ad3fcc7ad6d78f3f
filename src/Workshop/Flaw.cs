namespace Workshop;

/// <summary>
/// Finds the message that names a faulty file and its line: a stack trace says nothing to whoever wrote the file.
/// </summary>
internal static class Flaw
{
    public static InvalidDataException? Behind(Exception? failure) =>
        failure is null or InvalidDataException ? (InvalidDataException?)failure : Behind(failure.InnerException);
}
