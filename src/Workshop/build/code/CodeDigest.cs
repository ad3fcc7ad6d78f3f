using System.Reflection;
using System.Security.Cryptography;

namespace Workshop;

/// <summary>
/// Sums up the compiled code that a method can reach. It changes with every step, number and text on the way, and with nothing
/// else: not with comments, other methods of the same files, or the checkout. What is found by reflection isn't seen.
/// </summary>
public static class CodeDigest
{
    /// <param name="without">Static fields and methods that are left out,
    /// since the caller sums up what it takes from them.</param>
    public static string Of(IEnumerable<MemberInfo> starts, params IEnumerable<MemberInfo> without)
    {
        var leftOut = without.Select(CodePiece.Definition).ToHashSet();
        var found = new OrderedDictionary<MemberInfo, CodePiece>();
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        void Meet(MemberInfo member)
        {
            if (!leftOut.Contains(member))
            {
                found.TryAdd(member, CodePiece.Of(member), out int place);
                sum.AppendData(BitConverter.GetBytes(place));
            }
        }

        starts.Select(CodePiece.Definition).ToList().ForEach(Meet);
        for (int next = 0; next < found.Count; next++)
        {
            var piece = found.GetAt(next).Value;
            sum.AppendData(piece.Digest);
            piece.Uses.ForEach(Meet);
        }

        return Convert.ToHexStringLower(sum.GetHashAndReset());
    }

    public static FieldInfo Field(Type type, string name) =>
        type.GetField(name, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!;
}
