namespace Engine;

/// <summary>What a routine can yield to go on when it is over.</summary>
public abstract class Wait
{
    public abstract bool Over { get; }
}

/// <summary>Waits in game time, which stops at scale 0.</summary>
public sealed class WaitSeconds(float seconds) : Wait
{
    private readonly double _until = FrameTime.Exact + seconds;

    public override bool Over => FrameTime.Exact >= _until;
}

public sealed class WaitRealSeconds(float seconds) : Wait
{
    private readonly double _until = FrameTime.ExactReal + seconds;

    public override bool Over => FrameTime.ExactReal >= _until;
}

/// <summary>Goes on in the same frame, after the cameras have drawn.</summary>
public sealed class WaitFrameEnd : Wait
{
    public override bool Over => GameLoop.AtFrameEnd;
}
