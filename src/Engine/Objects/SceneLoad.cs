namespace Engine;

/// <summary>The wait for one scene.</summary>
public sealed class SceneLoad : Wait
{
    private bool _over;
    private int _frames;

    internal SceneLoad(string scene) => Scene = scene;

    public string Scene { get; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Kept for callers that set it; scenes load in the order of asking.</summary>
    public int Priority { get; set; }

    /// <summary>The scene was found and stands.</summary>
    public bool Succeeded { get; private set; }

    public override bool Over => _over;

    internal Template? Template { get; private set; }

    /// <summary>Takes a few frames, so that a loading bar is seen to move.</summary>
    internal bool Prepare()
    {
        if (_frames++ == 0)
        {
            Template = Scenes.FindTemplate(Scene);
        }
        Progress = MathF.Min(0.9f, _frames * 0.3f);
        return _frames > 3;
    }

    internal void Finish(bool succeeded)
    {
        Succeeded = succeeded;
        Progress = 1;
        _over = true;
    }
}
