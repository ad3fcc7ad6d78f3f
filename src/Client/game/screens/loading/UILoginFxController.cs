using Engine;

namespace Client;

/// <summary>Scales the login screen's effect so that it covers every screen.</summary>
public class UILoginFxController : Component
{
    public void _adjust()
    {
        var (wide, high) = (View.Width / 1136f, View.Height / 640f);
        Transform.LocalScale *= wide < high ? high / wide : wide / high;
    }

    protected override void OnCreated() => _adjust();
}
