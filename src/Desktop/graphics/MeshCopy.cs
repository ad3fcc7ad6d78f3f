using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A mesh's vertices and triangles on the graphics card.</summary>
internal sealed unsafe class MeshCopy : CardCopy
{
    private static Vertex[] _vertices = [];
    private static SkinVertex[] _skin = [];

    private readonly GL _gl;
    private readonly uint _array;
    private readonly uint _corners;
    private readonly uint _triangles;
    private readonly uint _bones;
    private int _version = -1;

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public Vector3 Place;
        public Vector3 Normal;
        public Vector2 Uv;
        public Color32 Colour;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct SkinVertex
    {
        public ulong Bones;
        public Vector4 Weights;
    }

    private MeshCopy(GL gl, Textures textures, bool skinned)
        : base(textures)
    {
        _gl = gl;
        _array = gl.GenVertexArray();
        _corners = gl.GenBuffer();
        _triangles = gl.GenBuffer();
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _triangles);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        gl.Attribute<Vertex>(0, 3, VertexAttribPointerType.Float, 0);
        gl.Attribute<Vertex>(1, 3, VertexAttribPointerType.Float, 12);
        gl.Attribute<Vertex>(2, 2, VertexAttribPointerType.Float, 24);
        gl.Attribute<Vertex>(3, 4, VertexAttribPointerType.UnsignedByte, 32);
        if (skinned)
        {
            _bones = gl.GenBuffer();
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, _bones);
            gl.EnableVertexAttribArray(4);
            gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedShort, (uint)sizeof(SkinVertex), null);
            gl.Attribute<SkinVertex>(5, 4, VertexAttribPointerType.Float, 8);
        }
    }

    /// <summary>Found when the mesh is first drawn as scenery.</summary>
    public Faces? Faces { get; set; }

    /// <summary>After other triangles were drawn with its corners.</summary>
    public void BindOwnTriangles() => _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _triangles);

    /// <summary>Binds the mesh as it is now.</summary>
    public static MeshCopy Bind(GL gl, Textures textures, Mesh mesh)
    {
        if (mesh.DeviceCopy is not MeshCopy copy || !copy.IsOf(textures))
        {
            mesh.DeviceCopy = copy = new MeshCopy(gl, textures, mesh.Weights.Length > 0);
        }

        gl.BindVertexArray(copy._array);
        if (copy._version != mesh.Version)
        {
            copy.Upload(mesh);
        }

        return copy;
    }

    protected override void Free()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
        _gl.DeleteBuffer(_triangles);
        if (_bones != 0)
        {
            _gl.DeleteBuffer(_bones);
        }
    }

    private void Upload(Mesh mesh)
    {
        // A mesh that changes again will keep changing.
        var usage = _version < 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        _version = mesh.Version;
        Faces = null;
        int count = mesh.Points.Length;
        if (_vertices.Length < count)
        {
            _vertices = new Vertex[count];
        }

        for (int i = 0; i < count; i++)
        {
            ref var vertex = ref _vertices[i];
            vertex.Place = mesh.Points[i];
            vertex.Normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY;
            vertex.Uv = i < mesh.Uv.Length ? mesh.Uv[i] : default;
            vertex.Colour = i < mesh.Colours.Length ? mesh.Colours[i] : Color32.White;
        }

        _gl.Fill(BufferTargetARB.ArrayBuffer, _corners, _vertices.AsSpan(0, count), usage);
        _gl.Fill(BufferTargetARB.ElementArrayBuffer, _triangles, mesh.Triangles.AsSpan(), usage);
        if (_bones != 0)
        {
            UploadBones(mesh);
        }
    }

    private void UploadBones(Mesh mesh)
    {
        var weights = mesh.Weights;
        if (_skin.Length < weights.Length)
        {
            _skin = new SkinVertex[weights.Length];
        }

        for (int i = 0; i < weights.Length; i++)
        {
            var w = weights[i];
            _skin[i] = new SkinVertex
            {
                Bones = (uint)(w.Bone0 | (w.Bone1 << 16)) | ((ulong)(uint)(w.Bone2 | (w.Bone3 << 16)) << 32),
                Weights = w.Weights,
            };
        }

        _gl.Fill(BufferTargetARB.ArrayBuffer, _bones, _skin.AsSpan(0, weights.Length), BufferUsageARB.StaticDraw);
    }
}
