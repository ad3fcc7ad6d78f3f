using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws large meshes that stand still at the lowest quality level: the light of their corners is found once and kept,
/// and only the triangles that can be seen go to the device.
/// </summary>
internal sealed unsafe class SceneryDrawer(GL gl, Textures textures, Programs programs) : IDisposable
{
    private const int FewestCorners = 300;
    private const uint KeptAttribute = 6;

    /// <summary>What has moved, or whose light has changed, counts as still again after this many frames.</summary>
    private const int FramesToSettle = 10;

    private const int FramesToForget = 1000;

    /// <summary>A processor that draws fills pixels on its other cores, but only of what has been flushed.</summary>
    private const int CornersToFlush = 30_000;

    /// <summary>
    /// How many pieces the driver may fall behind. Each that waits takes megabytes, and those of the longest queue aren't freed.
    /// </summary>
    private const int MostWaiting = 3;
    private const ulong LongestWaitNanoseconds = 1_000_000_000;

    private readonly Dictionary<(int Source, int Part), Kept> _kept = [];
    private readonly uint _picked = gl.GenBuffer();
    private readonly Queue<nint> _pieces = [];
    private int[] _corners = [];
    private int _frame;
    private int _waiting;

    /// <summary>All that the light of a mesh's corners depends on.</summary>
    private readonly record struct Standing(int Mesh, int Version, Matrix4x4 Matrix, int Light, bool Picture);

    private sealed class Kept(uint buffer)
    {
        public readonly uint Buffer = buffer;
        public Standing? Standing;
        public bool Filled;
        public int StillFrom;
        public int LastDrawn;
    }

    public void BeginFrame()
    {
        if (++_frame % FramesToForget == 0)
        {
            Forget(_frame - FramesToForget);
        }
    }

    /// <summary>Answers false for what has to be drawn the usual way.</summary>
    public bool Draw(in DrawItem item, CameraView view, int light)
    {
        if (Quality.Level > 0 || view.Flat || item
            is not { Kind: DrawKind.Mesh, Mesh.Points.Length: >= FewestCorners, Material.Shader: { Lit: true, TwoSided: false } })
        {
            return false;
        }

        var (mesh, kept) = (item.Mesh, Find(in item, light));
        if (_frame < kept.StillFrom)
        {
            return false;
        }

        var copy = MeshCopy.Bind(gl, textures, mesh);
        if (!kept.Filled)
        {
            Fill(kept, in item);
        }

        if (_corners.Length < mesh.Triangles.Length)
        {
            _corners = new int[mesh.Triangles.Length];
        }

        int count = (copy.Faces ??= new Faces(mesh)).Pick(in item, view, _corners);
        Use(in item, Form.Kept);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, kept.Buffer);
        gl.Attribute<Color32>(KeptAttribute, 4, VertexAttribPointerType.UnsignedByte, 0);
        gl.Fill(BufferTargetARB.ElementArrayBuffer, _picked, _corners.AsSpan(0, count), BufferUsageARB.StreamDraw);
        gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, null);
        gl.DisableVertexAttribArray(KeptAttribute);
        copy.BindOwnTriangles();
        _waiting += count;
        if (_waiting > CornersToFlush)
        {
            _waiting = 0;
            FinishPiece();
        }

        return true;
    }

    public void Dispose()
    {
        Forget(int.MaxValue);
        while (_pieces.TryDequeue(out nint piece))
        {
            gl.DeleteSync(piece);
        }

        gl.DeleteBuffer(_picked);
    }

    private void FinishPiece()
    {
        _pieces.Enqueue(gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
        gl.Flush();
        if (_pieces.Count > MostWaiting)
        {
            nint oldest = _pieces.Dequeue();
            gl.ClientWaitSync(oldest, SyncObjectMask.Bit, LongestWaitNanoseconds);
            gl.DeleteSync(oldest);
        }
    }

    private Kept Find(in DrawItem item, int light)
    {
        if (!_kept.TryGetValue((item.Source, item.Part), out var kept))
        {
            _kept[(item.Source, item.Part)] = kept = new Kept(gl.GenBuffer());
        }

        var standing = new Standing(item.Mesh!.Id, item.Mesh.Version, item.Matrix, light, item.Material.MainTexture != null);
        if (standing != kept.Standing)
        {
            kept.StillFrom = kept.Standing == null ? _frame : _frame + FramesToSettle;
            (kept.Standing, kept.Filled) = (standing, false);
        }

        kept.LastDrawn = _frame;
        return kept;
    }

    /// <summary>The mesh is bound.</summary>
    private void Fill(Kept kept, in DrawItem item)
    {
        int count = item.Mesh!.Points.Length;
        Use(in item, Form.Keep);
        gl.BindBufferBase(BufferTargetARB.TransformFeedbackBuffer, 0, kept.Buffer);
        gl.BufferData(BufferTargetARB.TransformFeedbackBuffer, (nuint)(count * sizeof(Color32)), null, BufferUsageARB.StaticCopy);
        gl.Enable(EnableCap.RasterizerDiscard);
        gl.BeginTransformFeedback(PrimitiveType.Points);
        gl.DrawArrays(PrimitiveType.Points, 0, (uint)count);
        gl.EndTransformFeedback();
        gl.Disable(EnableCap.RasterizerDiscard);
        gl.BindBufferBase(BufferTargetARB.TransformFeedbackBuffer, 0, 0);
        kept.Filled = true;
    }

    private void Use(in DrawItem item, Form form)
    {
        var program = programs.Of(item.Material, form);
        program.Use();
        program.Take(item.Material.Values, Shader.Shared, textures, null);
        program.Place(item.Matrix);
    }

    private void Forget(int drawnBefore)
    {
        foreach (var (key, kept) in _kept)
        {
            if (kept.LastDrawn < drawnBefore)
            {
                gl.DeleteBuffer(kept.Buffer);
                _kept.Remove(key);
            }
        }
    }
}
