using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>Gives the general's figure the head that his card shows.</summary>
public sealed class Rider
{
    /// <summary>A head has the number of the card's picture.</summary>
    public const string Heads = "Soldier/Heads/";

    /// <summary>For one who isn't known: an officer in a helmet.</summary>
    private const string Anybody = "1019";

    private readonly BakedDrawable _body;

    public Rider(BakedDrawable body)
    {
        _body = body;
        Head = new SceneObject("Head", body.Transform).Add<MeshDrawable>();
    }

    public MeshDrawable Head { get; }

    public void Become(string? cardPicture)
    {
        var name = string.Concat((cardPicture ?? "").Where(char.IsAsciiDigit)) is { Length: > 0 } number ? number : Anybody;
        Head.Mesh = ResourceMgr.SyncLoadResourceBase<Mesh>(Heads + name, false, false, null);
    }

    /// <summary>The last three vertices of the body are the neck, a point before it and one over it.</summary>
    public void Follow()
    {
        var neck = _body.PlaceOf(^3);
        var frame = Matrix4x4.CreateWorld(default, Ways.Between(_body.PlaceOf(^2), neck), Ways.Between(neck, _body.PlaceOf(^1)));
        (Head.Transform.LocalPosition, Head.Transform.LocalRotation) = (neck, Quaternion.CreateFromRotationMatrix(frame));
    }
}
