using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Lets the last picture shine through the present one, for quick moves of the camera.</summary>
internal sealed class Afterimage(GL gl, Textures textures, AirDrawer air) : IDisposable
{
    private readonly uint _last = gl.GenTexture();
    private (int Width, int Height) _size;
    private bool _fresh;

    /// <summary>The finished frame is bound. Amount is how much of the last one stays.</summary>
    public void Mix(int width, int height, float amount)
    {
        if (amount <= 0)
        {
            _fresh = false;
            return;
        }

        if (_fresh && _size == (width, height))
        {
            textures.Bind(ShaderProgram.CoverUnit, _last);
            air.DrawCover(MathF.Min(amount, .9f));
        }

        textures.Edit(_last);
        if (_size != (width, height))
        {
            _size = (width, height);
            gl.CopyTexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgb8, 0, 0, (uint)width, (uint)height, 0);
            textures.Filter(TextureMinFilter.Linear, TextureWrapMode.ClampToEdge);
        }
        else
        {
            gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, 0, 0, (uint)width, (uint)height);
        }

        _fresh = true;
    }

    public void Dispose() => textures.Free(_last);
}
