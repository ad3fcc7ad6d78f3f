/*
 * Sends raw input to GameLoop.Input and checks what Pointer and Keys report after the following
 * Ticks. Events queue up between frames, so the order of the calls before a Tick matters. A press
 * and a release that arrive together are spread over two frames, so that a short tap or key stroke
 * shows both its edges.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class InputTests : EngineTest
{
    [Fact]
    public void A_tap_between_two_frames_is_seen_to_begin_and_to_end_where_it_did()
    {
        GameLoop.Input.Press(new Vector2(10, 20));
        GameLoop.Input.Move(new Vector2(12, 20));
        GameLoop.Input.Release(new Vector2(12, 21));
        GameLoop.Input.Move(new Vector2(300, 300));
        Tick();
        Assert.True(Pointer.Pressed && Pointer.Held && !Pointer.Released && Pointer.Position == new Vector2(10, 20));
        // The release waits for this second frame, and the move to (300, 300) waits behind it for
        // the third, so the tap ends at (12, 21).
        Tick();
        Assert.True(!Pointer.Pressed && !Pointer.Held && Pointer.Released && Pointer.Position == new Vector2(12, 21));
        Tick();
        Assert.True(!Pointer.Released && Pointer.Touches.Count == 0 && Pointer.Position == new Vector2(300, 300));
    }

    [Fact]
    public void The_first_finger_leads_and_the_next_takes_over()
    {
        GameLoop.Input.Press(new Vector2(1, 1), 5);
        GameLoop.Input.Press(new Vector2(9, 9), 6);
        Tick();
        Assert.Equal([TouchPhase.Began, TouchPhase.Began], Pointer.Touches.Select(t => t.Phase));
        GameLoop.Input.Move(new Vector2(8, 9), 6);
        Tick();
        Assert.Equal([TouchPhase.Still, TouchPhase.Moved], Pointer.Touches.Select(t => t.Phase));
        Assert.Equal(new Vector2(1, 1), Pointer.Position);
        GameLoop.Input.CancelTouch(5);
        // After these two frames the cancelled finger is gone and finger 6 leads, at its last
        // place.
        Tick(2);
        Assert.Equal(new Vector2(8, 9), Pointer.Position);
    }

    [Fact]
    public void Keys_have_edges_and_text()
    {
        GameLoop.Input.KeyDown(Key.Escape);
        GameLoop.Input.KeyUp(Key.Escape);
        GameLoop.Input.Type("你好");
        GameLoop.Input.Wheel(2);
        Tick();
        Assert.True(Keys.Pressed(Key.Escape) && Keys.Held(Key.Escape) && !Keys.Released(Key.Escape));
        Tick();
        Assert.True(!Keys.Pressed(Key.Escape) && !Keys.Held(Key.Escape) && Keys.Released(Key.Escape));
        // Text and wheel were sent after the key-up and are read in the frame that shows it.
        Assert.Equal(("你好", 2f), (Keys.Typed, Pointer.Wheel));
        Tick();
        Assert.True(!Keys.Released(Key.Escape) && Keys.Typed == "");
    }
}
