using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class TouchTests : WidgetTest
{
    private readonly List<string> _heard = [];

    private SceneObject Heard(string name, float x, float y, int depth = 0)
    {
        var go = MakeButton(Screen, name, x, y, depth: depth);
        var listener = UIEventListener.Get(go);
        listener.onPress += (_, down) => _heard.Add(down ? $"{name} down" : $"{name} up");
        listener.onClick += _ => _heard.Add($"{name} click");
        listener.onDoubleClick += _ => _heard.Add($"{name} double");
        listener.onLongPress += _ => _heard.Add($"{name} long");
        listener.onDragStart += _ => _heard.Add($"{name} drag");
        listener.onDragEnd += _ => _heard.Add($"{name} drop");
        listener.onDrop += (_, other) => _heard.Add($"{name} got {other.Name}");
        return go;
    }

    /// <summary>Each lies over the last one.</summary>
    private static SceneObject OpenWindow()
    {
        var window = new SceneObject("Window") { Layer = Layers.NewUI };
        window.Add<UIScreenRoot>();
        window.Add<UIDrawPanel>().depth = UIDrawPanel.All.Max(static panel => panel.depth) + 1;
        return window;
    }

    private static void TapAgain(int times, int framesEach)
    {
        for (; times > 0; times--)
        {
            Tick(framesEach - 2);
            Tap(0, 0);
        }
    }

    [Fact]
    public void Only_the_object_in_front_hears_of_a_tap()
    {
        Heard("back", 0, 0);
        Heard("front", 10, 0);
        Tap(0, 0);
        Assert.Equal(["front down", "front up", "front click"], _heard);

        _heard.Clear();
        Heard("low", 200, 0, 5);
        Heard("high", 200, 0);
        Tap(200, 0);
        Assert.Contains("low click", _heard);

        // A panel that stands higher comes first, whatever the depths inside.
        _heard.Clear();
        UIEventListener.Get(MakeButton(OpenWindow(), "cover", 200, 0)).onClick += _ => _heard.Add("cover");
        Tick(30);
        Tap(200, 0);
        Assert.Equal(["cover"], _heard);
    }

    [Fact]
    public void Handlers_come_first_and_then_the_components_by_name()
    {
        var go = MakeButton(Screen, "button", 0, 0);
        go.Add<Row>().Heard = _heard;
        UIEventListener.Get(go).onClick += _ => _heard.Add("handler 1");
        UIEventListener.Get(go).onClick += _ => _heard.Add("handler 2");
        Tap(0, 0);
        Assert.Equal(["handler 1", "handler 2", "row"], _heard);
    }

    [Fact]
    public void A_second_click_soon_after_is_a_double_click()
    {
        Heard("b", 0, 0);
        Tap(0, 0);
        Tap(0, 0);
        Tap(0, 0);
        Assert.Single(_heard, "b double");
        Assert.Equal(3, _heard.Count(text => text == "b click"));
    }

    [Theory]
    [InlineData(9, 8, 0)]
    [InlineData(2, 20, 1)]
    public void Quick_taps_that_close_a_window_hit_nothing_behind_it(int taps, int framesEach, int expected)
    {
        Heard("behind", 0, 0);
        var button = MakeButton(OpenWindow(), "close", 0, 0);
        UIEventListener.Get(button).onClick += _ => Scenes.Destroy(button.Transform.Parent!.Owner);
        TapAgain(taps, framesEach);
        Assert.Equal(expected, _heard.Count(text => text == "behind click"));
    }

    [Theory]
    [InlineData(9, 8, 0)]
    [InlineData(9, 20, 0)]
    [InlineData(2, 30, 1)]
    public void Quick_taps_dont_answer_the_question_that_they_have_opened(int taps, int framesEach, int expected)
    {
        var answers = 0;
        UIEventListener.Get(MakeButton(Screen, "ask", 0, 0)).onClick += _ =>
            UIEventListener.Get(MakeButton(OpenWindow(), "OK", 0, 0)).onClick += _ => answers++;
        TapAgain(taps, framesEach);
        Assert.Equal(expected, answers);
    }

    [Fact]
    public void Quick_taps_close_one_window_after_the_other_and_hit_what_a_tap_anywhere_uncovers()
    {
        Heard("behind", 0, 0);
        var box = OpenWindow();
        UIEventListener.Get(MakeButton(box, "anywhere", 0, 0, 1136, 640)).onClick += _ => Scenes.Destroy(box);
        foreach (var _ in new int[2])
        {
            var button = MakeButton(OpenWindow(), "X", 0, 0);
            button.Add<ClosesWindow>();
            UIEventListener.Get(button).onClick += _ => Scenes.Destroy(button.Transform.Parent!.Owner);
        }

        TapAgain(2, 8);
        Tick(20);
        TapAgain(2, 8);
        Assert.Single(_heard, "behind click");
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 1)]
    public void Quick_taps_through_boxes_of_rewards_claim_on_but_buy_nothing_behind_a_closed_window(bool stays, int expected)
    {
        Heard("behind", 0, 0);
        var claims = 0;
        var window = OpenWindow();
        UIEventListener.Get(MakeButton(window, "Claim", 0, 0)).onClick += _ =>
        {
            claims++;
            window.SetActive(stays);
            var box = OpenWindow();
            UIEventListener.Get(MakeButton(box, "anywhere", 0, 0, 1136, 640)).onClick += _ => Scenes.Destroy(box);
        };
        TapAgain(9, 8);
        Assert.Equal(expected, claims);
        Assert.Empty(_heard);
    }

    [Theory]
    [InlineData("Open", 1)]
    [InlineData("Raise", 1)]
    [InlineData("", 4)]
    public void Quick_taps_do_one_thing_where_a_button_for_single_clicks_stands(string single, int expected)
    {
        var (open, raise) = (Heard("Open", 0, 0), Heard("Raise", 0, 0));
        raise.SetActive(false);
        UIEventListener.Get(open).onClick += _ =>
        {
            open.SetActive(false);
            raise.SetActive(true);
        };
        Array.Find([open, raise], button => button.Name == single)?.Add<SingleClick>();
        TapAgain(4, 8);
        Assert.Equal(expected, _heard.Count(static text => text.EndsWith("click", StringComparison.Ordinal)));
        TapAgain(1, 20);
        Assert.Equal("Raise click", _heard[^1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Quick_taps_that_close_the_last_window_dont_reach_the_city(bool isSingle)
    {
        var city = new SceneObject("City");
        city.Add<Row>().Heard = _heard;
        UITouchCamera.Catcher = city;
        var window = OpenWindow();
        var button = MakeButton(window, "Apply", 0, 0);
        UIEventListener.Get(button).onClick += _ => window.SetActive(false);
        if (isSingle)
        {
            button.Add<SingleClick>();
        }

        TapAgain(2, 8);
        Assert.Empty(_heard);
        TapAgain(1, 20);
        Assert.Equal(["row"], _heard);
    }

    [Theory]
    [InlineData(UIFinger.OfKeys, 0)]
    [InlineData(0, 1)]
    public void Who_hammers_on_a_key_through_a_talk_begins_nothing_after_it(int finger, int expected)
    {
        var button = Heard("Fight", 0, 0);
        var talk = OpenWindow();
        var anywhere = MakeButton(talk, "anywhere", 0, 0, 1136, 640);
        var lines = 3;
        UIEventListener.Get(anywhere).onClick += _ => talk.SetActive(--lines > 0);
        for (var i = 0; i < 4; i++)
        {
            UIFinger.Tap(lines > 0 ? anywhere : button, finger);
            Tick(8);
        }

        Assert.Equal((0, expected), (lines, _heard.Count(text => text == "Fight click")));
    }

    [Fact]
    public void A_long_press_is_no_click()
    {
        Heard("b", 0, 0);
        GameLoop.Input.Press(OnScreen(0, 0));
        Tick(60);
        GameLoop.Input.Release(OnScreen(0, 0));
        Tick();
        Assert.Equal(["b down", "b long", "b up"], _heard);
    }

    [Fact]
    public void A_drag_is_no_click_and_ends_in_a_drop()
    {
        Heard("a", 0, 0);
        Heard("b", 200, 0);
        Drag(default, new Vector2(5, 0));
        GameLoop.Input.Release(OnScreen(5, 0));
        Tick();
        Assert.Equal(["a down", "a up", "a click"], _heard);

        _heard.Clear();
        Drag(default, new Vector2(200, 0));
        GameLoop.Input.Release(OnScreen(200, 0));
        Tick();
        Assert.Equal(["a down", "a drag", "a drop", "a up", "b got a"], _heard);
    }

    [Theory]
    [InlineData(30, 0, 1)]
    [InlineData(0, 60, 1)]
    [InlineData(90, 0, 0)]
    public void A_press_is_only_taken_back_by_letting_go_elsewhere(float x, int frames, int expected)
    {
        var clicks = 0;
        UIEventListener.Get(MakeButton(Screen, "b", 0, 0)).onClick += _ => clicks++;
        Drag(default, new Vector2(x, 0));
        Tick(frames);
        GameLoop.Input.Release(OnScreen(x, 0));
        Tick();
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void What_can_be_clicked_answers_the_mouse()
    {
        var button = MakeButton(Screen, "button", 0, 0);
        UIEventListener.Get(button).onClick += _ => { };
        MakeButton(Screen, "cover", 200, 0);
        MakeButton(Screen, "field", -200, 0).Add<UITextInput>();
        UIEventListener.Get(MakeButton(Screen, "backdrop", 0, 0, 1136, 640, -1)).onClick += _ => { };
        var face = button.Get<UIFill>()!;
        Assert.Equal((PointerShape.Hand, true), Point(0));
        Assert.Equal((PointerShape.Arrow, false), Point(200));
        Assert.Equal((PointerShape.Text, false), Point(-200));
        Assert.Equal((PointerShape.Arrow, false), Point(400));

        // A pressed one shows whether letting go would count.
        Drag(default, new Vector2(90, 0));
        Assert.False(face.Lit);
        Drag(default, new Vector2(20, 0));
        Assert.True(face.Lit);
        button.SetActive(false);
        Tick(2);
        Assert.Equal(PointerShape.Arrow, GameLoop.Window.Pointer);

        (PointerShape, bool) Point(float x)
        {
            GameLoop.Input.Move(OnScreen(x, 0));
            Tick();
            return (GameLoop.Window.Pointer, face.Lit);
        }
    }

    [Fact]
    public void Press_and_release_pair_up_though_the_object_is_hidden_meanwhile()
    {
        var go = Heard("b", 0, 0);
        GameLoop.Input.Press(OnScreen(0, 0));
        Tick();
        go.SetActive(false);
        GameLoop.Input.Release(OnScreen(0, 0));
        Tick();
        Assert.Equal(["b down", "b up"], _heard);
    }

    [Fact]
    public void What_touches_no_window_falls_through()
    {
        var city = new SceneObject("City");
        city.Add<Row>().Heard = _heard;
        UITouchCamera.Catcher = city;
        Tap(0, 0);
        Assert.Equal(["row"], _heard);

        Camera.Enabled = false;
        Tap(0, 0);
        Assert.Single(_heard);
    }

    [Fact]
    public void Tap_areas_outside_the_clip_region_are_out_of_reach()
    {
        var list = Make<UIDrawPanel>(Screen);
        list.ClipKind = UIDrawPanel.Clip.Soft;
        list.ClipArea = new Vector4(0, 0, 200, 60);
        var clicks = 0;
        UIEventListener.Get(MakeButton(list.Owner, "row", 0, 30)).onClick += _ => clicks++;
        Tap(0, 45);
        Assert.Equal(0, clicks);
        Tap(0, 20);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(0.4f, false, "down up")]
    [InlineData(0.6f, false, "down long up end")]
    [InlineData(0.6f, true, "down drag up")]
    public void The_scripts_listener_has_a_long_press_with_an_end(float seconds, bool drags, string expected)
    {
        var heard = new List<string>();
        var listener = EventListener.Get(MakeButton(Screen, "b", 0, 0));
        listener.onPress += (_, down) => heard.Add(down ? "down" : "up");
        listener.onLongPress += (_, begins) => heard.Add(begins ? "long" : "end");
        listener.onDrag += (_, _) => heard.Add("drag");
        GameLoop.Input.Press(OnScreen(0, 0));
        Tick();
        if (drags)
        {
            GameLoop.Input.Move(OnScreen(30, 0));
            Tick();
        }

        Tick((int)(seconds * 50) - 1);
        GameLoop.Input.Release(OnScreen(drags ? 30 : 0, 0));
        Tick();
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void A_drag_is_as_long_on_a_large_screen()
    {
        View.SetSize(2272, 1280);
        Tick();
        var way = Vector2.Zero;
        UIEventListener.Get(MakeButton(Screen, "map", 0, 0)).onDrag += (_, delta) => way += delta;
        Drag(default, new Vector2(200, 40), 1);
        Assert.Equal(new Vector2(200, 40), way);
    }

    [Fact]
    public void Typing_goes_to_the_field_that_was_tapped()
    {
        var label = Make<UILabel>(Screen, "label");
        label.SetSize(200, 30);
        var go = MakeButton(Screen, "field", 0, 0, 200, 40);
        var field = go.Add<UITextInput>();
        field.label = label;
        field.MaxLength = 6;
        var changes = 0;
        field.changed.Add(() => changes++);
        TapSlowly();
        Assert.True(field.Focused);

        GameLoop.Input.Type("Bai Lu!");
        Tick();
        Assert.Equal("Bai Lu", label.text);
        GameLoop.Input.KeyDown(Key.Left);
        GameLoop.Input.KeyUp(Key.Left);
        Tick(2);
        GameLoop.Input.KeyDown(Key.Backspace);
        Tick();
        Assert.Equal("Bai u", field.value);
        Assert.Equal(2, changes);

        Tap(400, 200);
        Assert.False(field.Focused);
        field.SelectsAllOnFocus = true;
        TapSlowly();
        GameLoop.Input.Type("X");
        Tick();
        Assert.Equal("X", field.value);

        // A second tap is for the place between two letters.
        TapSlowly();
        GameLoop.Input.Type("Y");
        Tick();
        Assert.Equal(2, field.value.Length);

        // Nor does it break apart what belongs together.
        (field.MaxLength, field.value, field.Whole) = (0, "[a very long name] ", "[a very long name] ");
        TapSlowly();
        GameLoop.Input.Type("Z");
        Tick();
        Assert.Equal("[a very long name] Z", field.value);

        // After the line has gone out with it, too.
        field.value = "";
        TapSlowly();
        GameLoop.Input.Type("W");
        Tick();
        Assert.Equal("W", field.value);

        // What none of the fonts can draw doesn't come.
        field.value = "";
        GameLoop.Input.Type("将\U0001F600\uFE0F สวัสดี");
        Tick();
        Assert.Equal("将 สวัสดี", field.value);

        // Two quick ones would select a word.
        static void TapSlowly()
        {
            Tick(30);
            Tap(0, 0);
        }
    }

    [Fact]
    public void What_an_input_method_is_at_work_on_stands_at_the_caret()
    {
        var label = Make<UILabel>(Screen, "label");
        label.SetSize(200, 30);
        var field = MakeButton(Screen, "field", 0, 0, 200, 40).Add<UITextInput>();
        (field.label, field.value) = (label, "将军");
        Tap(90, 0);
        GameLoop.Input.Compose("ni hao");
        Tick();
        Assert.Equal(("将军ni hao", "将军"), (label.text, field.value));
        GameLoop.Input.Type("军");
        GameLoop.Input.Compose("");
        Tick();
        Assert.Equal(("将军军", "将军军"), (label.text, field.value));

        GameLoop.Input.Compose("ma");
        Tick();
        Tap(400, 200);
        Assert.Equal(("将军军", "将军军"), (label.text, field.value));
    }

    [Fact]
    public void A_field_knows_the_keys_of_a_desktop()
    {
        var label = Make<UILabel>(Screen, "label");
        label.SetSize(300, 80);
        var field = MakeButton(Screen, "field", 0, 0, 300, 80).Add<UITextInput>();
        (field.label, field.ManyLines) = (label, true);
        Tap(0, 0);
        foreach (var letter in "two words")
        {
            Type($"{letter}");
        }

        // A word is one step, and what was taken back can come again.
        Press(Key.Z, Key.LeftControl);
        Assert.Equal("two ", field.value);
        Press(Key.Y, Key.LeftControl);
        Assert.Equal("two words", field.value);
        Press(Key.Backspace, Key.LeftControl);
        Type("\nlines");
        Press(Key.Home);
        Type("<");
        Press(Key.Up);
        Press(Key.End);
        Type(">");
        Assert.Equal("two >\n<lines", field.value);

        Press(Key.A, Key.LeftControl);
        Press(Key.X, Key.LeftControl);
        Assert.Equal("", field.value);
        Press(Key.V, Key.LeftControl);
        Press(Key.Z, Key.LeftControl);
        Press(Key.Z, Key.LeftControl);
        Assert.Equal("two >\n<lines", field.value);

        // The older keys for the same.
        Press(Key.A, Key.LeftControl);
        Press(Key.Delete, Key.LeftShift);
        Assert.Equal("", field.value);
        Press(Key.Insert, Key.LeftShift);
        Assert.Equal("two >\n<lines", field.value);

        // What the game writes isn't the player's to take back.
        field.value = "sent";
        Press(Key.Z, Key.LeftControl);
        Assert.Equal("sent", field.value);

        static void Type(string text)
        {
            GameLoop.Input.Type(text);
            Tick();
        }

        static void Press(Key key, params Key[] with)
        {
            Array.ForEach(with, GameLoop.Input.KeyDown);
            Tick();
            GameLoop.Input.KeyDown(key);
            Tick();
            GameLoop.Input.KeyUp(key);
            Array.ForEach(with, GameLoop.Input.KeyUp);
            Tick();
        }
    }

    [Fact]
    public void A_double_click_selects_a_word_and_a_click_with_shift_all_up_to_it()
    {
        var label = Make<UILabel>(Screen, "label");
        label.SetSize(300, 30);
        var field = MakeButton(Screen, "field", 0, 0, 300, 40).Add<UITextInput>();
        (field.label, field.value) = (label, "hold the bridge");
        Tap(0, 0);
        Tick(30);
        Tap(-145, 0);
        Tap(-145, 0);
        GameLoop.Input.Type("Keep");
        Tick();
        Assert.Equal("Keep the bridge", field.value);

        GameLoop.Input.KeyDown(Key.LeftShift);
        Tap(145, 0);
        GameLoop.Input.KeyUp(Key.LeftShift);
        GameLoop.Input.Type("!");
        Tick();
        Assert.Equal("Keep!", field.value);
    }

    private sealed class Row : Component
    {
        public List<string> Heard = [];

        internal void OnClick() => Heard.Add("row");
    }
}
