using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Workshop;

/// <summary>
/// A method, the first value of a static field, or a type of the game's own programs:
/// its digest, and the pieces that it uses.
/// </summary>
internal sealed partial class CodePiece
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Assembly, bool> _isOwn = new();
    private static readonly ConcurrentDictionary<MemberInfo, CodePiece> _known = new();
    private static readonly ConcurrentDictionary<MethodBase, List<Instruction>> _initializers = new();

    private readonly StringBuilder _text = new();

    private CodePiece(MemberInfo member)
    {
        switch (member)
        {
            case MethodBase method:
                Read(Instructions.Of(method));
                UseStaticConstructor(method.DeclaringType);
                break;
            case FieldInfo field:
                Read(FirstValueOf(field));
                UseStaticConstructor(field.DeclaringType);
                break;
            case Type type:
                Describe(type);
                break;
        }

        Digest = SHA256.HashData(Encoding.UTF8.GetBytes(_text.ToString()));
        _text.Clear().Capacity = 0;
    }

    public byte[] Digest { get; }

    /// <summary>In the order in which they are named.</summary>
    public List<MemberInfo> Uses { get; } = [];

    public static CodePiece Of(MemberInfo member) => _known.GetOrAdd(member, static member => new CodePiece(member));

    /// <summary>The member as it was written, whatever its type arguments and wherever it was found.</summary>
    public static MemberInfo Definition(MemberInfo member) => member.Module.ResolveMember(member.MetadataToken)!;

    // Only what is compiled here has its symbols beside it.
    private static bool IsOwn(MemberInfo member) =>
        _isOwn.GetOrAdd(member.Module.Assembly, static program => File.Exists(Path.ChangeExtension(program.Location, ".pdb")));

    // The compiler numbers what it makes up, so a lambda further up would rename all that follow. Into the names of types that
    // belong to one file it puts a digest of that file's path, which is another one in each checkout.
    private static string Plain(string name) => name.StartsWith('<')
        ? string.Concat(FilePath().Replace(name, "").Where(static letter => !char.IsAsciiDigit(letter)))
        : name;

    // The first values of a class stand one after the other in one method, each ending with its store.
    private static IEnumerable<Instruction> FirstValueOf(FieldInfo field)
    {
        var steps = field.DeclaringType!.TypeInitializer is { } initializer
            ? _initializers.GetOrAdd(initializer, Instructions.Of)
            : [];
        bool Stores(Instruction step) =>
            step.Code == OpCodes.Stsfld && Definition((FieldInfo)step.Named!).DeclaringType == field.DeclaringType;
        int end = steps.FindIndex(step => Stores(step) && ((FieldInfo)step.Named!).Name == field.Name);
        return end < 0 ? [] : steps[(steps.FindLastIndex(end - 1, Stores) + 1)..end];
    }

    private void UseStaticConstructor(Type? type)
    {
        if (type is { TypeInitializer: { } written } && !type.Attributes.HasFlag(TypeAttributes.BeforeFieldInit))
        {
            Use(written);
        }
    }

    private void Read(IEnumerable<Instruction> steps)
    {
        foreach (var step in steps)
        {
            _text.Append(Convert.ToHexString(step.Bytes.Span)).Append(' ');
            switch (step.Named)
            {
                case string text:
                    _text.Append(text.Length).Append(text);
                    break;
                case Type type:
                    Name(type, isUsed: true);
                    break;
                case FieldInfo field:
                    Name(field.DeclaringType!, isUsed: false);
                    _text.Append(Plain(field.Name));
                    if (field.IsStatic)
                    {
                        Use(field);
                    }

                    break;
                case MethodBase method:
                    Name(method);
                    break;
            }
        }
    }

    private void Name(MethodBase method)
    {
        Name(method.DeclaringType!, isUsed: method.IsConstructor);
        _text.Append(IsOwn(method) ? Plain(method.Name) : method.Name);
        foreach (var argument in method.IsGenericMethod ? method.GetGenericArguments() : [])
        {
            Name(argument, isUsed: true);
        }

        foreach (var parameter in method.GetParameters())
        {
            Name(parameter.ParameterType, isUsed: false);
        }

        Use(method);
    }

    private void Name(Type type, bool isUsed)
    {
        _text.Append(Plain(type.Name)).Append(',');
        if (type.HasElementType)
        {
            Name(type.GetElementType()!, isUsed);
        }
        else if (!type.IsGenericParameter)
        {
            Array.ForEach(type.GenericTypeArguments, argument => Name(argument, isUsed));
            if (isUsed)
            {
                Use(type);
            }
        }
    }

    // What can be reached without being named: the words of an enumeration, the form of a value, and overrides.
    private void Describe(Type type)
    {
        if (type.IsEnum)
        {
            _text.AppendJoin(',', type.GetEnumNames()).AppendJoin(',', type.GetEnumValuesAsUnderlyingType().Cast<object>());
            return;
        }

        foreach (var field in type.IsValueType
            ? type.GetFields(Declared).OrderBy(static field => field.MetadataToken).ToArray()
            : [])
        {
            Name(field.FieldType, isUsed: true);
        }

        foreach (var method in type.GetMethods(Declared).Where(static method => method.IsVirtual)
            .OrderBy(static method => method.MetadataToken))
        {
            Use(method);
        }

        if (type.BaseType is { } above)
        {
            Name(above, isUsed: true);
        }
    }

    [GeneratedRegex("(?<=>)F[0-9A-F]{64}(?=__)")]
    private static partial Regex FilePath();

    private void Use(MemberInfo member)
    {
        if (IsOwn(member) && member.DeclaringType is not { IsArray: true })
        {
            Uses.Add(Definition(member));
        }
    }
}
