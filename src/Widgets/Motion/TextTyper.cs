using Engine;

namespace Widgets;

/// <summary>
/// Shows the text of the label on its object bit by bit and then removes itself.
/// If it is removed earlier, the whole text shows.
/// </summary>
public sealed class TextTyper : Component
{
    [Layout] public float LettersPerSecond = 20;

    public Action? finished;

    private UILabel? _label;
    private string _whole = "";
    private string _shown = "";
    private float _typed;

    /// <summary>Shows the label's present text from its beginning.</summary>
    public static TextTyper Begin(SceneObject go, float charsPerSecond)
    {
        Scenes.DestroyNow(go.Get<TextTyper>());
        var typer = go.Add<TextTyper>();
        typer.LettersPerSecond = charsPerSecond;
        return typer;
    }

    protected override void OnFirstFrame() => Restart();

    protected override void OnEveryFrame()
    {
        if (_label.OrNull() is not { } label)
        {
            return;
        }

        // A new text starts from its beginning.
        if (label.text != _shown)
        {
            Restart();
        }

        _typed += FrameTime.RealDelta * LettersPerSecond;
        var marks = Markup.Read(_whole, label.ReadsMarkup);
        var count = Math.Min((int)_typed, marks.Plain.Length);
        Show(_whole[..marks.Origin(count)]);
        if (count == marks.Plain.Length)
        {
            Show(_whole);
            Scenes.Destroy(this);
            finished?.Invoke();
        }
    }

    protected override void OnDestroyed()
    {
        if (_label.OrNull() is { } label && label.text == _shown)
        {
            label.text = _whole;
        }
    }

    private void Restart()
    {
        _label = Owner.Get<UILabel>();
        _whole = _label?.text ?? "";
        _typed = 0;
        Show("");
    }

    private void Show(string part)
    {
        _shown = part;
        if (_label is not null)
        {
            _label.text = part;
        }
    }
}
