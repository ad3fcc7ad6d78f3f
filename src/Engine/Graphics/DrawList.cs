namespace Engine;

/// <summary>What a camera draws, in the order of drawing. It is filled again each time and keeps its memory.</summary>
public sealed class DrawList
{
    private DrawItem[] _items = new DrawItem[64];
    private ulong[] _keys = new ulong[64];
    private int[] _order = new int[64];

    private readonly List<(CrowdBatch Batch, Material Material)> _crowds = [];
    private int _usedCrowds;

    public int Count { get; private set; }

    /// <summary>The i-th to be drawn.</summary>
    public ref readonly DrawItem this[int i] => ref _items[_order[i]];

    /// <summary>A new item to fill in. <paramref name="distance"/> is that from the camera.</summary>
    public ref DrawItem Add(Material material, int order = 0, float distance = 0) =>
        ref Add(material, material.Queue, order, distance);

    public ref DrawItem Add(Material material, int queue, int order, float distance)
    {
        if (Count == _items.Length)
        {
            Array.Resize(ref _items, Count * 2);
            Array.Resize(ref _keys, Count * 2);
            Array.Resize(ref _order, Count * 2);
        }
        _keys[Count] = Key(queue, order, distance);
        _order[Count] = Count;
        ref var item = ref _items[Count++];
        item = default;
        item.Material = material;
        item.Matrix = System.Numerics.Matrix4x4.Identity;
        item.Queue = queue;
        item.Order = order;
        return ref item;
    }

    /// <summary>The batch of this list that gathers the copies of a model.</summary>
    internal CrowdBatch CrowdOf(BakedModel model, Material material, int order)
    {
        for (var i = 0; i < _usedCrowds; i++)
        {
            if (ReferenceEquals(_crowds[i].Batch.Model, model) && ReferenceEquals(_crowds[i].Material, material))
            {
                return _crowds[i].Batch;
            }
        }
        // Batches left from the last frame keep their memory.
        var kept = _usedCrowds;
        while (kept < _crowds.Count && !ReferenceEquals(_crowds[kept].Batch.Model, model))
        {
            kept++;
        }
        var batch = kept < _crowds.Count ? _crowds[kept].Batch : new CrowdBatch(model);
        if (kept < _crowds.Count)
        {
            _crowds[kept] = _crowds[_usedCrowds];
            _crowds[_usedCrowds] = (batch, material);
        }
        else
        {
            _crowds.Insert(_usedCrowds, (batch, material));
        }
        _usedCrowds++;
        batch.Clear();
        ref var item = ref Add(material, order);
        item.Kind = DrawKind.Crowd;
        item.Crowd = batch;
        return batch;
    }

    internal void Clear()
    {
        _crowds.RemoveRange(_usedCrowds, _crowds.Count - _usedCrowds);
        _usedCrowds = 0;
        // Drops the references, so that textures and meshes that are no longer drawn can be freed.
        Array.Clear(_items, 0, Count);
        Count = 0;
    }

    /// <summary>Drops what was added last.</summary>
    internal void CutTo(int count) => Count = count;

    /// <summary>Equal keys stay in the order of adding.</summary>
    internal void Sort()
    {
        for (var i = 0; i < Count; i++)
        {
            _keys[i] = (_keys[i] & ~0xFFFFul) | (uint)Math.Min(i, 0xFFFF);
        }
        Array.Sort(_keys, _order, 0, Count);
    }

    /// <summary>Queue, order, and the upper bits of the distance; the lowest 16 are left for the order of adding.</summary>
    private static ulong Key(int queue, int order, float distance)
    {
        var near = BitConverter.SingleToUInt32Bits(MathF.Max(0, distance)) >> 15;
        if (queue >= 2500)
        {
            near = 0xFFFF - near;
        }
        return ((ulong)(ushort)queue << 48) | ((ulong)(ushort)(order + 32768) << 32) | ((ulong)near << 16);
    }
}
