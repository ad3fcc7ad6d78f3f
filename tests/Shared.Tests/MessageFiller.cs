using System.Collections;
using System.Reflection;

namespace Shared.Tests;

/// <summary>Makes records whose fields all hold something.</summary>
internal static class MessageFiller
{
    public static readonly Type[] Classes = [.. typeof(velmorSerializer).Assembly.GetTypes().Where(type =>
        type.IsClass && type.GetCustomAttribute<MessageAttribute>() is not null)];

    public static object Fill(Type type, Random random, int depth = 0)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
        {
            field.SetValue(record, Value(field.FieldType, random, depth));
        }

        return record;
    }

    private static object? Value(Type type, Random random, int depth)
    {
        if (type.IsGenericType)
        {
            var list = (IList)Activator.CreateInstance(type)!;
            for (var i = random.Next(3); i >= 0 && depth < 3; i--)
            {
                list.Add(Value(type.GenericTypeArguments[0], random, depth));
            }

            return list.Count > 0 ? list : null;
        }

        return Type.GetTypeCode(type) switch
        {
            TypeCode.Int32 => random.Next(int.MinValue, int.MaxValue),
            TypeCode.UInt32 => (uint)random.Next(1, int.MaxValue) * 2,
            TypeCode.Int64 => random.NextInt64(long.MinValue, long.MaxValue),
            TypeCode.UInt64 => (ulong)random.NextInt64(1, long.MaxValue) * 2,
            TypeCode.Boolean => true,
            TypeCode.Single => random.NextSingle() + 1,
            TypeCode.Double => random.NextDouble() + 1,
            TypeCode.String => new string((char)random.Next(0x4E00, 0x9FFF), random.Next(4)),
            _ when type == typeof(byte[]) => new byte[random.Next(4)],
            _ => depth < 3 ? Fill(type, random, depth + 1) : null,
        };
    }
}
