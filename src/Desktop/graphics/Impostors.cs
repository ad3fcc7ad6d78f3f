using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Flat pictures of a model in every pose and from every side, one sheet for each colour of a side. Far soldiers are drawn with them.</summary>
internal sealed unsafe class Impostors : IDisposable
{
    /// <summary>A camera that tilts further than this sees newly drawn figures.</summary>
    private const float Tilt = .3f;

    private const int MostSheets = 12;

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly uint _array;
    private readonly uint _corners;
    private readonly uint _triangles;
    private readonly List<Sheet> _sheets = [];
    private Vertex[] _vertices = [];
    private int _quads;
    private FigureBoxes? _boxes;
    private float _pitch;
    private int _light;

    private readonly record struct Sheet(Color32 Colour, Texture? Palette, uint Picture);

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public Vector3 Place;
        public Vector2 Uv;
    }

    public Impostors(GL gl, Textures textures)
    {
        _gl = gl;
        _textures = textures;
        _array = gl.GenVertexArray();
        _corners = gl.GenBuffer();
        _triangles = gl.GenBuffer();
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _triangles);
        gl.Attribute<Vertex>(0, 3, VertexAttribPointerType.Float, 0);
        gl.Attribute<Vertex>(1, 2, VertexAttribPointerType.Float, 12);
    }

    /// <summary>Draws the sheets that are missing. It draws elsewhere, so it comes before the view.</summary>
    public void Prepare(CrowdBatch crowd, Material material, CameraView view, ViewBlock block, ShaderProgram program, BakedCopy copy)
    {
        float pitch = MathF.Asin(Math.Clamp(-view.Forward.Y, -1, 1));
        int light = ViewBlock.LightOf(view.Look);
        if (_boxes == null || MathF.Abs(pitch - _pitch) > Tilt || light != _light)
        {
            Forget();
            _boxes = new FigureBoxes(crowd.Model, pitch, Fineness(view));
            (_pitch, _light) = (pitch, light);
        }

        var palette = material.MainTexture;
        foreach (ref readonly var figure in crowd.Far)
        {
            int sheet = Find(figure.Colour, palette);
            if (sheet >= 0 && (_sheets[sheet].Colour == figure.Colour || _sheets.Count >= MostSheets))
            {
                continue;
            }

            if (_sheets.Count >= MostSheets)
            {
                Forget();
            }

            _sheets.Add(new Sheet(figure.Colour, palette, Draw(crowd.Model, figure.Colour, material, view, block, program, copy)));
        }
    }

    /// <summary>Answers the number of draw calls.</summary>
    public int Draw(ReadOnlySpan<CrowdInstance> figures, Texture? palette, in Onlooker onlooker)
    {
        if (_vertices.Length < figures.Length * 4)
        {
            _vertices = new Vertex[figures.Length * 4];
        }

        int calls = 0;
        for (int sheet = 0; sheet < _sheets.Count; sheet++)
        {
            int count = ReferenceEquals(_sheets[sheet].Palette, palette) ? Place(figures, sheet, onlooker) : 0;
            if (count == 0)
            {
                continue;
            }

            _gl.BindVertexArray(_array);
            _gl.Fill(BufferTargetARB.ArrayBuffer, _corners, _vertices.AsSpan(0, count * 4), BufferUsageARB.StreamDraw);
            Reach(count);
            _textures.Bind(0, _sheets[sheet].Picture);
            _gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedInt, null);
            calls++;
        }

        return calls;
    }

    public void Dispose()
    {
        Forget();
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
        _gl.DeleteBuffer(_triangles);
    }

    /// <summary>One pixel for each on the screen, where flat figures begin.</summary>
    private static float Fineness(CameraView view) =>
        Math.Clamp(view.Height * view.Projection.M22 / 2 / CrowdPlacing.FlatFromNow, 12, 48);

    private void Forget()
    {
        _sheets.ForEach(s => _textures.Free(s.Picture));
        _sheets.Clear();
    }

    /// <summary>The sheet of that colour, else any of the palette, else -1.</summary>
    private int Find(Color32 colour, Texture? palette)
    {
        int other = -1;
        for (int i = 0; i < _sheets.Count; i++)
        {
            if (ReferenceEquals(_sheets[i].Palette, palette))
            {
                if (_sheets[i].Colour == colour)
                {
                    return i;
                }

                other = i;
            }
        }

        return other;
    }

    /// <summary>Puts up a board for each figure of the sheet's colour, facing the onlooker.</summary>
    private int Place(ReadOnlySpan<CrowdInstance> figures, int sheet, in Onlooker onlooker)
    {
        var boxes = _boxes!.All;
        var texel = new Vector2(1f / FigureBoxes.Width, 1f / _boxes.Height);
        var palette = _sheets[sheet].Palette;
        int count = 0;
        foreach (ref readonly var figure in figures)
        {
            if (Find(figure.Colour, palette) != sheet)
            {
                continue;
            }

            var away = figure.Position - onlooker.Place;
            int side = (int)MathF.Round((figure.Yaw - MathF.Atan2(away.X, away.Z)) / MathF.Tau * FigureBoxes.Sides) & (FigureBoxes.Sides - 1);
            ref readonly var box = ref boxes[_boxes.Place((int)figure.Pose0, side)];
            var low = box.Low * figure.Scale;
            var high = low + (_boxes.InMetres(box.Wide, box.High) * figure.Scale);
            var uv0 = new Vector2(box.X, box.Y) * texel;
            var uv1 = new Vector2(box.X + box.Wide, box.Y + box.High) * texel;
            var left = figure.Position + (onlooker.Right * low.X);
            var right = figure.Position + (onlooker.Right * high.X);
            var down = onlooker.Up * low.Y;
            var up = onlooker.Up * high.Y;
            var board = _vertices.AsSpan(count++ * 4, 4);
            board[0] = new Vertex { Place = left + down, Uv = uv0 };
            board[1] = new Vertex { Place = left + up, Uv = new(uv0.X, uv1.Y) };
            board[2] = new Vertex { Place = right + up, Uv = uv1 };
            board[3] = new Vertex { Place = right + down, Uv = new(uv1.X, uv0.Y) };
        }

        return count;
    }

    private void Reach(int quads)
    {
        if (quads <= _quads)
        {
            return;
        }

        _quads = quads * 3 / 2;
        ReadOnlySpan<uint> pattern = [0, 1, 2, 0, 2, 3];
        var triangles = new uint[_quads * 6];
        for (int i = 0; i < triangles.Length; i++)
        {
            triangles[i] = (uint)(i / 6 * 4) + pattern[i % 6];
        }

        _gl.Fill(BufferTargetARB.ElementArrayBuffer, _triangles, triangles.AsSpan(), BufferUsageARB.StaticDraw);
    }

    /// <summary>One call draws all poses from all sides, spread out before a camera without perspective.</summary>
    private uint Draw(BakedModel model, Color32 colour, Material material, CameraView view, ViewBlock block, ShaderProgram program, BakedCopy copy)
    {
        uint texture = _gl.GenTexture();
        _textures.Edit(texture);
        _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, FigureBoxes.Width, (uint)_boxes!.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        _textures.Filter(TextureMinFilter.LinearMipmapNearest, TextureWrapMode.ClampToEdge);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 2);
        uint depth = _gl.GenRenderbuffer();
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        _gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, FigureBoxes.Width, (uint)_boxes.Height);
        uint frame = _gl.GenFramebuffer();
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        _gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        _gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        _gl.Viewport(0, 0, FigureBoxes.Width, (uint)_boxes.Height);
        _gl.ClearColor(0, 0, 0, 0);
        _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);

        var (sin, cos) = MathF.SinCos(_pitch);
        var forward = new Vector3(0, -sin, cos);
        var up = new Vector3(0, cos, sin);
        var size = _boxes.InMetres(FigureBoxes.Width, _boxes.Height);
        var look = Matrix4x4.CreateLookToLeftHanded(forward * -100, forward, up) * Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, size.X, 0, size.Y, 50, 150);
        block.FillForFigures(view, look, forward);

        var figures = new CrowdInstance[_boxes.All.Length];
        for (int i = 0; i < figures.Length; i++)
        {
            var foot = _boxes.Foot(_boxes.All[i]);
            int pose = _boxes.Poses[i / FigureBoxes.Sides];
            figures[i] = new CrowdInstance
            {
                Position = (Vector3.UnitX * foot.X) + (up * foot.Y),
                Yaw = i % FigureBoxes.Sides * MathF.Tau / FigureBoxes.Sides,
                Pose0 = pose,
                Pose1 = pose,
                Scale = 1,
                Colour = colour,
            };
        }

        program.Use();
        program.Take(material.Values, Shader.Shared, _textures, null);
        copy.Draw(model, figures);
        _gl.DeleteFramebuffer(frame);
        _gl.DeleteRenderbuffer(depth);
        _textures.Edit(texture);
        _gl.GenerateMipmap(TextureTarget.Texture2D);
        return texture;
    }
}
