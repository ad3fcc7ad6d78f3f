using System.Numerics;
using Engine;

namespace Client;

/// <summary>One template that a <see cref="CP_DynamicLoader"/> loads, and where its copy stands.</summary>
[LayoutData]
public class DynamicResouce
{
    public string sourcePath = "";
    public Vector3 worldPosition;

    /// <summary>In degrees.</summary>
    public Vector3 worldRotation;

    public Vector3 scale = Vector3.One;
}

/// <summary>Loads a list of templates when the scene starts.</summary>
public class CP_DynamicLoader : Component
{
    [Layout(Optional = true)] public DynamicResouce[] m_resources = [];

    protected override void OnFirstFrame()
    {
        foreach (var resource in m_resources)
        {
            if (TVG.ResourceMgr.SyncLoadResource(resource.sourcePath, true, false) is { } made)
            {
                made.Transform.SetParent(Transform);
                made.Transform.Position = resource.worldPosition;
                made.Transform.Euler = resource.worldRotation;
                made.Transform.LocalScale = resource.scale;
            }
        }
    }
}
