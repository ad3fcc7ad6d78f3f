using System.Numerics;
using Engine;

namespace Client;

/// <summary>Where a widget stands in one language.</summary>
[LayoutData]
public class TransformData
{
    public bool isEnabled;

    /// <summary>One of <see cref="TransformLocalizeMgr.SUPPORT_LANGUAGES"/>.</summary>
    public string language = "";

    public Vector3 position;

    /// <summary>In degrees.</summary>
    public Vector3 rotation;

    /// <summary>Isn't applied.</summary>
    public Vector3 scale = Vector3.One;
}
