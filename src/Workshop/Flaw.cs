namespace Workshop;

/// <summary>
/// A file that can't be read names itself and the line; where it was read from says nothing to whoever wrote it.
/// </summary>
internal static class Flaw
{
    public static InvalidDataException? Behind(Exception? failure) =>
        failure is null or InvalidDataException ? (InvalidDataException?)failure : Behind(failure.InnerException);
}
