using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;

namespace Client;

public static partial class Tk
{
    /// <summary>Takes over the public fields that both have by name and that hold something.</summary>
    public static void FieldsCopy<T1, T2>(T1 src, ref T2 dest) where T1 : notnull where T2 : notnull
    {
        object to = dest;
        foreach (FieldInfo from in src.GetType().GetFields())
        {
            if (from.GetValue(src) is { } value && to.GetType().GetField(from.Name) is { IsLiteral: false } field)
            {
                field.SetValue(to, value);
            }
        }

        // A struct was boxed above.
        dest = (T2)to;
    }

    public static void FieldsCopy<T>(T src, ref T dest) where T : notnull => FieldsCopy<T, T>(src, ref dest);

    public static void PrintFieldsInfo<T>(T o) where T : notnull
    {
        foreach (FieldInfo field in o.GetType().GetFields())
        {
            if (field.GetValue(o) is { } value)
            {
                DebugEx.Log($"{field.Name} : {value}");
            }
        }
    }

    /// <summary>Logs numbers in hexadecimal, dim1 in each of dim2 rows.</summary>
    public static void PrintArray2D<T>(T[] arr, int dim1, int dim2) where T : IFormattable
    {
        StringBuilder text = new();
        for (int row = 0; row < dim2; row++)
        {
            for (int i = 0; i < dim1; i++)
            {
                text.Append(arr[row * dim1 + i].ToString("X" + 2 * Unsafe.SizeOf<T>(), CultureInfo.InvariantCulture)).Append(' ');
            }

            text.AppendLine();
        }

        DebugEx.Log(text.ToString());
    }

    public static void Assert(bool expr, params string[] msg)
    {
        if (!expr)
        {
            DebugEx.LogError("ASSERT FAILED! Msg: " + string.Concat(msg));
        }
    }
}
