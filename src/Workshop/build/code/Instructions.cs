using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;

namespace Workshop;

/// <summary>One step of a compiled method.</summary>
/// <param name="Bytes">Without the token, whose number says nothing.</param>
/// <param name="Named">What its token stands for: a member, a type or a text.</param>
internal readonly record struct Instruction(OpCode Code, ReadOnlyMemory<byte> Bytes, object? Named);

/// <summary>Reads the intermediate language of a method.</summary>
internal static class Instructions
{
    private const byte SecondByteFollows = 0xFE;

    private static readonly Dictionary<short, OpCode> _codes =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    public static List<Instruction> Of(MethodBase method)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var ofType = method.DeclaringType?.GetGenericArguments();
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        var all = new List<Instruction>();
        for (int at = 0; at < body.Length;)
        {
            var code = _codes[body[at] == SecondByteFollows ? BinaryPrimitives.ReadInt16BigEndian(body.AsSpan(at)) : body[at]];
            int operand = at + code.Size;
            int Number() => BinaryPrimitives.ReadInt32LittleEndian(body.AsSpan(operand));
            object? named = code.OperandType switch
            {
                OperandType.InlineString => method.Module.ResolveString(Number()),
                OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType =>
                    method.Module.ResolveMember(Number(), ofType, ofMethod),
                _ => null,
            };
            int end = operand + code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * Number()),
                _ => 4,
            };
            all.Add(new(code, body.AsMemory(at..(named is null ? end : operand)), named));
            at = end;
        }

        return all;
    }
}
