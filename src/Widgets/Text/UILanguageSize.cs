using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Size for one language; 0 keeps what the widget has.</summary>
[LayoutData]
public sealed class LanguageSize
{
    public string language = "";
    public Vector2 size;
    public int fontSize;
}

/// <summary>Gives its widget another size in languages that need more or less room.</summary>
public sealed class UILanguageSize : Component
{
    [Layout] public LanguageSize[] Sizes = [];

    /// <summary>The language in use, such as "en". The game sets it at its start.</summary>
    public static string Language { get; set; } = "en";

    protected override void OnCreated()
    {
        if (Array.Find(Sizes, s => s.language == Language) is not { } own || Owner.Get<UIWidget>() is not { } widget)
        {
            return;
        }

        if (own.fontSize > 0 && widget is UILabel label)
        {
            label.fontSize = own.fontSize;
        }

        if (own.size != default)
        {
            widget.SetSize((int)own.size.X, (int)own.size.Y);
        }
    }
}
