using Shared;

namespace TVG;

/// <summary>Deciphers the entries of text bundles in place.</summary>
public static class Encrpytion
{
    public static void tvgdecrypt(byte[] content, int len) => Unfinished.Request();
}
