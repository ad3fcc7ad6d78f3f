using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Engine;

namespace Client;

public static partial class Utility
{
    /// <summary>The child's place as seen from outside the parent; turns don't count.</summary>
    public static Vector3 CalcRelationPostion(Transform parent, Transform child)
    {
        if (parent == child)
        {
            return Vector3.Zero;
        }

        Vector3 place = child.LocalPosition;
        Transform? at = child;
        while (at != parent && (at = at!.Parent) is not null)
        {
            place = at.LocalScale * place + at.LocalPosition;
        }

        return place;
    }

    /// <summary>Sorts from low to high, both included.</summary>
    public static void QuickSort(List<long> list, int low, int high) => QuickSort(CollectionsMarshal.AsSpan(list), low, high);

    public static void QuickSort(long[] list, int low, int high) => QuickSort(list.AsSpan(), low, high);

    public static int Partition(List<long> list, int low, int high) => Partition(CollectionsMarshal.AsSpan(list), low, high);

    public static int Partition(long[] list, int low, int high) => Partition(list.AsSpan(), low, high);

    /// <summary>Turns \u4e2d into its character; only lower-case digits count.</summary>
    public static string HexNumber2Unicode(string input) =>
        Escape().Replace(input,
            static m => ((char)int.Parse(m.ValueSpan[2..], NumberStyles.HexNumber, CultureInfo.InvariantCulture)).ToString());

    private static void QuickSort(Span<long> list, int low, int high)
    {
        while (low < high)
        {
            int pivot = Partition(list, low, high);
            QuickSort(list, low, pivot - 1);
            low = pivot + 1;
        }
    }

    private static int Partition(Span<long> list, int low, int high)
    {
        long pivot = list[low];
        int left = low + 1;
        int right = high;
        while (true)
        {
            while (left <= right && list[left] <= pivot)
            {
                left++;
            }

            while (list[right] > pivot)
            {
                right--;
            }

            if (left >= right)
            {
                (list[low], list[right]) = (list[right], pivot);
                return right;
            }

            (list[left], list[right]) = (list[right], list[left]);
        }
    }

    [GeneratedRegex(@"\\u[0-9a-f]{4}")]
    private static partial Regex Escape();
}
