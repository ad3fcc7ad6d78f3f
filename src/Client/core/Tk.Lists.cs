using System.Diagnostics.CodeAnalysis;

namespace Client;

public static partial class Tk
{
    public static int EnumCount<T>() where T : struct, Enum => Enum.GetNames<T>().Length;

    public static string[] EnumNames<T>() where T : struct, Enum => Enum.GetNames<T>();

    public static string? EnumName<T>(T o) where T : struct, Enum => Enum.GetName(o);

    public static T[] EnumValues<T>() where T : struct, Enum => Enum.GetValues<T>();

    /// <summary>-1 for a name that no value has.</summary>
    public static int StringToEnum<T>(string str) where T : struct, Enum =>
        Enum.GetNames<T>().Contains(str) ? Convert.ToInt32(Enum.Parse<T>(str), null) : -1;

    public static bool TryParseEnum<T>(out T o, string? str, bool ignoreCase) where T : struct, Enum =>
        Enum.TryParse(str, ignoreCase, out o);

    public static bool IsNullOfEmpty<T>([NotNullWhen(false)] IReadOnlyList<T>? list) => list is null or { Count: 0 };

    public static T? SafeGetElement<T>(IReadOnlyList<T>? list, int element) =>
        list is not null && element >= 0 && element < list.Count ? list[element] : default;

    /// <summary>Counts from the end; 0 is the last.</summary>
    public static T? SafeGetLastElement<T>(IReadOnlyList<T>? list, int element) =>
        list is null ? default : SafeGetElement(list, list.Count - 1 - element);

    /// <summary>Quick, but doesn't keep the order.</summary>
    public static void RemoveElementBySwapLast<T>(List<T> list, int element)
    {
        if (element >= 0 && element < list.Count)
        {
            list[element] = list[^1];
            list.RemoveAt(list.Count - 1);
        }
    }

    public static void RemoveLastElement<T>(List<T> list) => RemoveElementBySwapLast(list, list.Count - 1);

    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? ReverseArray<T>(T[]? array) => array is null ? null : [.. Enumerable.Reverse(array)];

    [return: NotNullIfNotNull(nameof(list))]
    public static List<T>? ReverseArray<T>(List<T>? list) => list is null ? null : [.. Enumerable.Reverse(list)];

    public static T[] NewObjectArray<T>(int size) where T : new()
    {
        T[] all = new T[size];
        for (int i = 0; i < size; i++)
        {
            all[i] = new T();
        }

        return all;
    }

    public static void NewObjectArray<T>(out T[] arr, int size) where T : new() => arr = NewObjectArray<T>(size);

    public static T[,] NewObjectArray<T>(int width, int height) where T : new()
    {
        T[,] all = new T[width, height];
        Fill(all, static () => new T());
        return all;
    }

    public static void SetArrayElement<T>(T[,] array, T value) => Fill(array, () => value);

    public static void Swap<T>(ref T lhs, ref T rhs) => (lhs, rhs) = (rhs, lhs);

    private static void Fill<T>(T[,] array, Func<T> make)
    {
        for (int x = 0; x < array.GetLength(0); x++)
        {
            for (int y = 0; y < array.GetLength(1); y++)
            {
                array[x, y] = make();
            }
        }
    }
}
