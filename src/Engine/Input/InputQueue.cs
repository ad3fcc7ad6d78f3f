using System.Numerics;

namespace Engine;

/// <summary>
/// What the window reports and tests inject; each frame takes what has come. Positions are pixels from the lower left.
/// A touch that begins and ends between two frames is spread over two, so that nobody misses its beginning.
/// </summary>
public sealed class InputQueue
{
    private readonly Queue<Event> _events = [];

    private enum Kind { Press, Move, Release, Cancel, KeyDown, KeyUp, Text, Composition, Wheel }

    private readonly record struct Event(Kind Kind, int Id = 0, Vector2 At = default, string Text = "");

    /// <summary>The mouse is finger 0.</summary>
    public void Press(Vector2 at, int finger = 0) => _events.Enqueue(new Event(Kind.Press, finger, at));

    public void Move(Vector2 to, int finger = 0) => _events.Enqueue(new Event(Kind.Move, finger, to));

    public void Release(Vector2 at, int finger = 0) => _events.Enqueue(new Event(Kind.Release, finger, at));

    /// <summary>The system took the touch away.</summary>
    public void CancelTouch(int finger = 0) => _events.Enqueue(new Event(Kind.Cancel, finger));

    public void KeyDown(Key key) => _events.Enqueue(new Event(Kind.KeyDown, (int)key));

    public void KeyUp(Key key) => _events.Enqueue(new Event(Kind.KeyUp, (int)key));

    public void Type(string text) => _events.Enqueue(new Event(Kind.Text, Text: text));

    /// <summary>What an input method shows of a text that it is still at work on; empty when it is done.</summary>
    public void Compose(string text) => _events.Enqueue(new Event(Kind.Composition, Text: text));

    /// <summary>In notches, upwards positive.</summary>
    public void Wheel(float notches) => _events.Enqueue(new Event(Kind.Wheel, At: new Vector2(0, notches)));

    /// <summary>When the player last did something.</summary>
    internal float LastCame { get; private set; }

    internal void Clear()
    {
        LastCame = 0;
        _events.Clear();
        Pointer.Reset();
        Keys.Reset();
    }

    internal void BeginFrame()
    {
        Pointer.BeginFrame();
        Keys.BeginFrame();
        if (_events.Count > 0)
        {
            LastCame = FrameTime.RealNow;
        }
        while (_events.TryPeek(out var e) && Take(e))
        {
            _events.Dequeue();
        }
        Pointer.EndIntake();
    }

    /// <summary>Answers false for what must wait for the next frame.</summary>
    private static bool Take(in Event e)
    {
        switch (e.Kind)
        {
            case Kind.Press: return Pointer.Press(e.Id, e.At);
            case Kind.Move: return Pointer.Move(e.Id, e.At);
            case Kind.Release: return Pointer.Release(e.Id, e.At, TouchPhase.Ended);
            case Kind.Cancel: return Pointer.Release(e.Id, null, TouchPhase.Cancelled);
            case Kind.KeyDown: return Keys.Press((Key)e.Id);
            case Kind.KeyUp: return Keys.Release((Key)e.Id);
            case Kind.Text: Keys.Type(e.Text); return true;
            case Kind.Composition: Keys.Compose(e.Text); return true;
            default: Pointer.Turn(e.At.Y); return true;
        }
    }
}
