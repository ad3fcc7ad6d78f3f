/*
 * Drives a stack of enumerators, of which the top one is moved on until it yields something to
 * wait for. Resume decides whether the routine is due, Step runs it, and MoveOn handles one yield
 * or one finished body. Since a routine is itself a Wait, another can yield it and go on once it
 * has ended.
 */
using System.Collections;

namespace Engine;

/// <summary>
/// A method that runs over several frames. What it yields says when it goes on;
/// see <see cref="Component.RunRoutine(IEnumerator)"/>.
/// </summary>
public sealed class Routine : Wait
{
    private readonly Component _host;
    private readonly Stack<IEnumerator> _bodies = new(1);
    private Wait? _wait;
    private bool _stepping;
    private int _steppedIn;

    internal Routine(Component host, IEnumerator body, string name)
    {
        _host = host;
        Name = name;
        _bodies.Push(body);
    }

    public string Name { get; }

    public bool Ended { get; private set; }

    /// <summary>The uncaught exception that ended it.</summary>
    public Exception? Failure { get; private set; }

    public override bool Over => Ended;

    internal bool WaitsForPicture => !Ended && _wait is WaitFrameEnd;

    internal void Stop()
    {
        if (Ended)
        {
            return;
        }
        Ended = true;
        _host.Routines?.Remove(this);
        // An iterator can't be disposed while it is executing, so a stop from inside its own body
        // leaves the disposal to the end of Step.
        if (!_stepping)
        {
            Dispose();
        }
    }

    internal void Resume(bool atFrameEnd)
    {
        // A routine waiting for the frame's end goes on only in that call, and others only in the
        // ordinary one, at most once a frame: stepped in frame 10, it is next due in 11.
        if (Ended || _stepping || (_wait is WaitFrameEnd) != atFrameEnd || (!atFrameEnd && _steppedIn == FrameTime.FrameCount)
            || _wait is { Over: false })
        {
            return;
        }
        Step();
    }

    internal void Step()
    {
        _wait = null;
        _steppedIn = FrameTime.FrameCount;
        _stepping = true;
        try
        {
            // Entering or finishing a nested body costs no frame, as the loop goes straight on.
            // Ended is tested first because the body may have stopped its own routine.
            while (!Ended && MoveOn())
            {
            }
        }
        catch (Exception e)
        {
            Failure = e;
            EngineLog.Exception(e);
            Stop();
        }
        _stepping = false;
        if (Ended)
        {
            Dispose();
        }
    }

    /// <summary>Answers whether there is more to do at once.</summary>
    private bool MoveOn()
    {
        var body = _bodies.Peek();
        if (!body.MoveNext())
        {
            (_bodies.Pop() as IDisposable)?.Dispose();
            if (_bodies.Count == 0)
            {
                Stop();
            }
            // The outer body goes on at once; if none is left, Stop has set Ended and the loop in
            // Step finishes.
            return true;
        }
        if (body.Current is IEnumerator inner)
        {
            _bodies.Push(inner);
            return true;
        }
        // Anything that isn't a Wait, null included, leaves no condition, so the routine goes on
        // in the next frame.
        _wait = body.Current as Wait;
        return false;
    }

    /// <summary>Runs the "finally" and "using" blocks that the bodies are in.</summary>
    private void Dispose()
    {
        // Innermost first, each in its own try, so that a throwing "finally" doesn't keep the
        // outer bodies from theirs.
        while (_bodies.TryPop(out var body))
        {
            try
            {
                (body as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
    }
}
