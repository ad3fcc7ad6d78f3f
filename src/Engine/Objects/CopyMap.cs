using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Leads from the objects of a copied branch to their copies. What lies outside the branch stays itself.</summary>
public sealed class CopyMap
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    internal void Add(object original, object copy) => _copies.Add(original, copy);

    [return: NotNullIfNotNull(nameof(original))]
    public T? Of<T>(T? original) where T : class =>
        original is not null && _copies.TryGetValue(original, out var copy) ? (T)copy : original;

    /// <summary>A new array. <paramref name="element"/> copies what can't be taken over as it is.</summary>
    public T[]? Array<T>(T[]? original, Func<T, CopyMap, T>? element = null) =>
        original is null ? null
        : element is null ? (T[])original.Clone()
        : System.Array.ConvertAll(original, x => element(x, this));

    public List<T>? List<T>(List<T>? original, Func<T, CopyMap, T>? element = null) =>
        original is null ? null : element is null ? [.. original] : original.ConvertAll(x => element(x, this));

    /// <summary>A new object of a class marked [LayoutData].</summary>
    [return: NotNullIfNotNull(nameof(original))]
    public T? Data<T>(T? original) where T : class
    {
        if (original is null)
        {
            return null;
        }

        var type = ComponentType.Of(original.GetType());
        var copy = type.MakeObject();
        type.Copy(original, copy, this);
        return (T)copy;
    }
}
